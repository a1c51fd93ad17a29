/** Sockets whose messages are plain JSON: the chats that have a line for each page. */
import type { WebSocket } from 'ws'
import { flatEnough } from '../basics/nesting'
import { Refusal } from '../basics/refusal'
import { memberOf } from '../server/sessions'
import type { Member } from '../world/members'

export interface Frame {
  act: string
  err_code?: number | string
  // biome-ignore lint/suspicious/noExplicitAny: each act has its own fields
  [field: string]: any
}

/** Answers each message with what `act` gives, if anything. Whoever sends one has to be signed in. */
export function serveFrames(
  socket: WebSocket,
  say: (frame: Frame) => void,
  act: (frame: Frame, member: Member) => object | undefined,
) {
  socket.on('message', (text) => {
    const { public_tk, ...frame } = JSON.parse(`${text}`) as Frame
    const answer = (reply: object) => say({ act: frame.act, err_code: 0, msg: '', ...reply })
    try {
      const reply = act(flatEnough(frame), memberOf(public_tk))
      if (reply) answer(reply)
    } catch (error) {
      if (!(error instanceof Refusal)) console.error(`${frame.act} failed:`, error)
      const { err_code, message } = error instanceof Refusal ? error : { err_code: 500, message: `沙盒出错：${error}` }
      answer({ err_code, msg: message })
    }
  })
}
