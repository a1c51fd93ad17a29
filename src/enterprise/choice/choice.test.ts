/*
 * Drives the company screens on a test phone: choosing a company, applying to join one, the
 * company's home, its certification form and the governance catalogue. Each test sets canned
 * server replies, visits a page and taps through it, then checks what the phone recorded: open
 * pages, requests, toasts, dialogs and stored values. Replies given as functions answer by the
 * fields sent or hand out a prepared list one by one, so the number and order of requests matter
 * there.
 */
import { expect, test } from 'vitest'
import { lateReply, testPhone } from '../../testing'
import { CERTIFIED_FIELDS } from './company_record'

const folder = 'html/common/my_company/'
/**
 * The second company has an empty picture address, which brings out the fallback of `companyLogo`.
 */
const companies = [
  { id: 208, tk: 'T208001', company_name: '砚汀仪器有限公司', image_url: 'http://files.test/208.svg' },
  { id: 209, tk: 'T209001', company_name: '杞安食品有限公司', image_url: '' },
]

test('choosing a company closes what is open of the former one, and all that names it follows', async () => {
  const phone = testPhone({
    store: { vbqw_tk: 'T208001', vbqw_company_name: '砚汀仪器有限公司', vbqw_company_img: 'http://files.test/208.svg' },
    replies: { platEnter: { data: companies }, 'BaseMyCompany/initialization': { data: { company_name: '杞安食品' } } },
  })
  // Opened first as a page of the former company, so that its absence from the open pages shows
  // that the choice closed it.
  await phone.visit('html/vbqw/legalPerson/index', {}, { id: 'legalPerson/index.html' })
  const page = await phone.visit(`${folder}all_company`)
  await page.tap('杞安食品有限公司')
  expect(phone.open).toEqual(['html-common-my_company-all_company', 'html-vbqw-index'])
  expect(['vbqw_tk', 'vbqw_company_name', 'vbqw_company_img'].map(phone.stored)).toEqual([
    'T209001',
    '杞安食品有限公司',
    '',
  ])
  expect(phone.requests.at(-1)).toMatchObject({ to: 'BaseMyCompany/initialization', fields: { tk: 'T209001' } })
  // The store keeps the empty picture address as it came, whereas the home is handed the fallback
  // icon.
  expect(phone.phone.pages.find('html-vbqw-index')?.extras).toMatchObject({ id: 209, img: 'icon.svg' })
})

test('both lists come at once, and an application starts them over', async () => {
  const phone = testPhone({
    replies: {
      applyList: { data: [0, 1, 3].map((is_input) => ({ company_name: `企业${is_input}`, is_input })) },
      'EnterpriseAuxiliaryCompany/index': { data: [{ company_name: '砚汀', type_name: '股东' }] },
      // Three outcomes by search text: 砚 finds both companies, other words give code 1, and an
      // empty text gives code 2. Code 1 ends in a toast and leaves the former results standing;
      // code 2 ends in a dialog.
      searchCompany: ({ company_name }) =>
        company_name === '砚' ? { data: companies } : { err_code: company_name ? 1 : 2, msg: '请稍后再试' },
      'EnterpriseAuxiliaryCompany/create': { msg: '申请成功' },
    },
  })
  const hub = await phone.visit(`${folder}index`)
  expect(hub.text).toMatch(/企业0.*待确认.*企业1.*已通过.*企业3.*被拒绝/)
  // Both requests are already out before the second tab is tapped.
  expect(phone.requests.map(({ to }) => to.split('/').at(-1))).toEqual(['applyList', 'index'])
  await hub.tap('已进入企业')
  expect(hub.text).toContain('企业身份：股东')

  await hub.tap('申请')
  const search = phone.screen('html-common-my_company-add_company')
  await search.type('请输入公司名称', '砚')
  await search.tap('搜索')
  await search.type('请输入公司名称', '别的')
  await search.tap('搜索')
  expect([phone.toasts, search.has('砚汀仪器有限公司')]).toEqual([['请稍后再试'], true])
  await search.type('请输入公司名称', '')
  await search.tap('搜索')
  expect(phone.dialogs.text).toContain('抱歉！搜索的企业名称错误或企业未注册。')
  await phone.dialogs.tap('知道了')

  await phone.pass(3500)
  await search.tap('砚汀仪器有限公司')
  await phone.dialogs.tap('确定')
  expect(phone.requests.some(({ to, fields }) => to.endsWith('create') && fields.company_id === '208')).toBe(true)
  // After the application the search no longer shows its results, and the hub has its list.
  expect([search.has('砚汀仪器有限公司'), hub.has('企业0')]).toEqual([false, true])
})

test.each([
  [1, '已认证', 'enterService/index.html'],
  ['3', '认证(审核中)', undefined],
  [undefined, '', undefined],
])(
  'a company in the state %j reads "%s", and its services open only when it is certified',
  async (is_verify, badge, id) => {
    // A missing state stands for a refused request, not for a company record without `is_verify`.
    const reply = is_verify === undefined ? { err_code: 1, msg: '请先选择企业' } : { data: { is_verify } }
    const phone = testPhone({ replies: { 'BaseMyCompany/initialization': reply } })
    const page = await phone.visit('html/vbqw/index')
    // Without a badge, the second button is already the one for 工商信息.
    expect(page.buttons[1]).toBe(badge || '工商信息')
    await phone.pass(3500)
    await page.tap('企业服务管理')
    // Other toasts may stand beside this one, for instance the refusal 请先选择企业, so the list is only
    // searched for it.
    expect(id ? phone.open.at(-1) : phone.toasts).toEqual(
      id ?? expect.arrayContaining(['您的企业尚未完成认证，无法享受该服务功能。']),
    )
    await phone.pass(3500)
    await page.tap('法人治理')
    // 法人治理 has no `needs` in `panelsFor`, so it opens in all three states.
    expect(phone.open.at(-1)).toBe('legalPerson/index.html')
  },
)

test('a tap on the services before the company has come waits for it', async () => {
  const [late, answer] = lateReply()
  const phone = testPhone({
    replies: {
      'BaseMyCompany/initialization': late,
      'ServiceApply/kas': {},
    },
  })
  const page = await phone.visit('html/vbqw/index')
  await page.tap('企业服务管理')
  // While the answer is pending, the tap must neither open the services nor call the company
  // uncertified.
  expect([phone.toasts, phone.open]).toEqual([[], ['html-vbqw-index']])
  answer({ data: { is_verify: 1 } })
  await phone.pass()
  // The one early tap is carried out once the answer is there; no second tap is made.
  expect([phone.toasts, phone.open.at(-1)]).toEqual([[], 'enterService/index.html'])
})

test('a company whose state never came is asked for again before anybody says that it is not certified', async () => {
  // One outcome is used up by the visit and one by each tap. The first tap meets another lost
  // request and must not claim anything, the second gets state 0 and says so, and the third asks
  // again, gets 1 and opens the services.
  const outcomes = ['lost', 'lost', { data: { is_verify: 0 } }, { data: { is_verify: 1 } }]
  const phone = testPhone({ replies: { 'BaseMyCompany/initialization': () => outcomes.shift()! } })
  const page = await phone.visit('html/vbqw/index')
  for (const told of [false, true]) {
    await page.tap('企业服务管理')
    expect(phone.toasts.some((text) => text.includes('尚未完成认证'))).toBe(told)
  }
  await page.tap('企业服务管理')
  expect(phone.open.at(-1)).toBe('enterService/index.html')
})

const texts = Object.fromEntries(CERTIFIED_FIELDS.map((field) => [field, `${field}1`]))

test('a certification needs every text and five pictures, which go in their own order', async () => {
  // Four attempts to send: a server error, a reply that is broken JSON, a refusal and a success.
  const outcomes = [500, '{', { err_code: 1, msg: '营业执照不清晰' }, { msg: '提交成功' }]
  const phone = testPhone({ replies: { 'BaseMyCompany/createCompany': () => outcomes.shift()! } })
  await phone.blankPage('home')
  const tabs = { ...texts, email: '', is_verify: 2, is_edit: 1 }
  const page = await phone.visit('html/vbqw/enterprise_certification/enterprise_aut', { tabs }, { opener: 'home' })
  // The region reads as blank in the editable form, although the record has one and province1 is
  // still sent.
  expect(page.field('请选择地区').value).toBe('')
  // Answers whichever dialog the tap brings up, so that a later call starts without one in the
  // way.
  const submit = async () => {
    await page.tap('提交')
    if (phone.dialogs.has('再次提交')) await phone.dialogs.tap('再次提交')
    if (phone.dialogs.has('知道了')) await phone.dialogs.tap('知道了')
    await phone.pass(3500)
  }
  await submit()
  await page.type('请填写企业邮箱', 'a@b')
  // The pictures are added in the reverse of the order expected in the request, with a submit
  // before each. Every such submit lacks at least one picture, which makes the five equal toasts.
  for (const slot of ['联系人身份证反面', '联系人身份证正面', '法人身份证反面', '法人身份证正面', '执照']) {
    await submit()
    // The content of each picture is its slot's name, so the files can be told apart after
    // sending.
    phone.device.pictures = [new Blob([slot], { type: 'image/jpeg' })]
    await page.tap(`上传${slot}`)
  }
  for (let sent = 0; sent < 4; sent++) await submit()
  const answers = ['营业执照不清晰', '提交成功']
  // The first toast is due to the empty email. The server error and the broken reply leave no
  // toast.
  expect(phone.toasts).toEqual(['请填完再上传！', ...Array(5).fill('请选择图片！'), ...answers])

  const { fields } = phone.requests.at(-1)!
  expect(fields).toMatchObject({ ...texts, email: 'a@b', province: 'province1' })
  expect(fields).not.toHaveProperty('public_tk')
  const files = Object.values(fields).filter((value) => value instanceof Blob)
  expect(await Promise.all(files.map((file) => file.text()))).toEqual([
    '执照',
    '法人身份证正面',
    '法人身份证反面',
    '联系人身份证正面',
    '联系人身份证反面',
  ])
  expect([phone.events.at(-1), page.isOpen]).toMatchObject([{ to: 'home', event: 'reload' }, false])
})

test('what was certified is only shown', async () => {
  const phone = testPhone()
  const tabs = { ...texts, is_verify: 1, is_edit: 0, licence_img: 'upload/1.jpg' }
  const page = await phone.visit('html/vbqw/enterprise_certification/enterprise_aut', { tabs })
  // With `is_edit` 0 the region is shown, its three parts joined by hyphens.
  expect(page.field('请选择地区').value).toBe('province1-city1-district1')
  expect([page.has('营业执照'), page.has('提交'), page.has('上传执照')]).toEqual([true, false, false])
})

test('the catalogue leads to what there is, each under its own id', async () => {
  const phone = testPhone({ replies: { 'BaseBusinessInfo/index': { data: {} }, 'BaseMyCompany/index': { data: {} } } })
  const page = await phone.visit('html/vbqw/legalPerson/index')
  for (const name of ['企业介绍', '工商信息', '隐名股东']) {
    await page.tap(name)
    await phone.pass(1000)
  }
  // The first two ids are set in `PAGES`; the third entry has none there. The slice drops the
  // catalogue itself.
  expect(phone.open.slice(1)).toEqual(['companyInfo.html', 'businessInfo.html', 'shareholders/memberHide.html'])
  // 专利 has no page to go to, so the tap shows the catalogue's `soon` text.
  await page.tap('专利')
  expect(phone.toasts).toContain('敬请期待O(∩_∩)O')
})
