/*
 * Lets 王芳 serve 李强 in a service room: texts, a picture, a clip, a gift of coins and a rating pass
 * between two phones. Each phone opens the room with the other's contact, and at the end one
 * leaves and must find what was said meanwhile.
 */
import type { Page } from '@playwright/test'
import { back, button, expect, front, open, pay, test } from '../phone'
import { humming, listen, say, sendPicture, speak, talk } from './talking'

test.use({ launchOptions: humming })

const ROOM = 'html/common/service_system/service_chat/chat'
const LI = { friends_client_id: 1002, true_name: '李强', avatar_img: '', is_client: 1 }
/**
 * The two contacts differ in `is_client`: 李强 is the one being served, 王芳 the one who serves.
 */
const WANG = { friends_client_id: 1001, true_name: '王芳', avatar_img: '', is_client: 0 }

/** Only the server's pages lead to a room. */
const openRoom = (phone: Page, contact: object) => open(phone, ROOM, { tab: JSON.stringify(contact) }, 'room')

test('a member and who serves them talk, and lose nothing while one is away', async ({ member: wang, li }) => {
  await openRoom(wang, LI)
  await openRoom(li, WANG)

  await say(wang, '您好，有什么可以帮您？')
  await say(li, '想请教一下理财计划')
  await expect(talk(wang)).toContainText('理财计划')
  await sendPicture(wang)
  await expect(talk(li).getByRole('button', { name: '图片' })).toBeVisible()
  // Set up before 李强 speaks, since the request may go out as soon as the clip arrives.
  const clip = wang.waitForRequest(/\.amr$/)
  await speak(li)
  await listen(wang)
  expect(await (await wang.request.get((await clip).url())).text()).toMatch(/^#!AMR\n/)

  await button(wang, '更多').tap()
  await button(wang, '红包').tap()
  await front(wang).getByLabel('沐辰币', { exact: true }).fill('8')
  await button(wang, '发送沐辰币').tap()
  await pay(wang, '123456')
  await button(li, '恭喜发财 沐辰币').tap()
  await button(li, '立即领取').tap()
  // The notices use 芳芳 and 大强, not the `true_name` that was handed to the room.
  await expect(talk(li)).toContainText('您领取了芳芳的红包')
  await expect(talk(wang)).toContainText('大强领取了您的红包')

  await button(wang, '更多').tap()
  await button(wang, '发送评分').tap()
  await button(li, '提交').tap()
  await expect(button(li, '提交')).toBeHidden()

  await back(li)
  for (const text of ['稍后把资料发给您', '请留意查收']) await say(wang, text)
  await openRoom(li, WANG)
  // The two texts follow each other without a gap, so this checks their order too.
  await expect(talk(li)).toContainText('稍后把资料发给您请留意查收')
})
