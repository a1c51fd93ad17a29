/*
 * Drives the pages between the services hub and the mall membership on a simulated phone whose
 * server replies are scripted. Tests tap, type and pick pictures by the Chinese words on the
 * screen, then compare toasts, dialogs, the ids in `phone.open` and the fields that were sent.
 * Where a reply is a function, it reads a variable of the test at each call, so that a test can
 * change the server's mind between two taps. The form, upload and review tests start through
 * `open`; those on the hub and the entry build their own phone.
 */
import { expect, test } from 'vitest'
import { lateReply, type Replies, testPhone } from '../../testing'

const step = (name: string) => `html/vbqw/enterService/enterMall/becomeMem/${name}`
/**
 * The id under which an open page is listed: its path with dashes for slashes, so `html/vbqw/a`
 * becomes `html-vbqw-a`.
 */
const idOf = (path: string) => path.replaceAll('/', '-')
const MATERIALS = idOf(step('member_materials'))

/**
 * Opens one step with both tokens stored. `pick` has to fill the device's pictures before the tap,
 * because the tap is what fetches them. `sent` drops the tokens, the uuid and the fields ending in
 * `.jpg`, so that an upload of one picture compares as plainly as `{ type: 'CWBB' }`.
 */
async function open(name: string, replies: Replies) {
  const phone = testPhone({ store: { vbqw_tk: 'T202001', public_tk: 'S1' }, replies })
  const page = await phone.visit(step(name))
  const pick = async (tile: string, count = 1) => {
    phone.device.pictures = Array.from({ length: count }, (_, i) => new Blob([`${i}`], { type: 'image/jpeg' }))
    await page.tap(tile)
  }
  /** What was sent to a call, without what all of them have. */
  const sent = (call: string) =>
    phone.requests
      .filter(({ to }) => to.endsWith(call))
      .map(({ fields: { public_tk, tk, uuid, ...fields } }) =>
        Object.fromEntries(Object.entries(fields).filter(([field]) => !field.endsWith('.jpg'))),
      )
  return { phone, page, pick, sent }
}

test('the hub asks once whether the company has the services, and hands its card on', async () => {
  const visit = (reply: object) => {
    const phone = testPhone({ replies: { 'ServiceApply/kas': reply } })
    return phone.visit('html/vbqw/enterService/index').then((page) => ({ phone, page }))
  }
  // A refusal is told in the server's own words and 提现 has no page yet, so after both taps the hub
  // is still the only open page.
  const closed = await visit({ err_code: 1, msg: '尚未认证' })
  await closed.page.tap('入驻商城')
  await closed.phone.pass(3500)
  await closed.page.tap('提现')
  expect([closed.phone.toasts, closed.phone.open.length]).toEqual([['尚未认证', '敬请期待!'], 1])

  // The empty `card_type` has to read 非会员, and the absent `type_name` 行业：保密.
  const { page, phone } = await visit({ data: { company_name: '槿泽茶业', card_type: '', addr: '杭州' } })
  await page.tap('入驻商城')
  const entry = phone.screen('html-vbqw-enterService-enterMall-index')
  expect(entry.text).toMatch(/槿泽茶业.*非会员.*行业：保密.*地址：杭州/)
})

// `lateReply` gives a pending reply and the function that settles it, which leaves time to look at
// the page in between. Until then only the stored name may show; the answer's fuller name replaces
// it.
test('without a card the entry asks for it, and calls nobody a non-member before it has come', async () => {
  const [late, answer] = lateReply()
  const phone = testPhone({ store: { vbqw_company_name: '槿泽茶业' }, replies: { kas: late } })
  const page = await phone.visit('html/vbqw/enterService/enterMall/index', { tab: {} })
  expect([page.has('槿泽茶业'), page.has('非会员')]).toEqual([true, false])
  answer({ data: { company_name: '槿泽茶业有限公司', card_type: '铂金版会员' } })
  await phone.pass()
  expect([page.has('槿泽茶业有限公司'), page.has('铂金版会员')]).toEqual([true, true])
})

// `card_type` changes while the entry lies open underneath. Visiting the membership page fetches
// the card again, and the entry must show the new value without being opened anew.
test('a company that has become a member is called so on the pages below, too', async () => {
  let card_type = ''
  const phone = testPhone({ replies: { kas: () => ({ data: { card_type } }), 'ServiceApply/info': {} } })
  const hub = await phone.visit('html/vbqw/enterService/index')
  await hub.tap('入驻商城')
  card_type = '铂金版会员'
  await phone.visit(step('as_member'))
  expect(phone.screen('html-vbqw-enterService-enterMall-index').text).toContain('铂金版会员')
})

// There are eight steps, so 9 leads nowhere and the message is told. The text '3' counts as a
// number and gives the third step, the agreements. The lost answer is asked for again by the tap
// itself, but one that has come is kept, hence the reload before the third tap.
test('the materials lead to the step that the server names, and ask again after a lost answer', async () => {
  let answer: object | 'lost' = 'lost'
  const { page, phone } = await open('member_materials', { limitView: () => answer })
  await phone.pass(3500)
  answer = { data: 9, msg: '申请已关闭' }
  await page.tap('下一步')
  answer = { data: '3' }
  await page.fire('reload')
  await page.tap('下一步')
  expect([phone.toasts.at(-1), phone.open.at(-1)]).toEqual(['申请已关闭', idOf(step('membership'))])
})

// The first row sits exactly on the lower limits, 50 and 100, and gets as far as the missing
// picture. Each other row breaks one value: a number starting with 12, one of ten digits, a text
// one character short.
test.each([
  ['13800000001', 50, 100, '请上传图片'],
  ['12800000001', 50, 100, '请按要求输入'],
  ['1380000000', 50, 100, '请按要求输入'],
  ['13800000001', 49, 100, '请按要求输入'],
  ['13800000001', 50, 99, '请按要求输入'],
])('the company with phone %s and texts of %i and %i characters reads "%s"', async (mobile, intro, products, told) => {
  const { page, phone } = await open('enterprise_info', { getCompanName: { company_name: '柠屿家具' } })
  await page.type('请输入企业联系人姓名', '王芳')
  await page.type('请输入企业联系人电话', mobile)
  await page.type('请输入50~100个字', '字'.repeat(intro))
  await page.type('请输入100~150个字', '字'.repeat(products))
  await page.tap('下一步')
  // One request in all: a form that fails its check submits nothing.
  expect([phone.toasts, phone.requests.length]).toEqual([[told], 1])
})

test.each([
  ['refused', { err_code: 1, msg: '图片不清晰' }, '图片不清晰'],
  ['broken off', 500, '结果未知'],
  ['lost', 'lost' as const, '结果未知'],
  ['not understood', '<html>', '结果未知'],
])('when one of several papers is %s, all stay and are sent again', async (_, failure, told) => {
  // Only the second upload fails. The counter runs on, so the three uploads of the next round are
  // all accepted.
  let count = 0
  const { page, phone, pick, sent } = await open('membership_step_upload', {
    submit2: () => (++count === 2 ? failure : {}),
  })
  // With nothing picked, this tap must send nothing; the total of six below would show it.
  await page.tap('下一步')
  await phone.pass(3500)
  await pick('财务报表', 3)
  await page.tap('下一步')
  expect([phone.dialogs.text.includes(told), phone.open.length]).toEqual([true, 1])
  await phone.pass(3500)
  // After an unknown outcome the page wants the sending confirmed, which `insist` does. After a
  // plain refusal two taps at once must still send a single round.
  if (told === '结果未知') await phone.insist(page, '下一步')
  else await Promise.all([page.tap('下一步'), page.tap('下一步')])
  // Three pictures in the failed round and all three again: those already accepted are not left
  // out.
  expect(sent('submit2')).toEqual(Array(6).fill({ type: 'CWBB' }))
  expect(phone.open.at(-1)).toBe(idOf(step('membership')))
  // The next step opens first, and the page beneath it closes within a second.
  await phone.pass(1000)
  expect(page.isOpen).toBe(false)
})

// Each row holds the words to tap, the `service_type` expected with every picture, and the code
// expected in place of `XYGL`.
test.each([
  ['铂金版', '1', 'XYGLJ'],
  ['金钻版', '2', 'XYGLB'],
])(
  'the edition %s has its own code, and the deposit comes once every agreement has arrived',
  async (name, tier, code) => {
    let refusal = { err_code: 1, msg: '缺少公章' }
    const { page, phone, pick, sent } = await open('membership', {
      tjType: {},
      submit3: ({ type }) => (type === 'SSJJ' ? refusal : {}),
      getServiceType: {},
    })
    const send = async () => {
      // The choice of edition can still be open from the round before; then the button beneath it
      // must not be tapped again.
      if (!page.has('确认')) await page.tap('确定支付')
      await page.tap(name)
      await page.tap('确认')
      await phone.pass(3500)
    }
    // One of the three agreements is left out at first, so this round ends at the check and sends
    // nothing.
    await pick('融资居间服务框架协议')
    await pick('三师居间服务协议')
    await send()
    // Back closes the choice of edition and not the page, which is still open below.
    phone.phone.pages.back()
    await pick('信用管理居间服务协议')
    await send()
    expect([phone.toasts, phone.open.length]).toEqual([['每行至少选择一张图片！', '缺少公章'], 1])
    // The cast is needed because the variable's type was inferred with `err_code` and `msg`.
    refusal = {} as typeof refusal
    await send()
    // The first three calls belong to the refused round. Afterwards all three agreements go again,
    // not just the refused one.
    expect(sent('submit3').slice(3)).toEqual(['JRJJ', code, 'SSJJ'].map((type) => ({ type, service_type: tier })))
    expect(phone.open).toEqual([idOf(step('submit'))])
  },
)

// Names and codes are matched by key: 2 belongs to 授权书. Matching by position would name 公司章程,
// which is no longer sent back.
test('a paper that was taken out of what is sent back leaves the others their names', async () => {
  const { page } = await open('member_first_trial', {
    serviceSpeed: {
      is_verify: 2,
      no_pass_name: ['营业执照', '公司章程', '授权书'],
      no_pass_array: { 0: 'YYZZ', 2: 'SQS' },
    },
  })
  expect(page.text).toContain('未通过内容：营业执照、授权书')
})

test('what the first review sent back is photographed anew; the introduction goes with the first picture alone', async () => {
  const { page, phone, pick, sent } = await open('member_first_trial', {
    // Another paper was taken out of the names.
    serviceSpeed: { is_verify: 2, no_pass_name: { 0: '公司简介', 2: '公司章程' }, no_pass_array: ['GSJJ', 'GSZC'] },
    // Refuses the introduction, which the second `submit` sends without any picture.
    noIntro: ({ type }) => (type === 'GSJJ' ? { err_code: 1, msg: '请稍后' } : {}),
  })
  const submit = async () => {
    await page.tap('提交')
    await phone.pass(3500)
  }
  expect(page.text).toContain('未通过内容：公司章程、公司简介')
  await submit()
  await page.type('请输入50~100个字', '新的简介')
  await submit()
  // A picture that is picked and deleted again leaves the paper without one, which is told in
  // other words than a form never touched.
  await pick('公司章程')
  await page.tap('删除')
  await submit()
  await pick('公司章程', 2)
  await submit()
  // One toast for each of the four rounds, in order.
  expect(phone.toasts).toEqual(['请选择图片！', '请稍后', '每项至少一张！', '上传成功'])
  // The first entry is the text on its own. The others are the two pictures of the last round,
  // where the second carries an empty introduction.
  expect(sent('noIntro')).toEqual([
    { type: 'GSJJ', is_verify: '2', enterprise_introduce: '新的简介' },
    { type: 'GSZC', is_verify: '2', enterprise_introduce: '新的简介' },
    { type: 'GSZC', is_verify: '2', enterprise_introduce: '' },
  ])
  // Success clears the pictures, so nothing is left to delete.
  expect(page.has('删除')).toBe(false)
})

test('the papers on equity go in an order of their own; before the reports are done there is nothing to send', async () => {
  let reports: object = { err_code: 2, msg: '' }
  const { page, phone, pick, sent } = await open('three_preceptors_report', {
    'ServiceApply/serviceSpeed': () => reports,
    'ServiceApply/submit': {},
  })
  expect([page.has('三师报告未完成，请耐心等待'), page.has('资料确认上传')]).toEqual([true, false])
  reports = { data: { zcgq: { total_assets: 100 } } }
  phone.phone.pages.reload(phone.phone.pages.all().at(-1)!)
  await phone.pass()
  // Picked in the order of the screen, yet the change certificate, `GQBG`, must be sent before
  // `GQZS`.
  for (const paper of ['股权捐赠协议', '债转股服务合同', '股权变更证明']) await pick(paper)
  await page.tap('资料确认上传')
  expect(sent('ServiceApply/submit').map(({ type }) => type)).toEqual(['GQJZ', 'GQBG', 'GQZS'])
  // The final review waits until the dialog has been acknowledged.
  expect(phone.open.length).toBe(1)
  await phone.dialogs.tap('知道了')
  expect(phone.open.at(-1)).toBe(idOf(step('member_last_trial')))
})

test('a tap on a report fetches all its files, or says that there are none', async () => {
  // One report has two files, one an empty list, and one no entry at all; the last two must read
  // alike.
  const { page, phone } = await open('three_preceptors_report', {
    'ServiceApply/serviceSpeed': { data: { zc: ['upload/1.pdf', 'upload/2.pdf'], sj: [] } },
    '.pdf': 'content',
  })
  await page.tap('资产评估报告')
  // Requests for anything but a file don't match, and `?? []` drops them from the list.
  expect(phone.requests.flatMap(({ to }) => /upload.*/.exec(to) ?? [])).toEqual(['upload/1.pdf', 'upload/2.pdf'])
  for (const report of ['审计报告', '尽职调查报告']) await page.tap(report)
  expect(phone.toasts).toEqual(['暂无文件', '暂无文件'])
})

test('whoever has no reports to come is led back to the mall; the back key tells the materials', async () => {
  const { page, phone } = await open('three_preceptors_report', {
    'ServiceApply/serviceSpeed': { err_code: 1, msg: 'x' },
    'ServiceApply/kas': {},
  })
  await phone.pass(1000)
  // The mall opens while this page still stands, and the page closes a second later. The server's
  // message is not told.
  expect([phone.open.at(-1), page.isOpen]).toEqual(['html-vbqw-enterService-enterMall-index', true])
  await phone.pass(1000)
  expect([page.isOpen, phone.toasts]).toEqual([false, []])

  // An empty page under the id of the materials is enough to receive the event that going back
  // from the deposit sends.
  await phone.blankPage(MATERIALS)
  phone.replies.getServiceType = {}
  await phone.visit(step('submit'))
  phone.phone.pages.back()
  expect(phone.events).toMatchObject([{ to: MATERIALS, event: 'reload' }])
})
