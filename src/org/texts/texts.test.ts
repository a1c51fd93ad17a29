/*
 * Checks the privileges, from the list to the full text, and the explanations of each role. The
 * samples carry HTML with pictures, whose addresses and attributes must come out adjusted.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const org = 'html/common/customer_service/'
/**
 * Three kinds of address: from the root, complete, and relative with a handler. The first and
 * third end up on the file server, the second stays, and `onerror` is gone.
 */
const picture = '<img src="/upload/a.png"><img src="http://else.test/b.png"><img src=x onerror="alert(1)">'
const privilege = { title: '专属培训', logo_img: 'a.png', intro: `<b>名额优先</b>${picture}`, content: picture }

test('a privilege leads to its text, whose pictures lie on the file server', async () => {
  const phone = testPhone({ replies: { 'MyPrivilege/index': { data: [privilege] } } })
  const list = await phone.visit(`${org}my_privilege`)
  expect(list.text).toBe('我的特权专享特权专属培训名额优先')
  await list.tap('专属培训名额优先')
  const details = phone.screen('html-common-customer_service-privilege_detail')
  expect(details.text).toBe('专属培训')
  for (const { element } of [list, details]) {
    const addresses = [...element.querySelectorAll<HTMLImageElement>('.intro img, .prose img')].map(({ src }) => src)
    expect(addresses).toEqual(['http://pictures.test/upload/a.png', 'http://else.test/b.png', 'http://pictures.test/x'])
    expect(element.querySelector('[onerror]')).toBe(null)
  }
})

// The three outcomes read differently: a refusal says there are none, a lost call offers a retry,
// and an empty answer leaves the heading alone.
test.each([
  ['refused', { err_code: 1, msg: '没有权限' }, '我的特权专享特权暂无特权'],
  ['lost', 'lost', '我的特权专享特权没有收到数据点击重试'],
  ['empty', { data: null }, '我的特权专享特权'],
])('privileges that are %s', async (_what, reply, text) => {
  const page = await testPhone({ replies: { 'MyPrivilege/index': reply } }).visit(`${org}my_privilege`)
  expect(page.text).toBe(text)
})

// The number before the last heading proves how many texts a role has, such as 15 for role 4. Role
// '2' comes as text and must find its entry too.
test.each([
  [6, '系统我的身份说明1、委员数量', '8、报告服务费'],
  [5, '系统我的身份说明1、上级客服为您服务的常务委员', '8、报告服务费'],
  [3, '系统我的身份说明1、上级客服为您服务的客服部发起人', '8、收益权'],
  ['2', '系统我的身份说明1、上级客服为您服务的合伙人', '7、收益权'],
  [4, '我的客服部相关说明1、上级客服', '15、奖励津贴'],
])('the explanation for role %s', async (level, first, last) => {
  const page = await testPhone().visit(`${org}sj_explain`, { level })
  expect(page.text).toContain(`说明${first}`)
  expect([...page.element.querySelectorAll('h2')].at(-1)?.textContent).toBe(last)
})

test('an investor reads no more than the heading', async () => {
  expect((await testPhone().visit(`${org}sj_explain`, { level: 1 })).text).toBe('说明系统我的身份说明')
})
