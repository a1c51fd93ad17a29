/*
 * Plays the server's side of the line for friend requests. The tests follow an accepted request
 * through an answer that comes, an answer that is lost and a page that is left too early. A friend
 * may enter the phone's list in two ways: by the answer itself, or by a later list in which the
 * request no longer waits.
 */
import { expect, test } from 'vitest'
import { start } from '../testing'

test('one request is answered at a time; a new friend stands in the list', async () => {
  const { phone, page, socket, connect, say, heard, stored, reloads } = await start('html/common/chat/new_friends')
  const asked = (client_id: number, nick_name: string) => ({ client_id, nick_name, avatar_img: '', leave_msg: '你好' })
  await say({ act: 'new_friends_list', audit_friends: [asked(8, '阿博'), asked(9, '玉兰')], audit_groups: [] })
  // Each waiting request has its own 同意 button, so the button is chosen by its place.
  const tapAgree = async (place: number) => {
    const buttons = [...page.element.querySelectorAll<HTMLElement>('button')].filter(
      (one) => one.textContent?.trim() === '同意',
    )
    buttons[place].click()
    await phone.pass()
  }
  await tapAgree(0)
  await phone.dialogs.tap('确定')
  expect(heard().at(-1)).toMatchObject({ act: 'agree_friends', friends_client_id: 8, is_verify: 1 })
  await tapAgree(1)
  // The first request is still unanswered, so the second tap does nothing.
  expect(phone.dialogs.has('确定')).toBe(false)
  await say({ act: 'agree_friends', msg: '添加成功', nick_name: '阿博', create_time: '2026-12-31 10:00:00' })
  // After a good answer the page starts its line anew and asks for the list again, which is the
  // last thing heard here.
  await connect()
  expect([phone.toasts, heard().at(-1)?.act]).toEqual([['添加成功'], 'new_friends_list'])
  expect(stored('msg_firend_list1')).toMatchObject([{ friends_client_id: 8, mark_name: '阿博', content_type: 0 }])
  expect([page.text.includes('最近添加阿博'), reloads()]).toEqual([true, 0])

  // This answer is lost; the next list says that the server had the question.
  await tapAgree(1)
  await phone.dialogs.tap('确定')
  socket().close()
  await phone.pass(1000)
  await connect()
  // A lost answer proves nothing yet: 玉兰 becomes a friend only when the next list comes without
  // her.
  expect(page.text).not.toContain('最近添加玉兰')
  await say({ act: 'new_friends_list', audit_friends: [asked(10, '小周')], audit_groups: [] })
  expect(page.text).toContain('最近添加玉兰')

  // Who leaves meanwhile reads the answer all the same.
  await tapAgree(0)
  await phone.dialogs.tap('确定')
  // The line outlives the page while an answer is owed, so the message still appears after
  // leaving.
  phone.phone.back()
  await phone.pass(1000)
  await say({ act: 'agree_friends', msg: '小周已是好友', nick_name: '小周', create_time: '2026-12-31 10:00:00' })
  expect([page.isOpen, phone.toasts.at(-1)]).toEqual([false, '小周已是好友'])
})

// In the first case nobody waits any more, so the friend is added and stands in the conversations.
// In the second, client 7 still waits, so the kept request is dropped and the list stays empty.
test.each([
  ['the server had the answer', [], '李强10:00'],
  ['the server never got it', [{ client_id: 7, nick_name: '李强' }], '暂无聊天记录'],
])('who accepts a friend as the line breaks, and leaves at once: %s', async (_what, audit_friends, shown) => {
  const { phone, page, socket, connect, say } = await start('html/common/message')
  await page.tap('新朋友')
  await connect()
  await say({ act: 'new_friends_list', audit_friends: [{ client_id: 7, nick_name: '李强' }] })
  await phone.screen('html-common-chat-new_friends').tap('同意')
  await phone.dialogs.tap('确定')
  socket().close()
  // The page is left after the break, so only the request kept on the phone remembers the
  // acceptance.
  phone.phone.back()
  await phone.pass(50)
  await connect()
  await say({ act: 'all_msg', count_friends: [] }, { act: 'new_friends_list', audit_friends })
  expect(page.text).toContain(shown)
})
