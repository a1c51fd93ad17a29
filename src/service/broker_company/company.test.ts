/*
 * Checks the home page of the brokers' company, the handing in of its papers, and its business
 * record, on a test phone with prepared replies. Pages that report to another one need that page
 * to exist, so `blankPage` puts an empty one in its place first. What was reported is then found
 * in `phone.events`, beside the toasts and requests.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const agent = 'html/common/service_system/agent/'
const idOf = (name: string) => `html-common-service_system-agent-${name}`

// The state comes as a number or as text, and both have to be understood. In state 2 the accounts
// lead to the certification instead of the money.
test.each([
  [1, '工商名称衡远有限公司详细地址浙江省杭州市', 'agent_money-capital_account'],
  ['3', '工商名称企业认证信息审核中', 'agent_money-capital_account'],
  [2, '工商名称暂无工商信息,点击去认证', 'enterprise_certification'],
])('a company in the state %j reads %s, and its accounts lead to %s', async (is_verify, words, target) => {
  const served = Array.from({ length: 5 }, (_, n) => ({ id: n, company_name: `企业${n + 1}` }))
  const data = {
    company_name: '衡远',
    gs_company_name: '衡远有限公司',
    province: '浙江省',
    city: '杭州市',
    is_verify,
    enterprise_count: 5,
    enterprise_data: served,
  }
  const phone = testPhone({ replies: { 'AgentCompany/index': { data }, 'CompanyFunds/index': { data: {} } } })
  const page = await phone.visit(`${agent}agent_company`)
  expect(page.text).toContain(words)
  // Five companies are served, and the home page shows the first four.
  expect([page.has('企业4'), page.has('企业5')]).toEqual([true, false])
  await page.tap('资金账户')
  expect(phone.open.at(-1)).toBe(idOf(target))
})

test('a company that nobody may see closes again, and tells who opened it', async () => {
  const phone = testPhone({ replies: { 'AgentCompany/index': { err_code: 1, msg: '您还没有加入经纪公司' } } })
  await phone.blankPage('hub')
  const page = await phone.visit(`${agent}agent_company`, {}, { opener: 'hub' })
  await phone.pass(1000)
  expect([phone.toasts, phone.events[0]?.to, page.isOpen]).toEqual([['您还没有加入经纪公司'], 'hub', false])
})

test('papers are handed in once they are complete, one upload at a time', async () => {
  // The first upload fails with status 500, the second succeeds. `shift` uses the outcomes up, so
  // a needless extra upload would take the success away from the later attempt.
  const outcomes = [500, { msg: '提交成功' }]
  const phone = testPhone({ replies: { 'VbhyAgentCompanyBusinessInfoVerify/add': () => outcomes.shift()! } })
  await phone.blankPage(idOf('agent_company'))
  const page = await phone.visit(`${agent}enterprise_certification`)
  // Saving before each field is filled brings one complaint at a time: four for texts here and
  // three for pictures below, seven in all before anything is sent.
  for (const name of ['公司名称', '统一信用代码', '公司电话', '法人电话']) {
    await page.tap('保存')
    await phone.pass(3500)
    await page.type(`请输入${name}`, '1')
  }
  for (const slot of ['上传营业执照', '点击上传身份证正面照', '点击上传身份证反面照']) {
    await page.tap('保存')
    await phone.pass(3500)
    phone.device.pictures = [new Blob(['picture'], { type: 'image/png' })]
    await page.tap(slot)
    await phone.dialogs.tap('从相册中选择')
  }
  // Two taps at once may start one upload only. It fails, and saving again makes the second
  // request, hence the count of 2 below.
  await Promise.all([page.tap('保存'), page.tap('保存')])
  await phone.insist(page, '保存')
  const missing = ['公司名称', '信用代码', '公司电话', '法人电话'].map((name) => `${name}不能为空`)
  const noPicture = Array(3).fill('上传图片不能为空')
  expect(phone.toasts).toEqual([...missing, ...noPicture, '提交成功'])
  // The pictures are found by their field names: the folder, six characters that differ, and an
  // ending of .jpg although the picture was a PNG.
  const files = Object.keys(phone.requests.at(-1)?.fields ?? {}).filter((name) =>
    /^_doc\/agent\/imgs\w{6}\.jpg$/.test(name),
  )
  expect([files.length, phone.requests.length, page.isOpen]).toEqual([3, 2, false])
  expect(phone.events.at(-1)).toMatchObject({ to: idOf('agent_company'), event: 'reload' })
})

// Without changes the table still has one row, with a dash word in each of its five columns. With
// one, the time is dropped from the date and the long text is cut after three characters.
test.each([
  ['', '序号变更日期变更事项变更前变更后暂无暂无暂无暂无暂无'],
  [
    [{ ChangeDate: '2020-03-18 00:00:00', ProjectName: '住所变更', BeforeContent: '上城区的旧址' }],
    '12020-03-18住所变更上城区...',
  ],
])('changes of %j read %s', async (change_records, words) => {
  const reply = { data: { name: '衡远', belong_org: '市场监督管理局', partners: [{}], change_records } }
  const phone = testPhone({ replies: { 'BusinessInfoVerify/index': reply } })
  const page = await phone.visit(`${agent}businessInfo`)
  expect(page.text).toContain(words)
  expect(page.text).toContain('登记机关市场监督管理局法定代表人')
  if (!change_records) return
  expect(page.has('上城区的旧址')).toBe(false)
  // The cut text is itself the control that shows the whole.
  await page.tap('上城区...')
  expect(page.has('上城区的旧址')).toBe(true)
})
