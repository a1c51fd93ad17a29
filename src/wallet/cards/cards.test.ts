/*
 * Drives the card pages on a simulated phone: a test sets the server's replies, visits a page,
 * taps through it as a member would, and then compares the requests sent, the events fired and the
 * pages left open. Replies can be swapped between two taps through `phone.replies`, so one test
 * can go from a refusal to a success. The tests of the add forms start from `fillIn`, which leaves
 * a form complete but for its region; the others start from the card fixtures. Blank pages stand
 * open under the ids of real ones to receive events.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const money = (name: string) => `html/common/money/${name}`
const id = (name: string) => `html-common-money-${name}`
const bankCard = {
  id: 3,
  b_bank_name: '中国工商银行',
  card_no: '6222020200112233445',
  card_mobile: '13900000001',
  open_bank: '西湖支行',
  bank_province: '浙江省',
  bank_city: '杭州市',
}
/**
 * Has `bank_name` and `card_id` where the bank card has `b_bank_name` and `card_no`, so a page
 * that shows it depends on the fallbacks in `bankOf` and `numberOf`.
 */
const settlementCard = { id: 4, bank_name: '中国建设银行', card_id: '6217001210012345678' }

const [MOBILE, BRANCH] = ['请输入银行预留的手机号', '如：金牛区支行']
/**
 * Takes out the two fields that come along with a request besides the form's own, so that the rest
 * can be compared exactly and a surplus field fails the test.
 */
const fieldsOf = ({ public_tk: _, uuid: __, ...fields }: Record<string, unknown>) => fields

test('a refused list of cards is told as that, and can be asked for again', async () => {
  const phone = testPhone({ replies: { bank_new_manage: { err_code: 1, msg: '系统维护中' } } })
  const page = await phone.visit('html/common/money/bank_card')
  expect(page.text).toContain('系统维护中')
  // The reply has to change before the retry. An empty list then has words of its own, distinct
  // from those of a refusal.
  phone.replies.bank_new_manage = { data: [] }
  await page.tap('点击重试')
  expect(page.text).toContain('还没有银行卡')
})

test('a list leads to its cards and to the form, and tells the payment page when it is left', async () => {
  const phone = testPhone({ replies: { bank_new_manage: { data: [bankCard] }, add_bank_start_data: { data: [] } } })
  await phone.blankPage('html-common-hpn-order_pay')
  const page = await phone.visit(money('bank_card'), { type_id: 2 })
  await page.tap('添加银行卡')
  const form = phone.screen(id('add_card'))
  // The list hands its `type_id` on to the form, which sends it when asking for the banks; as a
  // form field the number 2 arrives as the text '2'.
  expect([form.text.includes('目前银行卡支付仅仅支持'), phone.requests.at(-1)?.fields.type_id]).toEqual([true, '2'])
  await form.tap('知道了')
  phone.phone.back()
  await phone.pass(1000)
  expect(phone.events.at(-1)).toMatchObject({ to: id('bank_card'), event: 'reload' })
  // One request from opening the list, and one from the `reload` that follows leaving the form.
  expect(phone.requests.filter(({ to }) => to.endsWith('bank_new_manage'))).toHaveLength(2)
  page.target('中国工商银行').click()
  await phone.pass()
  // The detail page gets the whole record under `datas` and shows that, which is why the object
  // must arrive unchanged.
  expect(phone.phone.pages.find(id('bank_card_detail'))?.extras).toEqual({ datas: bankCard })
  phone.phone.back()
  // The first step back closes the detail page, the second one the list. Only the latter makes the
  // payment page the last to be told.
  phone.phone.back()
  await phone.pass()
  expect(phone.events.at(-1)).toMatchObject({ to: 'html-common-hpn-order_pay', event: 'reload' })
})

test('there is one settlement card: another one can be added after it was unbound', async () => {
  // Both replies work on this one array: the list reads it at the time of the call, and unbinding
  // pops its only card. So the next fetch finds nothing.
  const cards = [settlementCard]
  const phone = testPhone({
    replies: {
      adapay_bank_card_index: () => ({ data: cards }),
      adapay_del_bank_card: () => ({ data: cards.pop() }),
      adapay_get_bank: {},
      adapay_prov_city: {},
    },
  })
  const page = await phone.visit(money('exam_fwf_card'))
  await page.tap('添加银行卡')
  // With one card in the list the tap ends in a toast, and no form is opened on top.
  expect([phone.toasts, phone.open]).toEqual([
    ['服务费账户只可有1张银行卡，若想更换请先点击上方银行卡去解除绑定'],
    [id('exam_fwf_card')],
  ])
  await page.tap('中国建设银行')
  const detail = phone.screen(id('exam_fwf_card_detail'))
  expect(detail.buttons).toEqual(['返回', '解除绑定'])
  await detail.tap('解除绑定')
  await phone.dialogs.tap('确定')
  expect(phone.requests.find(({ to }) => to.endsWith('adapay_del_bank_card'))?.fields.cid).toBe('4')
  // The list has to be fetched anew before the next tap, because its `add` goes by the number of
  // cards it knows of. With a count of 0 the form opens.
  await phone.pass(1000)
  await page.tap('添加银行卡')
  expect(phone.open).toEqual([id('exam_fwf_card'), id('adapay_add_bank_card')])
})

// Flags, the expected edit type, and whether verification is offered. For `is_mobile: 2, is_addr:
// 0` the phone number is fixed as 2 is not below 2, while the branch is open, which gives 2.
// Without flags `parseInt` yields NaN, which is not below 2 either, so nothing can be edited; yet
// a missing `is_use` counts as not verified.
test.each([
  [{ is_mobile: 0, is_addr: 0, is_use: 0 }, 0, true],
  [{ is_mobile: '1', is_addr: '1', is_use: '1' }, 1, false],
  [{ is_mobile: 2, is_addr: 0 }, 2, true],
  [{ is_mobile: 2, is_addr: 1, is_use: 1 }, undefined, false],
  [{}, undefined, true],
])('the flags %j of a card say what can be changed and whether it can be verified', async (flags, type, canVerify) => {
  const phone = testPhone()
  const page = await phone.visit(money('bank_card_detail'), { datas: { ...bankCard, ...flags } })
  expect([page.has('可编辑'), page.has('提现验证')]).toEqual([type !== undefined, canVerify])
  if (type === undefined) return
  await page.tap('可编辑')
  expect(phone.phone.pages.find(id('edit_card'))?.extras.type).toBe(type)
  const editor = phone.screen(id('edit_card'))
  // What can't be changed is text, not a field.
  expect([editor.has(bankCard.card_mobile), editor.has(bankCard.open_bank)]).toEqual([type === 2, type === 1])
})

// The reply, the words told, and whether the page stays open. Only a refusal keeps it open; a lost
// reply closes it just as a success does.
test.each([
  ['a success', { msg: '验证成功' }, '验证成功', false],
  ['a refusal', { err_code: 1, msg: '信息不符' }, '信息不符', true],
  // It may have cost the fee, so nobody may say that it failed.
  ['a lost reply', 'lost' as const, '结果未知', false],
])('a verification shows the member whom it is for, and %s', async (_, reply, told, stays) => {
  // The stored member has another phone number than the card, so the question shows which of the
  // two it takes: the member's, 13800000007, and not 13900000001.
  const phone = testPhone({ store: { my_data: '{"mobile":"13800000007"}' }, replies: { verify_bank_card: reply } })
  await phone.blankPage(id('bank_card'))
  const page = await phone.visit(money('bank_card_detail'), { datas: bankCard }, { opener: id('bank_card') })
  await page.tap('提现验证')
  expect(phone.dialogs.text).toContain('电话：13800000007')
  await phone.dialogs.tap('确定')
  expect(phone.dialogs.text).toContain(told)
  await phone.dialogs.tap('知道了')
  expect([phone.requests.length, phone.requests[0].fields.card_id, phone.toasts]).toEqual([1, '3', []])
  // The list below is told once in all three cases, the refusal included.
  expect([page.isOpen, phone.events.length]).toEqual([stays, 1])
})

test('a refused verification costs its fee, too: open balances are fetched again', async () => {
  const phone = testPhone({ replies: { 'UserAssets/index': {}, verify_bank_card: { err_code: 1, msg: '信息不符' } } })
  // The index page stays open beneath and makes the first request for the balances. The second one
  // can only come from the refused verification.
  await phone.visit(money('index'))
  const page = await phone.visit(money('bank_card_detail'), { datas: bankCard })
  await page.tap('提现验证')
  await phone.dialogs.tap('确定')
  await phone.dialogs.tap('知道了')
  expect(phone.requests.filter(({ to }) => to.endsWith('UserAssets/index'))).toHaveLength(2)
})

test.each(['bank_card', 'exam_fwf_card'])(
  'a changed card leads back to its list (%s), which is fetched anew',
  async (list) => {
    const phone = testPhone({ replies: { edit_card: { msg: '保存成功' } } })
    // The detail page is opened first, so that the last check can tell whether it is gone, too,
    // once the card has been saved.
    await phone.visit(money(`${list}_detail`), { datas: bankCard })
    await phone.blankPage(id(list))
    const page = await phone.visit(money('edit_card'), {
      d: { ...bankCard, card_mobile: '', bank_area: 'undefined' },
      type: 0,
    })
    // A district that is the word 'undefined' is left out of the shown region, and is sent as an
    // empty text below.
    expect((page.field('开户行所在地') as HTMLInputElement).value).toBe('浙江省 杭州市')
    await page.tap('保存信息')
    expect(phone.dialogs.text).toContain('请输入手机号')
    await phone.dialogs.tap('知道了')
    await page.type(MOBILE, '139 0000 0002')
    await page.tap('保存信息')
    // After a success the list is told only once the box is closed; up to then there are no
    // events.
    expect([page.text.includes('保存成功'), phone.events]).toEqual([true, []])
    await page.tap('知道了')
    const region = { open_bank: '西湖支行', bank_province: '浙江省', bank_city: '杭州市', bank_area: '' }
    // The spaces typed into the phone number are removed before sending: '139 0000 0002' becomes
    // '13900000002'.
    expect(fieldsOf(phone.requests[0].fields)).toEqual({ card_id: '3', card_mobile: '13900000002', ...region })
    expect([phone.open, phone.events]).toEqual([[id(list)], [{ to: id(list), event: 'reload', payload: undefined }]])
  },
)

test.each([
  // It would go on showing a card that may be gone.
  ['bank_card_detail', 'lost', { datas: bankCard }, '解除绑定', false],
  // It may have been unbound on another phone.
  ['bank_card_detail', { err_code: 1, msg: '该银行卡不存在' }, { datas: bankCard }, '解除绑定', true],
  ['edit_card', 'lost', { d: bankCard, type: 0 }, '保存信息', true],
] as const)('%s answered by %j has the list fetched anew', async (path, answer, extras, button, stays) => {
  const phone = testPhone({ replies: { relieveBankCard: answer, edit_card: answer } })
  await phone.blankPage(id('bank_card'))
  const page = await phone.visit(money(path), extras, { opener: id('bank_card') })
  await page.tap(button)
  // Unbinding asks first, saving does not.
  if (path === 'bank_card_detail') await phone.dialogs.tap('确定')
  // The box has not been closed here: unlike after a success, the list is told at once when the
  // answer is a refusal or lost.
  expect([phone.events, page.isOpen]).toEqual([[{ to: id('bank_card'), event: 'reload' }], stays])
})

const banks = { data: [{ id: 11, bank_name: '中国工商银行' }] }
const places: Record<string, object[]> = {
  '01': [{ value: '0101', title: '杭州市' }],
  '02': [{ value: '0201', title: '成都市' }],
}
/**
 * Answers as the call for places is used: without `prov_no` it gives the provinces along with the
 * cities of the first one, with `prov_no` only the cities of that province.
 */
const regions = ({ prov_no }: Record<string, unknown>) =>
  prov_no
    ? { citys: places[`${prov_no}`] }
    : {
        provs: [
          { value: '01', title: '浙江省' },
          { value: '02', title: '四川省' },
        ],
        citys: places['01'],
      }

/** An open form with all but the region. */
async function fillIn(name: string, replies: object = {}) {
  // Replies given by the caller come last and so replace the usual ones, as when the places are to
  // be lost.
  const phone = testPhone({
    replies: { add_bank_start_data: banks, adapay_get_bank: banks, adapay_prov_city: regions, ...replies },
  })
  await phone.blankPage('list')
  const page = await phone.visit(money(name), {}, { opener: 'list' })
  await phone.pass(1) // within the moment of its drawing a field takes no click
  page.field('银行名称').click()
  await phone.pass()
  await phone.dialogs.tap('中国工商银行')
  await page.type('银行卡号', '６222 0202 0011')
  await page.type(MOBILE, '139 0000 0001')
  // The settlement form has no field for a branch, so there is nothing to type into.
  if (name !== 'adapay_add_bank_card') await page.type(BRANCH, '西湖支行')
  // Handed back instead of being run, because the tests differ in when they open the region and
  // what they choose there.
  const openRegion = async () => {
    page.field('开户行所在地').click()
    await phone.pass()
  }
  return { phone, page, openRegion }
}

const asBankCard = { card_no: '622202020011', bank_type: '11', open_bank: '西湖支行', card_mobile: '13900000001' }

// The same bank is sent in two ways. The first form sends its place in the list, '0'; the second
// one its id, '11'.
test.each([
  [
    'adapay_add_bank_card',
    'adapay_add_bank_card',
    { bid: '0', tel_no: '13900000001', prov_code: '02', area_code: '0201', card_id: '622202020011' },
  ],
  ['exam_fwf_add_card', 'add_new_bank_tl', { ...asBankCard, bank_province: '四川省', bank_city: '成都市' }],
])('%s never sends the city of another province', async (name, call, fields) => {
  const { phone, page, openRegion } = await fillIn(name, { [call]: {} })
  await openRegion()
  // A city tapped before a province was chosen doesn't count as a region yet, so the form still
  // refuses.
  await page.tap('杭州市')
  await page.tap('添加银行卡')
  expect(phone.dialogs.text).toContain('请选择开户行所在地')
  await phone.dialogs.tap('知道了')
  await openRegion()
  await page.tap('浙江省')
  await page.tap('杭州市')
  await openRegion()
  // Taking another province has to drop the city chosen before. Otherwise 四川省 would be sent
  // together with 杭州市.
  await page.tap('四川省')
  await page.tap('添加银行卡')
  expect(phone.dialogs.text).toContain('请选择开户行所在地')
  await phone.dialogs.tap('知道了')
  await page.tap('成都市')
  await page.tap('添加银行卡')
  expect(fieldsOf(phone.requests.at(-1)?.fields ?? {})).toEqual(fields)
  expect([phone.open, phone.events]).toEqual([['list'], [{ to: 'list', event: 'reload', payload: undefined }]])
})

test('places that were lost come with the next tap', async () => {
  const { phone, page, openRegion } = await fillIn('adapay_add_bank_card', { adapay_prov_city: 'lost' })
  // The places were lost while the form opened; from here on they can be had, and opening the
  // field must ask for them again.
  phone.replies.adapay_prov_city = regions
  await openRegion()
  expect(page.has('浙江省')).toBe(true)
})

test('a bank card is sent with its district, once, and again after a refusal', async () => {
  const { phone, page, openRegion } = await fillIn('add_card', {
    add_new_bank_tl: { err_code: 1, msg: '该银行卡已绑定' },
  })
  await openRegion()
  await page.tap('确认')
  // Two clicks with no wait between them: the second comes while the first call is still under way
  // and must not send the card again.
  for (const _ of [1, 2]) page.target('添加银行卡').click()
  await phone.pass()
  expect(phone.dialogs.text).toContain('该银行卡已绑定')
  await phone.dialogs.tap('知道了')
  phone.replies.add_new_bank_tl = {}
  await page.tap('添加银行卡')
  const sent = phone.requests.filter(({ to }) => to.endsWith('add_new_bank_tl')).map(({ fields }) => fieldsOf(fields))
  // Confirming the region without moving the wheels takes the first entry of each, down to the
  // district.
  const card = { ...asBankCard, bank_province: '北京市', bank_city: '北京市', bank_area: '东城区' }
  // Two in all: one for the double click, which was refused, and one for the tap after it. Only
  // the accepted one closes the form.
  expect([sent, page.isOpen]).toEqual([[card, card], false])
})

// Each row spoils one field of an otherwise filled form. The last one types a valid branch, which
// leaves the region that `fillIn` does not choose as the only thing missing.
test.each([
  ['银行卡号', '6222 02-02', '银行卡不能包含特殊字符'],
  ['银行卡号', '', '请填写完整信息'],
  [MOBILE, ' ', '请输入手机号'],
  [MOBILE, '12345', '请输入正确格式手机号！'],
  [BRANCH, '', '请填写开户行名称'],
  [BRANCH, '西湖支行', '请选择开户行所在地'],
])('a bank card with %s "%s" is not sent', async (name, text, told) => {
  const { phone, page } = await fillIn('add_card')
  await page.type(name, text)
  await page.tap('添加银行卡')
  // The one request is that for the banks as the form opened; the card itself was not sent.
  expect([phone.dialogs.text.includes(told), phone.requests.length]).toEqual([true, 1])
})
