/*
 * Cuts off the server's answers while a text is on its way, ends the app, and expects the text
 * back in its field after a restart. The flag `isSilent` joins the two halves: the test flips it,
 * and the routed sockets read it at each message, so lines that are already open fall silent too.
 */
import type { Page } from '@playwright/test'
import { button, expect, front, open, tapUntil, test } from '../phone'
import { talk } from './talking'

/** Each chat knows him by fields of its own. */
const LI = { friends_client_id: 1002, ftk: 'F1002', mark_name: '李强', true_name: '李强', avatar_img: '' }

/** As the system ends an app: without a last moment. */
async function kill(phone: Page) {
  const devtools = await phone.context().newCDPSession(phone)
  // Waits for the event before causing it. The command itself may never get a proper answer,
  // because the page that should give it is gone, so its failure is ignored.
  const killed = phone.waitForEvent('crash')
  devtools.send('Page.crash').catch(() => {})
  await killed
}
/**
 * Unlike a crash, this lets the page run its handlers for leaving.
 */
const leave = (phone: Page) => phone.goto('about:blank')

/** The server hears everything, and nobody hears the server. */
let isSilent = false
test.beforeEach(({ context }) =>
  context.routeWebSocket(/./, (line) => {
    const server = line.connectToServer()
    // Only this direction is held back; frames from the phone still reach the server by
    // themselves.
    server.onMessage((message) => isSilent || line.send(message))
  }),
)

test('a text without an answer is back in its field however the app ends, and the member reads why', async ({
  member,
  restart,
}) => {
  let phone = member
  for (const [path, extras, end] of [
    ['html/common/chat/new_chat', { d: LI }, kill],
    ['html/common/chat/chat', { data: LI }, leave],
    ['html/common/service_system/service_chat/chat', { tab: JSON.stringify(LI) }, kill],
  ] as const) {
    await open(phone, path, extras)
    const field = front(phone).getByLabel('消息')
    await field.fill('在吗')
    // The first text must get through, so that the silence begins on a working connection.
    await tapUntil(button(phone, '发送'), talk(phone).getByText('在吗', { exact: true }))
    isSilent = true
    await field.fill('明天见')
    await button(phone, '发送').tap()
    await expect(talk(phone)).toContainText('正在发送…')
    await end(phone)
    // Lifted before the restart, or the new start would wait for a server that it can't hear.
    isSilent = false
    await phone.close()
    phone = await restart()
    await expect(phone.getByRole('tab', { name: '我的' })).toBeVisible()
    await open(phone, path, extras)
    await expect(phone.getByRole('status').filter({ hasText: '不确定消息是否已发出' })).toBeVisible()
    await expect(front(phone).getByLabel('消息')).toHaveValue('明天见')
  }
})
