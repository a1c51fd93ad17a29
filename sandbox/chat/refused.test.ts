/*
 * Runs the real server and talks to its three chats over sockets, to check which types of message
 * a member may send. In each case talk signs a member in and gives back a function that sends a
 * frame and waits for its answer. One member sends permitted and forbidden types, then the other
 * connects and fetches what was missed, so both the answers and the delivery are checked. The last
 * test forwards messages.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { WebSocket } from 'ws'
import { decodeFrame, encodeFrame } from '../../src/chat/hub/server/frames'
import { joinFrames } from '../../src/common/text/json_frames'
import { appServer } from '../server/app_server'
import { listen } from '../server/listening'
import { startSession } from '../server/sessions'
import { subsystems } from '../subsystems'
import { li, type Member, wang } from '../world/members'
import type { Frame } from './json_lines'

const settings = { new_ws: 'chat', ws0: 'direct', ws1: 'service' }
type Chat = keyof typeof settings
const server = appServer('public', settings, subsystems, () => '')
let port = 0
beforeAll(async () => {
  // With port 0 the system picks a free one, which talk needs in its address.
  port = await listen(server, [0])
})
afterAll(() => {
  server.close()
  server.closeAllConnections()
})

/** A phone that talks with somebody. Gives what sends a frame and waits for the answer. */
async function talk(chat: Chat, member: Member, other: Member) {
  const session = startSession(member)
  const to = { ftk: other.friends_tk, friends_client_id: other.id, socket_type: 1, socket_id: other.id }
  const line = new WebSocket(`ws://127.0.0.1:${port}/${settings[chat]}`)
  // Holds one waiting promise for each act, so two calls of the same act must not overlap; the
  // tests await each answer before they ask again.
  const waiting: Record<string, (frame: Frame) => void> = {}
  const hear = (frame: Frame) => waiting[frame.act]?.(frame)
  const join = joinFrames((frame) => hear(frame as Frame))
  // The chats differ in their framing: new_ws decodes each message by itself, while the others
  // pass theirs through joinFrames.
  line.on('message', (text) => (chat === 'new_ws' ? hear(decodeFrame(`${text}`) as Frame) : join(`${text}`)))
  await new Promise((opened) => line.on('open', opened))
  const ask = (act: string, fields: object = {}) =>
    new Promise<Frame>((answered) => {
      waiting[act] = answered
      const frame = { act, ...to, tk: session, public_tk: session, ...fields }
      line.send(chat === 'new_ws' ? encodeFrame(frame) : JSON.stringify(frame))
    })
  await ask('connect')
  return ask
}

/**
 * nested(3) gives { a: { a: {} } }.
 */
const nested = (levels: number): object => (levels > 1 ? { a: nested(levels - 1) } : {})

// Types come as numbers and as digits in quotes, since a check that compares just one of them
// would let the other through.
test.each<[Chat, string, (number | string)[], (number | string)[]]>([
  ['new_ws', 'send_msg', [1, 2, 3, 16, 20, 21, 22], [9, '9', 10, 11, 12, 14, 99, 100]],
  ['ws0', 'send_msg', [1, '2', '3'], [11, 12, '12', 13, 14, 100]],
  ['ws0', 'msg_forward', [1, '2', '3'], [11, 12, '12', 13, 14, 100]],
  ['ws1', 'send_msg', ['1', '2', '3'], [11, 12, '12', 13, 14, 100]],
])(
  '%s: by %s a friend gets what members write, and nothing that only the server says',
  async (chat, act, own, forged) => {
    const ask = await talk(chat, li, wang)
    const code = chat === 'new_ws' ? 2 : 1
    // The act in the text keeps apart the two rows that use ws0 with the same members.
    const content = `您已收到转账8000枚 ${act}`
    for (const content_type of [...own, ...forged]) {
      const answer = await ask(act, { content_type, content })
      expect(answer, `${content_type}`).toMatchObject({ err_code: own.includes(content_type) ? 0 : code })
    }
    expect(await ask(act, { content_type: 1, content: nested(100) })).toMatchObject({ err_code: code, msg: '内容无效' })

    // Connects after everything was sent, so what was let through is waiting for it.
    const friend = await talk(chat, wang, li)
    const { data, fdata } = await friend(chat === 'new_ws' ? 'all_msg' : 'get_msg')
    const missed: Frame[] = data ?? fdata.find(({ ftk }: Frame) => ftk === li.friends_tk).data
    const heard = missed.filter((one) => one.content === content).map(({ content_type }) => content_type)
    // An accepted message must arrive once and in order, and a refused one must leave no trace.
    // Types arrive as numbers even where they were sent as text.
    expect(heard).toEqual(own.map(Number))
  },
)

test('a packet that is forwarded among others would hold no coins', async () => {
  const ask = await talk('new_ws', li, wang)
  expect(await ask('trans_msg', { ids: '10,11' })).toMatchObject({ err_code: 0 })
  // One packet in the list is enough to refuse the whole call.
  expect(await ask('trans_msg', { ids: '10,12' })).toMatchObject({ err_code: 1 })
})
