/*
 * Plays the message centre and the details page on a test phone with scripted replies, and checks
 * the events fired and the requests sent. A message counts as read only after its details arrived,
 * so the failed first load matters as much as the retry.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const row = (id: number) => ({ id, msg_title: `消息${id}`, create_time: '2026-12-30' })

test('who counts the unread messages counts anew once the server has marked one as read, not before', async () => {
  // Taken from the front: the first load gets "lost", the retry gets the message.
  const answers = ['lost', { data: { ...row(1), msg_content: '<img src="/a.png"><img src="http://else.test/b.png">' } }]
  const phone = testPhone({
    replies: {
      'PublicMessageInfo/index': ({ message_type }) => ({ data: message_type === '1' ? [row(1)] : [] }),
      unReadCount: { data: 120 },
      'PublicMessageInfo/show': () => answers.shift() ?? {},
    },
  })
  await phone.blankPage('html-common-my')
  const list = await phone.visit('html/common/my_messages/index')
  expect(list.text).toContain('未读消息120')
  await list.tap('未读消息')
  await list.tap('消息1')
  const details = phone.screen('html-common-my_messages-details')
  // The load failed, so nothing was fired: a reload now would count the message as unread still.
  expect(phone.events).toEqual([])
  await details.tap('点击重试')
  expect(phone.events.map(({ to, event }) => `${to} ${event}`)).toEqual([
    'html-common-my_messages-index reload',
    'html-common-my reload',
  ])
  // The address from the root gets the picture server in front, the whole one stays as written.
  expect([...details.element.querySelectorAll('img')].map(({ src }) => src)).toEqual([
    'http://pictures.test/a.png',
    'http://else.test/b.png',
  ])
})

test('a list without messages is asked for again, one with messages is kept', async () => {
  const phone = testPhone({
    replies: {
      'PublicMessageInfo/index': ({ message_type }) => ({ data: message_type === '1' ? [row(1)] : [] }),
      unReadCount: { data: 0 },
    },
  })
  const page = await phone.visit('html/common/my_messages/index')
  // Opening the page asks for "0", the first tap for "1". "0" came back empty and is asked again,
  // while "1" holds a row and is not.
  for (const tab of ['未读消息', '已读消息', '未读消息']) await page.tap(tab)
  const asked = phone.requests.filter(({ to }) => to.endsWith('index')).map(({ fields }) => fields.message_type)
  expect(asked).toEqual(['0', '1', '0'])
})
