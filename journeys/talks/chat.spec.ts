/*
 * Plays two members on two phones, 王芳 and 周宁, who become friends, chat alone and in a group, and
 * catch up after an absence. Two more tests use one phone: one stops and starts the server around
 * a message, the other sends faster than a normal tap would. The counts at the end of a test
 * matter most, since they show both lost and doubled messages.
 */
import type { Page } from '@playwright/test'
import { back, button, expect, finger, front, open, row, tapUntil, test } from '../phone'
import { allSaid, humming, listen, say, sendPicture, speak, talk } from './talking'

test.use({ launchOptions: humming })

const HUB = 'html/common/new_msg'

const yes = (phone: Page) => phone.getByRole('button', { name: '确定' }).tap()

test('two members find each other, chat, and lose nothing while one is away', async ({ member: wang, zhou }) => {
  for (const phone of [wang, zhou]) await open(phone, HUB)
  await expect(front(zhou)).toContainText('元旦期间客服值班安排') // connected

  await button(zhou, '添加').tap()
  await zhou.getByPlaceholder('搜索账号').tap()
  await zhou.getByPlaceholder('请输入手机号/昵称/姓名').fill('13800000001')
  await button(zhou, '搜索').tap()
  await button(zhou, '添加好友').tap()
  // The next button has the same name as the last one. Without this wait the second tap could hit
  // the search result again instead of the request.
  await expect(front(zhou)).toContainText('消息验证')
  await button(zhou, '添加好友').tap()

  // The description is part of the locator, so the tap waits until the tab counts 4 and the
  // request has come in.
  await wang.getByRole('tab', { name: '好友', description: '4' }).tap()
  await row(wang, /^新朋友/).tap()
  await row(wang, /^周宁/).tap()
  await button(wang, '同意添加').tap()
  await yes(wang)
  // The same name is tapped a second time: the first tap opened the request, this one leads on to
  // the chat.
  await row(wang, /^周宁/).tap()
  await row(zhou, /^王芳 我通过了你的好友验证请求/).tap()

  // The tags must arrive as text. Were they rendered as an element, the text of the log would lack
  // them and the check below would fail.
  await say(wang, '你好！\n<b>很高兴</b>认识你')
  await expect(talk(zhou)).toContainText('<b>很高兴</b>认识你')
  await sendPicture(zhou)
  await expect(talk(wang).getByRole('button', { name: '图片' })).toBeVisible()
  await speak(zhou)
  await listen(wang)

  // A group with both.
  await back(wang)
  await button(wang, '添加').tap()
  await button(wang, '创建群聊').tap()
  await wang.getByPlaceholder('请输入群名称').fill('周末读书交流会')
  await button(wang, '选择头像').tap()
  await wang.getByRole('radio', { name: '头像3' }).tap()
  await button(wang, '确定').tap()
  await button(wang, '创建').tap()
  await wang.getByRole('tab', { name: '群组' }).tap()
  await row(wang, '周末读书交流会').tap()
  await button(wang, '详细信息').tap()
  await button(wang, '邀请').tap()
  await wang.getByPlaceholder('搜索好友').fill('周宁')
  await front(wang).getByRole('checkbox', { name: '周宁' }).tap()
  await button(wang, '确定').tap()
  // Shows that the invitation has gone through before the details are left.
  await expect(button(wang, '周宁')).toBeVisible()
  await back(wang)

  await back(zhou)
  await row(zhou, /^周末读书交流会/).tap()
  await say(wang, '欢迎加入')
  await expect(talk(zhou)).toContainText('欢迎加入')
  await say(zhou, '谢谢邀请')
  await expect(talk(wang)).toContainText('谢谢邀请')

  // 周宁 leaves the chat, and comes back to all that was said.
  await back(zhou)
  // The first step left the group, this one leaves the hub, so the five texts are sent while none
  // of its chats is open.
  await back(zhou)
  const texts = Array.from({ length: 5 }, (_, i) => `离开后的第${i + 1}句`)
  for (const text of texts) await say(wang, text)
  await open(zhou, HUB)
  await row(zhou, /^周末读书交流会 离开后的第5句 .* 5 条未读$/).tap()
  const bubbles = talk(zhou).getByText('离开后的第')
  // An array asks for the same number of bubbles in the same order, so a lost, doubled or swapped
  // text fails.
  await expect(bubbles).toHaveText(texts)
})

test('an outage and a new start of the server lose and double nothing', async ({ member: wang, server }) => {
  await open(wang, HUB)
  await row(wang, /^李强/).tap()
  const field = front(wang).getByLabel('消息')
  // The history has to be there before it is noted, or the last check would compare with nothing.
  await expect(talk(wang)).not.toBeEmpty()
  const before = await allSaid(wang)
  await server.stop()
  await field.fill('没有网络时写的')
  await button(wang, '发送').tap()
  await expect(wang.getByRole('status').filter({ hasText: '连接断开，请重试' })).toBeVisible()
  await expect(field).toHaveValue('没有网络时写的')

  await server.start()
  await tapUntil(button(wang, '发送'), talk(wang).getByText('没有网络时写的'))
  await expect(field).toHaveValue('')
  // Two pieces mean that the text stands there once; doubled it would give three, and missing only
  // one.
  expect((await allSaid(wang)).split('没有网络时写的')).toHaveLength(2)
  expect(await allSaid(wang)).toContain(before)
})

test('short messages go out as fast as they are typed', async ({ member: wang }) => {
  await open(wang, HUB)
  await row(wang, /李强/).tap()
  const field = front(wang).getByLabel('消息')
  await field.fill('一')
  const tap = await finger(wang)
  // Measured once, so that no time is lost between the taps; 10 pixels in from the corner lies on
  // the button.
  const { x, y } = (await button(wang, '发送').boundingBox())!
  // Each round sends what stands in the field and types the next: 一 goes out and 二 is typed, then
  // 二 and 三, and the last round only sends 三.
  for (const [i, next] of ['二', '三', ''].entries()) {
    await tap(x + 10, y + 10, i * 400)
    await expect(field).toHaveValue('')
    // Goes to whatever has the focus, so the characters arrive only if sending leaves the focus in
    // the field.
    await wang.keyboard.insertText(next)
  }
  for (const text of ['一', '二', '三']) await expect(talk(wang).getByText(text, { exact: true })).toBeVisible()
})
