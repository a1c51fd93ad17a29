/*
 * Drives the project screens on a simulated phone and compares toasts, dialogs and recorded
 * requests with what a member should meet. Replies are keyed by a part of the request's address.
 * One given as a function can differ from call to call, so a test can refuse or lose the first
 * answer and accept the next. Screens are opened by path, with the data that another screen would
 * have handed over.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const store = { vbqw_tk: 'T208001' }
const path = (name: string) => `html/vbqw/shop/${name}`
/**
 * The form shows 25000, 500000 and 200000 from here as limits, but its lower limit for money is
 * 10000, not `min_money`.
 */
const quote = { max_stock: 500_000, max_money: 200_000, min_stock: 25_000, min_money: 20_000 }

test('what is typed into a project is checked when the member leaves the field', async () => {
  const phone = testPhone({ store, replies: { getQuote: { data: quote }, 'EnterpriseProjectRelease/index': {} } })
  const page = await phone.visit(path('enterprise_project_release'))
  // Lets the reply to getQuote arrive: the placeholders of money and shares contain its limits,
  // and both fields are found by them below.
  await phone.pass(1)
  // Types a text and then sends the change event that a browser sends when an edited field is
  // left. Returns what the form leaves in the field, which is empty after a refusal.
  const leave = async (name: string, text: string) => {
    const placeholder = page.field(name).placeholder
    await page.type(placeholder, text)
    page.field(placeholder).dispatchEvent(new Event('change', { bubbles: true }))
    await phone.pass(3500)
    return page.field(placeholder).value
  }
  const [money, shares] = ['10000 至 200000', '25000 至 500000']
  // The order matters, since a later text replaces what the same field still holds. 9999 and
  // 200001 lie outside 10000 to 200000 and are cleared, as are 500001 and 24999 for shares. '1万2千'
  // stays as typed, while '1万' becomes 10000.
  const kept: [name: string, text: string][] = [
    ['请输入项目标题', '茶'],
    ['请输入项目标题', '茶园'],
    ['请输入项目简介', '一句话'],
    ['请输入项目简介', '高山茶园扩建第二期工程'],
    ['请输入联系电话', '138'],
    ['请输入联系电话', '13800000001'],
    ['请输入联系人姓名', '王'],
    [money, '9999'],
    [money, '200001'],
    [money, '1万2千'],
    [money, '1万'],
    [shares, '500001'],
    [shares, '24999'],
  ]
  const stayed: string[] = []
  for (const [name, text] of kept) stayed.push(await leave(name, text))
  // Eight of the thirteen texts were cleared and drop out here. The toasts are compared as a set
  // because both ends of a range give the same words.
  expect(stayed.filter(Boolean)).toEqual(['茶园', '高山茶园扩建第二期工程', '13800000001', '1万2千', '10000'])
  expect(new Set(phone.toasts)).toEqual(
    new Set([
      '项目标题不能少于2个字',
      '项目简介不能小于10个字',
      '电话格式错误',
      '姓名不能小于两字',
      '金额最少1万最多不超过实际金额',
      '出售股份在最大出售予最小股份之间',
    ]),
  )

  await page.tap('发布')
  await phone.pass(3500)
  // The name and the shares are both empty by now; the name gets the focus.
  expect([phone.toasts.at(-1), document.activeElement]).toEqual(['还有未填写项', page.field('请输入联系人姓名')])
  await page.type('请输入联系人姓名', '王芳')
  // Money stands at 10000, so at least 2.5 × 10000 = 25000 shares are needed: 24999 is refused and
  // 25000 goes out.
  for (const count of ['24999', '25000']) {
    await page.type(shares, count)
    await page.tap('发布')
    await phone.pass(3500)
  }
  expect(phone.toasts.slice(-2)).toEqual(['股份不得低于金额2.5倍', '提交成功'])
  // The quote and the accepted project; the refused submissions sent nothing.
  expect(phone.requests).toHaveLength(2)
})

test('an amount stays while nobody knows its limits, which are asked for again', async () => {
  // The first answer about the limits is lost, the second brings them.
  const outcomes = ['lost', { data: quote }]
  const phone = testPhone({ store, replies: { getQuote: () => outcomes.shift()! } })
  const page = await phone.visit(path('enterprise_project_release'))
  await phone.pass(1)
  const leave = async (text: string) => {
    // Found by its name attribute, because the placeholder depends on limits that are not known
    // yet.
    const field = page.element.querySelector<HTMLInputElement>('[name=actual_money]')!
    await page.type(field.placeholder, text)
    field.dispatchEvent(new Event('change', { bubbles: true }))
    await phone.pass()
    return field.value
  }
  // The first 900000 has no limit to break. The second is measured against 200000 and cleared.
  expect([await leave('900000'), await leave('900000')]).toEqual(['900000', ''])
})

test.each([
  [2, ['projectList']],
  [3, ['projectAllList']],
  [4, []],
])('the projects of kind %i come from %j', async (project_type, asked) => {
  const phone = testPhone({ store, replies: { projectList: { data: [] }, projectAllList: { data: [] } } })
  await phone.visit(path('project_product_display'), { project_type })
  expect(phone.requests.map(({ to }) => to.split('/').at(-1))).toEqual(asked)
})

const project = { id: 8, name: '砚汀仪器', actual_stock: 40_000, actual_money: '16000.00' }

test('others say what they would pay, the owner answers each of them once', async () => {
  const answers = [{ err_code: 1, msg: '该意向已处理' }, { msg: '已确认' }]
  // The project as the list returns it: intention 1 is gone and 2 still waits, so the second tap
  // on 确认 reaches number 2.
  const waits = { data: [{ ...project, intentions: [{ id: 2 }] }] }
  const phone = testPhone({
    store,
    replies: { 'Release/intentionMoney': {}, sureIntentionMoney: () => answers.shift()!, projectList: waits },
  })
  const other = await phone.visit(path('product_details'), { data: { ...project, is_self: 0 } })
  await other.type('请输入意向金额', '15000')
  await other.tap('提交')
  expect(phone.requests[0].fields).toMatchObject({ tk: 'T208001', project_id: '8', actual_money: '15000' })
  // The field is empty again: nothing goes out.
  await other.tap('提交')
  expect([phone.toasts, phone.requests.length]).toEqual([['填写成功', '请输入意向金额'], 1])

  const intentions = [1, 2].map((id) => ({ id, company_name: `企业${id}`, actual_money: '14400.00' }))
  // The path is the same as that of `other`, so this screen gets an id of its own.
  const own = await phone.visit(
    path('product_details'),
    { data: { ...project, is_self: 1, intentions } },
    { id: 'own' },
  )
  expect(own.has('提交')).toBe(false)
  for (let tap = 0; tap < 2; tap++) {
    await phone.pass(3500)
    await own.tap('确认')
  }
  // Somebody else had answered the first one.
  expect(phone.requests.at(-1)?.fields).toMatchObject({ id: '2', sure: '1' })
  expect(['企业1', '确认', '已确认'].map(own.has)).toEqual([false, false, true])
})

test('a refused transfer can be tried again, one whose answer was lost can not', async () => {
  const outcomes = [{ err_code: 2, msg: '支付密码错误' }, 'lost']
  const phone = testPhone({
    store,
    replies: { intentionList: { data: [project] }, 'EnterpriseMoneyTransfer/index': () => outcomes.shift()! },
  })
  const list = await phone.visit(path('project_product_displayall'))
  await list.tap('砚汀仪器')
  const pad = phone.screen('html-vbqw-shop-product_details_pay')
  expect(pad.text).toMatch(/砚汀仪器.*16000\.00/)
  // Six digits send the password. The seventh 1 therefore begins the next attempt, which 1, 2, 3,
  // 4 and 5 complete as 112345. The pad is closed by then, so the 6 is not tapped.
  for (const digits of ['1111111', '123456']) for (const digit of digits) if (pad.isOpen) await pad.tap(digit)
  expect(phone.requests.filter(({ to }) => to.startsWith('EnterpriseMoney')).map(({ fields }) => fields)).toMatchObject(
    [{ pay_password: '111111', id: '8', money: '16000.00', tk: 'T208001' }, { pay_password: '112345' }],
  )
  expect([phone.toasts, pad.isOpen]).toEqual([['支付密码错误'], false])
  expect(phone.dialogs.text).toContain('结果未知')
})
