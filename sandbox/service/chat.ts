/**
 * The service chat: one line for each conversation, between a member and somebody who serves them. What is said to one who is
 * away waits until they come back.
 */
import type { WebSocket } from 'ws'
import { newId } from '../basics/draws'
import { refuse } from '../basics/refusal'
import { daysAgo } from '../basics/times'
import { give, take } from '../chat/coins'
import { type Frame, serveFrames } from '../chat/json_lines'
import { mayWrite } from '../chat/people'
import { onceArrived } from '../chat/post'
import { talkKind } from '../chat/sendable'
import { type Calls, type Changes, each } from '../server/calls'
import { keepUpload } from '../server/uploads'
import { li, type Member, memberById, wang } from '../world/members'

interface Line {
  socket: WebSocket
  member: Member
  other: Member
  /** A room hears what is said from when it has what it missed. */
  isUpToDate?: boolean
}

const lines = new Set<Line>()
/** What no phone of a member has confirmed. */
const waitingFor = each((): Frame[] => [])

const isMessage = ({ act }: Frame) => act === 'recv_msg' || act === 'recv_send_redbag'

const say = ({ socket }: Line, frame: object) => socket.send(JSON.stringify({ err_code: 0, msg: '', ...frame }))

/** Text and the like, with a number and a time. */
const written = (content_type: number, content: string, more = {}) => ({
  id: newId(),
  content_type,
  content,
  create_time: daysAgo(0),
  ...more,
})

/** Says it to the other one now, and again when they come back, until their phone has it. */
function deliver({ member, other }: Omit<Line, 'socket'>, act: string, message: object) {
  const frame: Frame = { act, client_id: member.id, ...message }
  const waiting = waitingFor(other)
  waiting.push(frame)
  for (const line of lines) {
    if (line.member !== other) continue
    if (line.other === member) {
      if (line.isUpToDate) confirm(line, [frame], () => say(line, frame))
    } else if (isMessage(frame))
      say(line, { act: 'one_unread_msg', data: { ...message, friends_client_id: member.id, un_read: 1 } })
  }
}
function confirm({ member, socket }: Line, frames: Frame[], tell: () => void) {
  tell()
  const waiting = waitingFor(member)
  onceArrived(socket, () => void waiting.splice(0, waiting.length, ...waiting.filter((one) => !frames.includes(one))))
}

/** The notice of a taken packet. */
const TAKEN = 12

const acts: Record<string, (line: Line, frame: Frame) => object | undefined> = {
  get_msg(line) {
    line.isUpToDate = true
    const missed = waitingFor(line.member).filter(({ client_id }) => client_id === line.other.id)
    confirm(line, missed, () => {
      say(line, {
        act: 'get_msg',
        data: missed.filter(isMessage).map(({ act: _act, client_id: _id, ...message }) => message),
      })
      for (const frame of missed) if (!isMessage(frame)) say(line, frame)
    })
    return undefined
  },
  send_msg(line, { content_type, content }) {
    const message = written(talkKind(content_type), `${content}`)
    deliver(line, 'recv_msg', message)
    return message
  },
  send_redbag(line, { coin, content }) {
    const packet = written(11, `${content}`, {
      source_id: give(line.member, Number(coin), { to: line.other }).grant_id,
    })
    deliver(line, 'recv_send_redbag', packet)
    return packet
  },
  rob_redbag(line, { grant_id }) {
    const { coin_num } = take(line.member, grant_id)
    deliver(line, 'recv_rob_redbag', written(TAKEN, `${line.member.nick_name}领取了您的红包`))
    return written(TAKEN, `您领取了${line.other.nick_name}的红包`, { coin: coin_num })
  },
  give_mark(line) {
    deliver(line, 'need_mark', { id: newId() })
    return {}
  },
  send_mark: () => ({}),
  close({ socket }) {
    socket.close()
    return undefined
  },
}

function serve(socket: WebSocket) {
  let line: Line | undefined
  socket.on('close', () => line && lines.delete(line))
  serveFrames(
    socket,
    (frame) => socket.send(JSON.stringify(frame)),
    (frame, member) => {
      const { act } = frame
      if (act === 'connect') {
        const other = memberById(frame.friends_client_id)
        if (member === other || !mayWrite(member, other)) refuse('您和对方没有服务关系')
        line = { socket, member, other }
        lines.add(line)
        return {}
      }
      if (!line || !Object.hasOwn(acts, act)) return refuse('请重新进入聊天')
      return acts[act](line, frame)
    },
  )
}

export const sockets = { ws1: serve }

export const calls: Calls = {
  'sappUrl/servicesys/UploadFile/index': ({ fields }) => {
    const [, content] = /^data:[^,]*;base64,(.+)$/s.exec(`${fields.content}`) ?? refuse('文件无效')
    const ending = `${fields.content_type}` === '3' ? 'amr' : 'jpg'
    return { file_name: keepUpload('content', `service.${ending}`, Buffer.from(content, 'base64')).path }
  },
}

export const changes: Changes = {
  'sappUrl/servicesys/UploadFile/index': 'aside: content_type content',
}

// What waits from the start. Its ids are always the same: a phone that has it already takes it once.
const packet = give(li, 6, { to: wang, grant_id: 903 })
const toWang = { member: li, other: wang }
deliver(toWang, 'recv_msg', written(1, '您好，上次的方案我看过了，讲得很清楚', { id: 41 }))
deliver(toWang, 'recv_msg', written(1, '想再请教一下养老部分怎么安排', { id: 42 }))
deliver(toWang, 'recv_send_redbag', written(11, '谢谢指导', { id: 43, source_id: packet.grant_id }))
const toLi = { member: wang, other: li }
deliver(toLi, 'recv_msg', written(1, '您好，我是您的理财规划师，有问题随时找我', { id: 44 }))
deliver(toLi, 'need_mark', { id: 45 })
