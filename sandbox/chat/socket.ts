/** The main chat socket: one phone, one line. */
import type { WebSocket } from 'ws'
import { flatEnough } from '../basics/nesting'
import { Refusal } from '../basics/refusal'
import { memberOf } from '../server/sessions'
import type { Acts } from './acts'
import { groupActs } from './groups'
import { messageActs } from './messages'
import { countContacts, peopleActs } from './people'
import { linesOf, say } from './post'

const acts: Acts = {
  connect({ member, line }) {
    // A member can have several lines at once, so closing takes out this one only.
    linesOf(member).add(line)
    line.on('close', () => linesOf(member).delete(line))
    return { data: countContacts(member) }
  },
  close: ({ line }) => line.close(),
  ...messageActs,
  ...peopleActs,
  ...groupActs,
}

function answer(line: WebSocket, text: string) {
  // A frame is JSON in base64. The token only serves to find the member, and uuid is dropped;
  // neither is among the fields that an act gets.
  const { act, tk, uuid: _uuid, ...fields } = JSON.parse(Buffer.from(text, 'base64').toString())
  const common = { act, app_msg_id: fields.app_msg_id }
  try {
    // hasOwn keeps inherited names such as toString from passing as acts.
    if (!Object.hasOwn(acts, act)) throw new Refusal(404, `沙盒没有这个操作：${act}`, {})
    const reply = acts[act]({ member: memberOf(tk), line, fields: flatEnough(fields) })
    // The reply is spread last, so an act may set its own err_code or msg.
    say(line, { ...common, err_code: 0, msg: '', ...reply })
  } catch (error) {
    // A refusal is an ordinary answer with its own code; all else is logged and told as 500.
    if (!(error instanceof Refusal)) console.error(`${act} failed:`, error)
    const { err_code, message } = error instanceof Refusal ? error : { err_code: 500, message: `沙盒出错：${error}` }
    // Code 1 speaks of requests for a rating only.
    const code = act === 'send_msg' && err_code === 1 ? 2 : err_code
    say(line, { ...common, err_code: code, msg: message })
  }
}

export const sockets = {
  new_ws: (line: WebSocket) => line.on('message', (text) => answer(line, `${text}`)),
}
