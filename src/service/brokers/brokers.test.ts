/*
 * Walks through the brokers' pages on a test phone: the menu, the application to a manager, and
 * the member's own roles. Pages opened by a tap are found again by their id, which is the address
 * with dashes for slashes. One sample manager serves both as someone to apply to and as someone
 * served.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const agent = 'html/common/service_system/agent/'
const idOf = (name: string) => `html-common-service_system-agent-${name}`
const manager = {
  hy_client_id: 71,
  client_id: 1070,
  true_name: '朱磊',
  mobile: '13800000070',
  agent_level: 0,
  score: 4.3,
}

test('of two entries of one name in the menu, the second leads on', async () => {
  const phone = testPhone({ replies: { 'ClientFeedback/index': { data: [] } } })
  const page = await phone.visit(`${agent}index`)
  // Chooses by place, counted from 0, because a tap by words couldn't tell two entries of one name
  // apart. The menu is opened anew each time.
  const choose = async (place: number) => {
    await page.tap('更多')
    page.element.querySelectorAll<HTMLElement>('[role=menuitem]')[place].click()
    await phone.pass(500)
  }
  await choose(1)
  // The first of the two opens nothing and leaves the home page as the one open page.
  expect([phone.toasts, phone.open]).toEqual([['敬请期待'], [idOf('index')]])
  await choose(5)
  expect(phone.phone.pages.find(idOf('problem'))?.extras).toEqual({ type: 2, is_my: 1 })
})

test('an application goes to a named or a recommended manager, after the member has checked it', async () => {
  // The first application is refused and the second accepted, so the page has to outlast the
  // refusal for the rest of the test.
  const outcomes = [{ err_code: 1, msg: '没有找到该经理' }, { msg: '申请成功' }]
  const phone = testPhone({ replies: { 'Agent/index': { data: [manager] }, applyAgent: () => outcomes.shift()! } })
  const page = await phone.visit(`${agent}broker_applyFor`)
  await page.type('请填写姓名', '朱磊')
  await page.tap('提交实习经纪人申请')
  // With the phone number still missing, a dialog comes instead of a request.
  expect(phone.dialogs.text).toContain('请完善信息')
  await phone.dialogs.tap('知道了')
  await page.type('请填写电话', '1')
  await page.tap('提交实习经纪人申请')
  await phone.dialogs.tap('确定')
  // A manager named by hand goes as type 1 with name and phone, a recommended one below as type 0
  // with an id.
  expect(phone.requests.at(-1)?.fields).toMatchObject({ type: '1', true_name: '朱磊', mobile: '1' })
  await phone.dialogs.tap('知道了')

  await page.tap('朱磊')
  const details = phone.screen(idOf('enterprise_serve-customer_information'))
  expect(details.text).toContain('级别初级电话138****0070')
  // The width of the filled stars follows the score at 27 px a point: 4.3 × 27 = 116.1.
  expect(details.element.querySelector<HTMLElement>('.filled')?.style.width).toBe('116.1px')
  await details.tap('提交实习经纪人申请')
  await phone.dialogs.tap('确定')
  expect(phone.requests.at(-1)?.fields).toMatchObject({ type: '0', hy_client_id: '71' })
  await phone.dialogs.tap('知道了')
  // Success closes the manager's details and the application beneath them.
  expect(phone.open).toEqual([])
})

test('the own roles show what there is, and lead to the people served only when there are some', async () => {
  // The counts come as text or as numbers. The text '0' is truthy in JavaScript, so it has to be
  // read as a number to count as nobody.
  const data = {
    my_info: { true_name: '王芳' },
    agent_level: 0,
    agent_card: { pay_status: '1', pay_time: '2026-01-01', is_past: 0 },
    hy_client_id: 19,
    leader_card: { jjr_count: '0', jl_count: 2 },
  }
  const phone = testPhone({ replies: { myAgentPastInfo: { data }, agentOrPartnerInfo: { data: [manager] } } })
  const page = await phone.visit(`${agent}user_info`)
  // Level 0 reads 实习 here, but 初级 for the manager in the test above. The missing number of
  // companies shows as a dash.
  expect(page.text).toContain('级别实习交费状态已缴费交费时间2026-01-01考试状态尚未通过服务企业数—家领筹人身份')
  expect(page.has('经理身份')).toBe(false)
  await page.tap('服务经纪人人数0人')
  // With nobody served, the tap brings a toast and opens no list.
  expect(phone.toasts).toEqual(['没有服务的人'])
  await page.tap('服务经理人数2人')
  expect(phone.requests.at(-1)?.fields).toMatchObject({ type: '3', hy_client_id: '19' })
  expect(phone.screen(idOf('service_broker')).text).toContain('服务人数: 1人朱磊138****0070')
})
