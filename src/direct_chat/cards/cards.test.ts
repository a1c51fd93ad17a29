/*
 * Visits the contact cards and the broker's contact page on a test phone. The first test reads the
 * roles and tries to write to a contact without a chat key; the second follows a rating request
 * that nobody answers.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'
import { signedIn } from '../testing'

/**
 * is_pay picks the state by place: 2 reads 认证合格, 1 reads 认证中. level picks the name, so level 1 is
 * the second broker name, 初级经纪人.
 */
const identify = {
  id1: { id: 1, level: 1, is_pay: 2, ctime: '2024-05-20' },
  id2: { id: 1, level: 1, is_pay: 1, ctime: '2024-06-20' },
  id3: { id: 0 },
}
test.each([
  ['customer_details', 1, '身份:合格投资人身份状态:认证合格加入时间:2024-05-20身份:初级理财师身份状态:认证中'],
  ['customer_details_jjr', 1, '身份:初级经纪人身份状态:认证合格加入时间:2024-05-20身份:经理加入时间:2024-06-20'],
  ['customer_details_tpm', 1, '身份:合格投资人'],
  ['customer_details', 0, ''],
])('the card %s with roles %i reads %s', async (name, is_send_score, text) => {
  const phone = testPhone({ store: signedIn, replies: { 'Index/customerScore': { identify } } })
  const datas = { ftk: '', true_name: '李强', nick_name: '大强', mobile: '13811110000', platform_id: 1 }
  const page = await phone.visit(`html/common/chat/${name}`, { datas, is_send_score })
  const [roles = ''] = /身份:.*/.exec(page.text) ?? []
  // An empty expectation compares the whole text, so no role may show at all; otherwise only the
  // beginning has to match.
  expect(roles.slice(0, text.length || undefined)).toBe(text)
  await page.tap('发送消息')
  // ftk is empty here, and only the tpm card writes to contacts without one.
  const isOpen = name.endsWith('tpm')
  expect(phone.open.includes('html-common-chat-new_chat')).toBe(isOpen)
  expect(phone.toasts).toEqual(isOpen ? [] : ['该用户未进入APP实名认证,暂不能和其聊天'])
})

test('a broker asks a customer for a rating; without an answer the waiting ends', async () => {
  const customer = { ftk: 'F2', true_name: '李强', platform_id: 2, sid: 2 }
  const phone = testPhone({ store: signedIn })
  await phone.blankPage('html-common-new_msg')
  const datas = { platform_id: 2, up_data: [], down_data: { L: [customer] } }
  const page = await phone.visit('html/common/chat/p_friend_jjr', { datas })
  expect(page.has('查看评价')).toBe(false)
  await page.tap('发送评价')
  expect(phone.events).toMatchObject([
    { event: 'send_msg', payload: { d: { content_type: 16, ftk: 'F2', is_self: 1 } } },
  ])
  expect(phone.open.at(-1)).toBe('html-common-chat-p_friend_jjr')
  await phone.pass(20_000)
  expect(phone.toasts).toEqual(['服务器繁忙，请稍后重试'])
})
