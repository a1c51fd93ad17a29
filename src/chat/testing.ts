/** Speaks for the chat server in a test. */
import { vi } from 'vitest'
import type { testPhone } from '../testing'

/** Every message that goes out is written to the log. */
vi.spyOn(console, 'info').mockImplementation(() => {})

export const ME = { id: 1, friends_tk: 'ME', nick_name: '芳芳', avatar_img: '', mobile: '13800000001' }

/** What is stored while a member is signed in. */
export const signedIn = {
  my_data: JSON.stringify(ME),
  is_login: '1',
  public_tk: 't-1',
  first_new_allf: '1',
  all_friendsME: '{}',
}

export function chatServer(phone: ReturnType<typeof testPhone>) {
  const socket = () => phone.device.sockets.at(-1)
  return {
    /** Everything that the phone has sent, decoded, without the session. */
    get heard() {
      return (socket()?.sent ?? []).map((text) => {
        const { tk: _tk, uuid: _uuid, ...frame } = JSON.parse(Buffer.from(text, 'base64').toString())
        return frame
      })
    },
    async say(...frames: object[]) {
      for (const frame of frames) {
        const text = Buffer.from(JSON.stringify({ err_code: 0, msg: '', ...frame })).toString('base64')
        socket()?.onText?.(`xy${text}z`)
      }
      await phone.pass(30)
    },
    /** Lets the connection of an opened hub come about, with an answer to everything that it asks at first. */
    async connect(missed: object = {}, { friends = {}, groups = {} } = {}) {
      await phone.pass(2000)
      socket()?.onOpen?.()
      await this.say(
        { act: 'connect', data: { lcs: 0, jjr: 0 } },
        { act: 'all_msg', sdata: [], scount: 0, fcount: 0, gcount: 0, fdata: [], gdata: [], ...missed },
        { act: 'chat_friends', data: friends },
        { act: 'groups', data: groups },
      )
    },
  }
}

/** Opens the hub and connects it. */
export async function openHub(
  phone: ReturnType<typeof testPhone>,
  ...first: Parameters<ReturnType<typeof chatServer>['connect']>
) {
  const hub = await phone.visit('html/common/new_msg')
  const server = chatServer(phone)
  await server.connect(...first)
  return { hub, server }
}
