import type { Page, WebSocketRoute } from '@playwright/test'
import { back, button, expect, front, open, tapUntil, test } from '../phone'
import { say, talk } from './talking'

/** Each chat knows him by fields of its own. */
const LI = { friends_client_id: 1002, ftk: 'F1002', mark_name: '李强', true_name: '李强', avatar_img: '' }

/** What a phone sends, to be read: the main chat encodes it. */
const readable = (frame: string | Buffer) => `${frame}${Buffer.from(`${frame}`, 'base64')}`

/** A keyboard that makes words out of letters, as with pinyin: these stand in the field until a word is chosen. */
async function pinyin(phone: Page) {
  const devtools = await phone.context().newCDPSession(phone)
  return {
    compose: (text: string) =>
      devtools.send('Input.imeSetComposition', { text, selectionStart: text.length, selectionEnd: text.length }),
    choose: (text: string) => devtools.send('Input.insertText', { text }),
  }
}

test('a text that comes back waits for the word that is being composed, and a tap on 发送 ends the word', async ({
  member,
  restart,
}) => {
  let lines: WebSocketRoute[] = []
  let isSilent = false
  let sent = ''
  await member.context().routeWebSocket(/./, (line) => {
    lines.push(line)
    const server = line.connectToServer()
    server.onMessage((message) => isSilent || line.send(message))
    line.onMessage((frame) => {
      sent += readable(frame)
      server.send(frame)
    })
  })
  const phone = await restart()
  await expect(phone.getByRole('tab', { name: '我的' })).toBeVisible()
  const { compose, choose } = await pinyin(phone)
  const field = front(phone).getByLabel('消息')
  const said = (text: string) => talk(phone).getByText(text, { exact: true })

  for (const [path, extras] of [
    ['html/common/chat/new_chat', { d: LI }],
    ['html/common/chat/chat', { data: LI }],
    ['html/common/service_system/service_chat/chat', { tab: JSON.stringify(LI) }],
  ] as const) {
    await open(phone, path, extras)
    await say(phone, '在吗')
    isSilent = true
    sent = ''
    await field.fill('明天见')
    await button(phone, '发送').tap()
    await expect(field).toHaveValue('')
    // It goes out once it is on the disk.
    await expect.poll(() => sent).toContain('明天见')
    await compose('n')
    for (const line of lines) await line.close()
    await expect(phone.getByRole('status').filter({ hasText: '不确定消息是否已发出' })).toBeVisible()
    await compose('ni')
    await expect(field).toHaveValue('ni')
    await choose('你')
    await expect(field).toHaveValue('明天见\n你')

    // Not every chat connects again by itself.
    lines = []
    isSilent = false
    await back(phone)
    await open(phone, path, extras)
    await tapUntil(button(phone, '发送'), said('明天见 你'))
    await field.focus()
    await compose('hao')
    await back(phone) // the key only concerns the word
    await button(phone, '发送').tap()
    await expect(said('hao')).toBeVisible()
    await expect(field).toHaveValue('')
    await compose('h')
    await choose('好')
    await button(phone, '发送').tap()
    await expect(said('好')).toBeVisible()
    await expect(said('hao')).toHaveCount(1)
    await back(phone)
  }
})
