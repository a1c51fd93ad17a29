/*
 * Takes a company through its roadshow screens on a simulated phone: applications, enrolment,
 * trips, fees and the older pages. A reply given as a function sees the fields of the request, so
 * it can answer by `type` or `page`. The tests compare the order and fields of requests, and
 * whether a screen stays open, since a refused form has to keep what was typed.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const road = (name: string) => `html/vbqw/enterService/road_show/${name}`
const older = (name: string) => `html/vbqw/meeting/${name}`
/**
 * `vbqw_tk` is sent as `tk`; `public_tk` keeps its name.
 */
const store = { vbqw_tk: 'T208001', public_tk: 'S1' }

test('an application arrives in two halves under one number, and begins anew with that after a refusal', async () => {
  // Replaced further down while the screen is open. The reply reads it at each call, so the second
  // half is refused first and accepted later.
  let refusal: object = { err_code: 1, msg: '凭证不清晰' }
  const phone = testPhone({
    store,
    replies: { addBegin: { data: {} }, create: ({ type }) => (type === '2' ? refusal : { id: 77 }) },
  })
  await phone.blankPage('home')
  const page = await phone.visit(road('apply'), {}, { opener: 'home' })
  const pick = async (tile: string) => {
    phone.device.pictures = [new Blob(['1'], { type: 'image/jpeg' })]
    await page.tap(tile)
  }
  const submit = async () => {
    await page.tap('提交')
    await phone.pass(3500)
  }
  // The plan alone is not enough: the first submission asks for pictures and sends nothing.
  await pick('上传商业计划书')
  await submit()
  await page.tap('自费') // is chosen already: the switch goes to the other side
  await pick('上传垫付协议')
  await submit()
  await page.tap('自费')
  await pick('上传支付凭证')
  refusal = { id: 77 }
  await page.tap('(申请商业计划书代做服务)')
  await submit()
  // Three requests are addBegin and both halves of the first attempt. After one tap on 代做服务 the
  // submission sends nothing; the next tap takes that back.
  expect([phone.requests.length, page.isOpen]).toEqual([3, true])
  await page.tap('(申请商业计划书代做服务)')
  await submit()
  expect(phone.toasts).toEqual(['请选择上传的图片', '凭证不清晰', '上传成功！'])
  // Without addBegin. The first half starts with id 0 and is answered with 77, which its second
  // half and both halves of the next attempt carry. Only `is_pay` changes from 0 to 1.
  expect(phone.requests.slice(1).map(({ fields: { id, is_pay, type } }) => [type, is_pay, id])).toEqual([
    ['1', '0', '0'],
    ['2', '0', '77'],
    ['1', '1', '77'],
    ['2', '1', '77'],
  ])
  expect([phone.open, phone.events]).toMatchObject([['home'], [{ to: 'home', event: 'reload' }]])
})

test('who may apply sees the way there; a page of applications that was refused is asked for again', async () => {
  const application = { create_time: '2026-12-01', is_verify: 1, state: 0 }
  let refuses = true
  // The first page comes without a number and brings six rows, enough for the list to go on. Page
  // 2 brings one, which ends it.
  const phone = testPhone({
    store,
    replies: {
      'EnterpriseRoadshowApplication/index': ({ page }) =>
        page && refuses ? { err_code: 1, msg: '请稍后' } : { level: 1, data: Array(page ? 1 : 6).fill(application) },
    },
  })
  const page = await phone.visit(road('index'))
  expect(page.has('路演申请')).toBe(true)
  await page.tap('上拉显示更多')
  refuses = false
  await page.tap('上拉显示更多')
  // The refusal doesn't advance the number: page 2 is asked for twice.
  expect(phone.requests.map(({ fields }) => fields.page)).toEqual([undefined, '2', '2'])
  expect([phone.toasts, page.has('没有更多数据了')]).toEqual([['请稍后'], true])
})

// Enrolling is possible only with both values at 0. With `is_select` 1 there is not even a mark.
test.each([
  [{ is_select: 0, is_join: 0 }, '未报名', true],
  [{ is_select: 0, is_join: 1 }, '已报名', false],
  [{ is_select: 1, is_join: 0 }, '', false],
])('a roadshow with %j says "%s"', async (meeting, mark, isOpen) => {
  const phone = testPhone({ store, replies: { addRoadShow: { err_code: 1, msg: '请先申请' } } })
  const page = await phone.visit(road('luyan_enroll'), { data: { id: 19, title: '新春路演', ...meeting } })
  // Looks for either mark and gives an empty text when there is none.
  expect([/[已未]报名/.exec(page.text)?.[0] ?? '', page.has('报名')]).toEqual([mark, isOpen])
  if (!isOpen) return
  await page.tap('报名')
  await page.tap('提交')
  await phone.pass(3500)
  await page.type('请输入姓名', '王芳')
  await page.type('请输入电话', '13800000001')
  // Two taps at once send one request, and the incomplete form before them sent none.
  await Promise.all([page.tap('提交'), page.tap('提交')])
  expect([phone.toasts, phone.requests.length]).toEqual([['信息输入不完整', '请先申请'], 1])
  await phone.pass(1000)
  expect([page.isOpen, page.field('请输入姓名').value]).toEqual([true, '王芳'])
  // The same form is sent again without typing, and now it closes.
  phone.replies.addRoadShow = { msg: '报名成功' }
  await page.tap('提交')
  await phone.pass(1000)
  expect(page.isOpen).toBe(false)
})

// Neither answer tells whether the company is enrolled. The list is asked to reload so that it can
// show it, and the form is kept.
test.each(['lost' as const, 500])(
  'after the answer %j the list is looked at again, and the form stays',
  async (answer) => {
    const phone = testPhone({ store, replies: { addRoadShow: answer } })
    await phone.blankPage('list')
    const page = await phone.visit(
      road('luyan_enroll'),
      { data: { id: 19, is_select: 0, is_join: 0 } },
      { opener: 'list' },
    )
    await page.tap('报名')
    await page.type('请输入姓名', '王芳')
    await page.type('请输入电话', '13800000001')
    await page.tap('提交')
    await phone.pass(1000)
    expect([phone.events, page.isOpen]).toMatchObject([[{ to: 'list', event: 'reload' }], true])
  },
)

test('a trip says whom the organiser has chosen, in words of its own, and its letter is fetched for the company', async () => {
  // The company's own number is 208: 0 means that nobody is chosen yet, 208 that this company is,
  // and 212 that another one is. The own number arrives as text and still has to match.
  const trip = (title: string, enterprise_id: number, meeting_status: number) => ({
    title,
    enterprise_id,
    meeting_status,
    true_name: '王芳',
    mobile: '13800000001',
  })
  const phone = testPhone({
    store,
    replies: {
      historry: {
        now: [trip('甲', 0, 1), trip('乙', 208, 2)],
        history: [trip('丙', 212, 3)],
        my_company_id: '208',
      },
      agreement_finish: '%PDF-',
    },
  })
  const page = await phone.visit(road('trip_list'))
  expect(page.text).toMatch(/甲.*会议筹备中.*待选中.*乙.*会议进行中.*选中.*丙.*会议结束.*未选中/)
  await phone.pass(1)
  await page.tap('甲')
  const detail = phone.screen(phone.open.at(-1) as string)
  // Status 1 reads 会议筹备中 in the list but 报名签到中 here.
  expect(detail.text).toMatch(/王芳.*13800000001.*报名签到中/)
  await detail.tap('下载')
  expect(phone.toasts).toEqual(['下载成功: _downloads/费用垫付确认函.pdf'])
  expect(phone.requests.at(-1)?.fields.tk).toBe('T208001')
})

test('the older form names the first field that is empty, and goes with its files and the company in the address', async () => {
  const phone = testPhone({ store, replies: { create: { err_code: 1, msg: '正在审核' } } })
  const page = await phone.visit(older('meeting_add'))
  const save = async () => {
    await page.tap('保存')
    await phone.pass(3500)
  }
  // All fields are empty, but the toast names just the first.
  await save()
  await page.type('请输入联系人', '王芳')
  await page.type('请输入联系电话', '13800000001')
  phone.device.documents = [new File(['1'], '计划书.pptx')]
  await page.tap('申请资料')
  await save()
  expect([phone.toasts, phone.dialogs.text, page.isOpen]).toEqual([
    ['联系人未填写'],
    expect.stringContaining('正在审核'),
    true,
  ])
  // The first request is already the one with the file, so the incomplete save sent nothing.
  const [{ base, fields }] = phone.requests
  expect([base, fields.tk, fields.public_tk, Object.keys(fields).includes('selectFile')]).toEqual([
    'vbqwDomain',
    'T208001',
    'S1',
    true,
  ])
})

// A message and a 413 are told as failures, while a 500 leaves the outcome unknown. In the second
// case the words 上传失败 must appear once, not twice.
test.each([
  [{ err_code: 1, msg: '图片不清晰' }, '上传失败：图片不清晰'],
  [413, '上传失败：413'],
  [500, '结果未知'],
  [{ msg: '请等待确认' }, '上传成功'],
])('the letter that confirms an advanced fee is answered with %j', async (answer, told) => {
  const phone = testPhone({
    store,
    replies: {
      'EnterpriseCostConfirmation/index': { data: [{ id: 2, enterprise_cost: 5000, contract_completion: 0 }] },
      'EnterpriseCostConfirmation/create': answer,
    },
  })
  const page = await phone.visit(older('roadshow_advance_payment'))
  expect(page.text).toMatch(/等待栖梧平台确认.*本次路演费用：5000元/)
  // This fee has no `contract_url`, so the tap makes no request. The two counted at the end are
  // the list and the upload.
  await page.tap('下载')
  await page.tap('上传')
  phone.device.pictures = [new Blob(['1'], { type: 'image/jpeg' })]
  await phone.dialogs.tap('拍照')
  expect(phone.dialogs.text).toContain(told)
  expect(phone.requests.length).toBe(2)
})

test('a company enrols in a meeting with the application that it chooses', async () => {
  const phone = testPhone({
    store,
    replies: {
      'MeetingDetail/show': { data: { id: 19, title: '新春路演', verify_status: 2 } },
      'MeetingEnterpriseJoin/index': { data: [{ id: 2, title: '春季申请' }] },
      'MeetingEnterpriseJoin/create': { msg: '报名成功' },
    },
  })
  const detail = await phone.visit(older('history_meeting_detail'), { _id: 19, canEnter: true })
  // The detail is asked for without `tk`, although the store has one.
  expect([detail.has('会议报名中'), phone.requests[0].fields.tk]).toEqual([true, undefined])
  await detail.tap('报名')
  const page = phone.screen(phone.open.at(-1) as string)
  // Without a chosen application the form only gives a hint.
  await page.tap('提交')
  await phone.pass(3500)
  await page.tap('春季申请')
  await page.tap('提交')
  expect(phone.toasts).toEqual(['请选择一条路演申请后再提交！', '报名成功'])
  // The enrolment is the last request but one, as another follows it. It joins the chosen
  // application, 2, to the meeting, 19.
  expect(phone.requests.at(-2)).toMatchObject({ base: 'sappUrl', fields: { application_id: '2', detail_id: '19' } })
})
