/** What is said and given in a live room. The socket comes back by itself for as long as the page is open. */
import { ref, shallowRef } from 'vue'
import { usePage } from '../../common/page'
import type { Farewell } from '../../common/page_socket'
import { member } from '../../common/server/session'
import { onOtherMember } from '../../common/shared/other_member'
import { settings } from '../../common/shared/settings'
import { getStorage } from '../../common/shared/storage'
import { joinFrames } from '../../common/text/json_frames'
import { written } from '../../common/text/written'
import { phone } from '../../platform/current'

/** Something that somebody said or, with `content_type` 1, gave. */
export interface Line {
  nick_name: string
  avatar_img?: string
  content: string
  content_type: number
  /** Of a gift. */
  coin?: number
}

/**
 * Nobody checks what is said. What is neither a text nor a number is empty: one such line would keep everybody in the room
 * from seeing it and all that follow.
 */
const readable = ({ avatar_img, coin, content, content_type, nick_name }: Record<string, unknown>): Line => ({
  nick_name: written(nick_name),
  avatar_img: written(avatar_img),
  content: written(content),
  content_type: Number(written(content_type)),
  coin: Number(written(coin)),
})

/** In ms. */
const BACK_AFTER = 4000
/** Older ones go. */
const MOST = 200

interface Hears {
  /** Something came, in the order of saying. Own gifts are the sender's to settle. */
  hear: (line: Line, isOwnGift: boolean) => void
  /** The server has let the page in, again after each break. */
  joined?: () => void
  /** The line has broken, or the page was closed without one. */
  left?: () => void
}

/** `farewell`: what the line waits for once the page has closed. Default: nothing. */
export function useLiveRoom(video_id: number | string, { hear, joined, left }: Hears, farewell?: Farewell) {
  const page = usePage()
  const { after, ended, socket: openSocket } = page
  const isJoined = ref(false)
  const lines = shallowRef<readonly Line[]>([])
  let send = (_frame: object) => {}
  let close = () => {}
  let callOff = () => {}
  /** When the server has last said anything. */
  let heardAt = 0
  /** By the sessions that own gifts were given in: a renewal leaves them the member's, another sign-in doesn't. */
  const givers = new Map<unknown, unknown>()
  ended.addEventListener('abort', () => isJoined.value || left?.())

  function connect() {
    callOff()
    const socket = openSocket(settings.video_socket_url, farewell)
    // The same for as long as this line holds, also when the session is renewed meanwhile.
    const session = { public_tk: getStorage('public_tk'), uuid: getStorage('uuid') }
    givers.set(session.public_tk, member()?.id)
    const say = (frame: object) => socket.send(JSON.stringify({ ...frame, ...session, video_id }))

    socket.onOpen = () => {
      say({ act: 'connect' })
      send = say
    }
    socket.onText = joinFrames(({ act, public_tk, ...line }) => {
      heardAt = Date.now()
      if (act === 'connect') {
        isJoined.value = true
        joined?.()
      }
      // Whose gift it was is told by a token, which goes no further than here.
      const isOwn = act === 'reward' && !!public_tk && givers.has(public_tk) && givers.get(public_tk) === member()?.id
      if (act === 'text' || act === 'reward') hear(readable(line), isOwn)
    })
    const leave = () => {
      send = () => {}
      isJoined.value = false
      left?.()
    }
    socket.onClose = () => {
      leave()
      callOff = after(BACK_AFTER, connect)
    }
    close = () => socket.close()
    pause = leave
    begin = () => {
      socket.onClose = undefined
      socket.close()
      leave()
      connect()
    }
  }
  /** Until the next line nothing can be said. */
  let pause = () => {}
  let begin = () => {}
  /** Who has signed in meanwhile is somebody else in the room. */
  onOtherMember(page, () => begin())
  phone.onWaking((over) => {
    pause()
    void over.then(() => ended.aborted || begin())
  }, ended)

  return {
    /** Begins; nothing is said before. */
    connect,
    close: () => close(),
    /** What was said so long ago hasn't been passed on. A line that has been silent since is dead, and made anew. */
    doubt: (since: number) => heardAt <= since && begin(),
    isJoined,
    lines,
    show: (line: Line) => {
      lines.value = [...lines.value, line].slice(-MOST)
    },
    /** Lost when the line is down: ask `isJoined` before. */
    send: (frame: { act: string } & Partial<Line>) => send(frame),
  }
}
