/*
 * Runs the shareholder pages on a simulated phone. Each test sets the server's replies by the name
 * of the call, opens a page by its path with the extras that another page would hand over, and
 * taps or types by visible text. It then checks requests, toasts, open pages and the events that
 * reached them. Where a page must have others behind it, visits to 'test' with a chosen id take
 * their place, and the tested page names that id as its opener.
 */
import { expect, test } from 'vitest'
import { type Replies, testPhone } from '../../testing'

const FOLDER = 'html/vbqw/legalPerson/shareholders'
const LIST = 'html-vbqw-legalPerson-shareholders-member'
/**
 * The token stored as vbqw_tk turns up again in the sent fields as tk: 'T1'.
 */
const start = (replies: Replies) => testPhone({ store: { vbqw_tk: 'T1', uuid: 'phone' }, replies })
/**
 * `more` is spread last, so a test can replace any default. staff_id repeats the id, which lets a
 * test recognise a person by either.
 */
const holder = (id: number, stock_percent: string, more = {}) => ({
  id,
  staff_id: id,
  staff_name: `股东${id}`,
  mobile: '13800000001',
  stock_percent,
  is_doubt: 0,
  ...more,
})
/** The pages that were open, and the events that each got. */
const told = (phone: ReturnType<typeof start>) => phone.events.map(({ to, event }) => `${to} ${event}`)

test('the shareholders are complete only at exactly 100 %', async () => {
  // Three times 33.33 makes 99.99. The hidden shareholder below holds the 0.01 that is lacking, so
  // the toast also shows that hidden stakes don't count towards the 100 %. The reply is a function
  // and therefore sees the list that is assigned later.
  let shareholder = [33.33, 33.33, 33.33].map((stake, i) => holder(i, `${stake}`))
  const phone = start({
    'BaseShareholder/index': () => ({ shareholder, sharehiddenholder: [holder(9, '0.01')], is_btn: 0 }),
    'BaseShareholder/sureStockholder': { msg: '确定成功' },
  })
  const page = await phone.visit(`${FOLDER}/member`, { tab: { is_shareholder: 0 } }, { id: LIST })
  // A covered number is one character shorter here than the real one: 3 digits, 4 stars and the
  // last 3 digits make 10 characters out of 11.
  expect([page.has('99.99%'), page.has('138****001'), page.has('邀请')]).toEqual([true, true, false])
  await page.tap('确定成员到齐')
  expect(phone.toasts).toEqual(['当前所有股东股份总合未到100%，不能成立股东会'])

  // Somebody else has changed a stake meanwhile.
  shareholder = [holder(0, '33.33'), holder(1, '66.67')]
  await phone.pass(3500)
  // No step of the test reloads the list, yet the page must come to show 33.33 + 66.67 = 100 %.
  await page.tap('确定成员到齐')
  await phone.dialogs.tap('知道了')
  expect(page.has('100%')).toBe(true)
  // This click isn't awaited, so the next tap follows while the first may still be under way.
  page.target('确定成员到齐').click()
  await page.tap('确定成员到齐')
  // Four taps on the button lie behind this one call: one at 99.99 %, one that ended in a dialog,
  // and two in quick succession.
  expect(phone.requests.filter(({ to }) => to === 'BaseShareholder/sureStockholder')).toHaveLength(1)
})

test('hidden shareholders are sorted by whether somebody objects; the own entry stays apart', async () => {
  // The replies vary in form on purpose: a flag comes as the text '1', and a portrait as an empty
  // list, which portraitOf turns into an empty text.
  const data = [
    holder(1, '10'),
    holder(2, '5', { is_doubt: '1', stockholder_type: 1 }),
    holder(3, '5', { head_portrait: [] }),
  ]
  const phone = start({ 'EnterpriseHiddenShareholder/index': { data, is_shareholder: 1 } })
  const page = await phone.visit(`${FOLDER}/memberHide`)
  await page.tap('异议')
  await phone.dialogs.tap('有异议')
  // Nobody objects to shareholder 1, who stays nevertheless: the choice doesn't touch the own
  // entry. Shareholder 3 has no objection either and disappears.
  expect([1, 2, 3].filter((id) => page.has(`股东${id}`))).toEqual([1, 2])
  await page.tap('股东1')
  expect(phone.phone.pages.all().at(-1)).toMatchObject({
    id: 'myCompanyInfo.html',
    extras: { staff_id: 1, is_finish: '0', type: 'y' },
  })
})

test('a stake is changed, or objected to, once; then the list behind hears of it', async () => {
  // The server refuses the change of the stake, so the page has to stay open with the form still
  // usable.
  const phone = start({
    editStock: { err_code: 1, msg: '股份比例只剩下10%' },
    getShareholderAllInfo: { data: [holder(7, '3')] },
    doubtCreate: {},
  })
  await phone.visit('test', {}, { id: LIST })
  const open = (more = {}) => phone.visit(`${FOLDER}/memberInfo`, { data: holder(7, '3', more) }, { opener: LIST })
  // With is_edit 0 the button only gives a toast. arrs is an empty text here instead of a list,
  // and the page must open with that, too.
  let page = await open({ is_edit: 0, arrs: '' })
  await page.tap('修改股比')
  expect(phone.toasts).toEqual(['您已确定股东会成员或股东会已成立，不可修改持股比例'])
  await page.tap('返回')

  page = await open()
  await page.tap('修改股比')
  await page.type('请输入持股比例', '12.5')
  await page.tap('确定')
  // The stake goes out with four decimals, 12.5 as 12.5000. As this is the first request of all,
  // the locked page before has sent nothing.
  expect([page.isOpen, phone.requests[0].fields]).toMatchObject([true, { tk: 'T1', id: '7', stock: '12.5000' }])
  await phone.pass(3500)
  await page.type('请填写异议内容，最少三个字', '太少')
  await page.tap('提交异议')
  // Two characters are one too few, and the toast says so.
  expect(phone.toasts.at(-1)).toBe('最少三个字！')
  await page.type('请填写异议内容，最少三个字', '出资不符')
  // Choosing "no objection" takes away the field and its button. The text outlives this: after the
  // change back it is sent without being typed again.
  await page.tap('无异议')
  expect(['请填写异议内容，最少三个字', '提交异议'].filter(page.has)).toEqual([])
  await page.tap('有异议')
  page.target('提交异议').click()
  await page.tap('提交异议')
  // Requests without a doubt add nothing to this list, so a second call from the double tap would
  // show up as a second text.
  expect(phone.requests.flatMap(({ fields }) => fields.doubt ?? [])).toEqual(['出资不符'])
  expect([page.isOpen, told(phone).slice(-2)]).toEqual([false, [`${LIST} doubtSuccess`, `${LIST} reloads`]])
})

// The first row has two different names, and the verified one must win. In the second it is empty,
// and the nickname takes its place.
test.each([
  ['their verified name', { true_name: '周宁', nick_name: '小周' }],
  ['the only name that they have', { true_name: '', nick_name: '周宁' }],
])("who looks at their own stake, under %s, isn't asked to object to it", async (_, name) => {
  const my_data = JSON.stringify({ ...name, mobile: '13800000003' })
  const phone = testPhone({ store: { vbqw_tk: 'T1', my_data }, replies: {} })
  // The record holds the number covered, while my_data holds it in full. The member must be
  // recognised although the two texts differ: 13800000003 against 138****003.
  const data = holder(7, '60', { staff_name: '周宁', mobile: '138****003' })
  const page = await phone.visit(`${FOLDER}/memberInfo`, { data })
  expect([page.has('对您的持股'), page.has('提交异议')]).toEqual([true, false])
})

test('after a lost answer a stake stands there as the server has it', async () => {
  let stake = '3'
  const phone = start({
    // The server takes the new stake, but its answer never arrives. The page can't know whether
    // the change was made, and has to ask for the record again.
    editStock: ({ stock }) => {
      stake = `${stock}`
      return 'lost'
    },
    getShareholderAllInfo: () => ({ data: [holder(7, stake)] }),
  })
  const page = await phone.visit(`${FOLDER}/memberInfo`, { data: holder(7, stake) })
  await page.tap('修改股比')
  await page.type('请输入持股比例', '12.5')
  await page.tap('确定')
  expect([phone.dialogs.text.includes('结果未知'), page.text.includes('12.5%')]).toEqual([true, true])
})

test('who is objected to answers with pictures; anybody else only reads', async () => {
  // shareholder_id decides who may answer: opened for 8 the page only shows the objection, opened
  // for 7 it offers the button.
  const own = { id: 1, shareholder_id: 7, staff_name: '李强', doubt_text: '出资不符' }
  // The message arrives escaped; the toast below must show it as readable text.
  const phone = start({ dealDoubt: { data: [own] }, dealCreate: { msg: '%u63D0%u4EA4%u6210%u529F' } })
  await phone.visit('test', {}, { id: LIST })
  // Two pages lie behind the tested one. After the answer only the list may be left, so the
  // details have to close as well.
  await phone.visit('test', {}, { id: 'details', opener: LIST })
  const open = (id: number) =>
    phone.visit(`${FOLDER}/objection_handling`, { data: [id, '凭证不全'] }, { opener: 'details' })
  const others = await open(8)
  expect([others.has('凭证不全'), others.has('李强'), others.has('提交')]).toEqual([true, false, false])
  await others.tap('返回')

  const page = await open(7)
  await page.tap('提交')
  expect(phone.dialogs.text).toContain('请选择图片')
  await phone.dialogs.tap('知道了')
  phone.device.pictures = [new Blob(['1'], { type: 'image/png' })]
  await page.tap('添加图片')
  await page.tap('提交')
  // The picture travels under its number, counted from 1, beside the token and the uuid.
  expect(Object.keys(phone.requests.at(-1)!.fields)).toEqual(['1', 'tk', 'uuid'])
  expect([phone.toasts, phone.open]).toEqual([['提交成功'], [LIST]])
  expect(told(phone)).toContain(`${LIST} doubtSuccess`)
})

test('new proofs close the page of the own stake, and the list is told', async () => {
  const phone = start({ 'EnterpriseHiddenShareholder/show': { data: [holder(1, '10')] }, addStockHolder: {} })
  await phone.visit('test', {}, { id: 'list' })
  const own = await phone.visit(`${FOLDER}/myCompanyInfo`, { staff_id: 1, type: 'y' }, { opener: 'list' })
  await own.tap('上传股权证明')
  // A page opened without an id of its own is found under its path, with dashes for slashes.
  const upload = phone.screen(`${FOLDER}/upStockProve`.replaceAll('/', '-'))
  await upload.tap('添加图片')
  // The picture need only be there when its source is chosen in the dialog, not when the dialog
  // opens.
  phone.device.pictures = [new Blob(['1'], { type: 'image/png' })]
  await phone.dialogs.tap('从手机相册选择')
  await upload.tap('上传')
  // The page behind is closed 100 ms after the upload, so that it still hears the event. The wait
  // must be longer than that.
  await phone.pass(500)
  // One more request follows the upload, hence the last but one. Type 'y' leads to the controller
  // of the hidden shareholders.
  expect(phone.requests.at(-2)).toMatchObject({
    to: 'EnterpriseHiddenShareholder/addStockHolder',
    fields: { uid: '88900' },
  })
  expect([phone.open, told(phone)]).toEqual([['list'], expect.arrayContaining(['list reloads'])])
})

const candidate = { id: 5, staff_id: 0, auxiliary_id: 6, inside: 0, true_name: '马超', mobile: '13800000009' }
// is_btn 0 and 1 share one call and differ in stockholder_type. State 2 has a call of its own,
// which takes auxiliary_id 6 as the id instead of 5. When is_code is given it picks the call, and
// no id is sent at all.
test.each<[object, string, object]>([
  [{ is_btn: 0, tab: candidate }, 'create', { stockholder_type: '0', fb_id: '5', staff_id: '0' }],
  [{ is_btn: 1, tab: candidate }, 'create', { stockholder_type: '1', fb_id: '5', staff_id: '0' }],
  [{ is_btn: 2, tab: candidate }, 'creareHidden', { stockholder_type: '1', id: '6', inside: '0' }],
  [{ is_btn: 0, is_code: 200, tab: candidate }, 'YaoQing', { stockholder_type: '0' }],
  [{ is_btn: 2, is_code: 100, tab: candidate }, 'YmYaoQing', { stockholder_type: '1' }],
])('an invitation for %j goes to %s', async (extras, action, fields) => {
  const phone = start({ [action]: {} })
  await phone.visit('test', {}, { id: LIST })
  const page = await phone.visit(`${FOLDER}/inviteMember`, extras, { opener: LIST })
  await page.tap('邀请')
  // These two are taken out so that the exact comparison below covers the remaining fields: one
  // field too many fails the test.
  const { public_tk, uuid, ...sent } = phone.requests[0].fields
  expect(sent).toEqual({ tk: 'T1', true_name: '马超', mobile: '13800000009', ...fields })
  expect([page.isOpen, told(phone)[0]]).toEqual([false, `${LIST} doubtSuccess`])
})

// Another number means another person, so the ids of the candidate must not go along: fb_id falls
// from 5 to 0, and inside becomes empty.
test.each([
  [0, 'create', { fb_id: '0', staff_id: '0' }],
  [2, 'creareHidden', { id: '0', inside: '' }],
])('who is typed in place of the candidate is invited, in state %i', async (is_btn, action, fields) => {
  const phone = start({ [action]: {} })
  const page = await phone.visit(`${FOLDER}/inviteMember`, { is_btn, tab: candidate })
  await page.type('请输入电话', '13800000002')
  await page.tap('邀请')
  expect(phone.requests[0].fields).toMatchObject({ mobile: '13800000002', ...fields })
})

test.each([
  ['inviteMember', { is_btn: 0, tab: candidate }, 'create', '邀请', 'doubtSuccess'],
  ['editInfo', { type: 'x', para: [] }, 'editShareholderInfo', '保存', 'reloads'],
])('no answer came to %s: it stays, and the page behind looks whether the call arrived', async (...given) => {
  const [name, extras, call, button, event] = given
  const phone = start({ [call]: 'lost' })
  await phone.visit('test', {}, { id: LIST })
  const page = await phone.visit(`${FOLDER}/${name}`, extras, { opener: LIST })
  await page.tap(button)
  // The event is sent although the outcome is unknown, because the call may have reached the
  // server. The page stays open for another try.
  expect([page.isOpen, told(phone)[0]]).toEqual([true, `${LIST} ${event}`])
})

// Code 0 closes everything down to the list, code 3 puts the invitation form in place of this
// page, and code 1 leaves the page as it is.
test.each([
  [0, [LIST]],
  [3, [LIST, 'candidates', 'html-vbqw-legalPerson-shareholders-inviteMember']],
  [1, [LIST, 'candidates', 'html-vbqw-legalPerson-shareholders-postinvite']],
])('an invitation by number that is answered with code %i', async (err_code, open) => {
  const phone = start({ invitation: { err_code, msg: '已邀请' } })
  await phone.visit('test', {}, { id: LIST })
  await phone.visit('test', {}, { id: 'candidates', opener: LIST })
  const page = await phone.visit(`${FOLDER}/postinvite`, { is_btn: 0 }, { opener: 'candidates' })
  await page.type('请输入姓名', '马超')
  await page.type('请输入电话', '123')
  await page.tap('发送邀请')
  expect(phone.toasts).toEqual(['请输入正确格式电话号码'])
  await page.type('请输入电话', '138 0000 0009')
  await page.tap('发送邀请')
  const fields = { true_name: '马超', mobile: '13800000009' }
  // The spaces in the number are gone. Being the first request, it also proves that 123 was never
  // sent.
  expect(phone.requests[0]).toMatchObject({ base: 'common_url', to: 'BaseShareholder/invitation', fields })
  // Only success shows a dialog that has to be closed before the pages go.
  if (!err_code) await phone.dialogs.tap('知道了')
  await phone.pass(1000)
  expect(phone.open).toEqual(open)
})

test('whom a shareholder invited is taken out after a long press', async () => {
  const phone = start({ getPushMember: { data: [holder(1, '0'), holder(2, '0')] }, 'BaseShareholder/delete': {} })
  const page = await phone.visit('html/vbqw/legalPerson/myInvite', { staff_id: 9, edit: 1 })
  // This list keeps the full length with five stars, unlike the list of members with four.
  expect(page.has('138*****001')).toBe(true)
  // Browsers on touch screens report a long press as contextmenu.
  page.target('股东2').dispatchEvent(new MouseEvent('contextmenu', { bubbles: true }))
  await phone.pass()
  expect(phone.dialogs.text).toContain('您确定删除成员"股东2"吗？')
  await phone.dialogs.tap('删除')
  // The deletion is the last request, so the row disappears without the list being asked for
  // again.
  expect([phone.requests.at(-1)?.fields.id, page.has('股东1'), page.has('股东2')]).toEqual(['2', true, false])
})

test('the own figures are sent under their names, with the one that was changed', async () => {
  const phone = start({ editShareholderInfo: {} })
  // The figures come with labels only; the page has to translate them into the field names of the
  // call.
  const para = [
    { describe: '出资金额', value: 50, unit: '万元' },
    { describe: '占有股份', value: '500000', unit: '股' },
    { describe: '占股比例', max: 100, value: null, unit: '%' },
  ]
  const page = await phone.visit(`${FOLDER}/editInfo`, { para, type: 'y' })
  // The unit of the field is 10,000 yuan. An amount typed in yuan is converted: 600000 / 10000 =
  // 60.
  await page.type('请输入出资金额', '600000元')
  // The entry is held to the max of its field, so 120 is sent as 100.
  await page.type('请输入占股比例', '120')
  await page.tap('保存')
  const sent = { invest_money: '60', stock_number: '500000', stock_percent: '100' }
  expect(phone.requests[0].fields).toMatchObject(sent)
})

test('the older list opens a stake with the figures that the server has', async () => {
  const data = { id: 7, invest_money: 50, stock_number: 5000, stock_percent: 20 }
  // The outer stock_percent of 90 differs from the 20 in data, which shows where the form takes
  // its figures from.
  const phone = start({ 'BaseShareholder/shareholderedit': { stock: 40, stock_percent: 90, data } })
  const page = await phone.visit('html/vbqw/legalPerson/shareholder-edit')
  const typed = ['请输入出资金额', '请输入占有股份', '请输入占股比例'].map((name) => page.field(name).value)
  expect(typed).toEqual(['50', '5000', '20'])
})

// The count includes the request that loads the page, so 1 means that nothing was sent.
test.each([
  ['41', 'toast', 1],
  ['40.9', 'question', 1],
  ['39', 'sent', 2],
])('a stake of %s with 40 left, in the older list: %s', async (stake, outcome, calls) => {
  const phone = start({ 'BaseShareholder/shareholderedit': { stock: 40, stock_percent: 90, data: { id: 7 } } })
  const page = await phone.visit('html/vbqw/legalPerson/shareholder-edit')
  await page.type('请输入占股比例', stake)
  await page.tap('提交')
  const told = phone.toasts.some((text) => text.startsWith('股份比例只剩下40(初始100)')) ? 'toast' : 'sent'
  // 'sent' is merely what is left when neither toast nor dialog appeared; the second request is
  // the proof.
  expect([phone.dialogs.text.includes('维邦栖梧') ? 'question' : told, phone.requests.length]).toEqual([outcome, calls])
})
