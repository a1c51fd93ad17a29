/** Speaks for the direct chat's server in a test, and opens its pages as their neighbours do. */
import { vi } from 'vitest'
import { type Replies, testPhone } from '../testing'

const ME = { id: 1, friends_tk: 'ME', mobile: '13800000001', nick_name: '芳芳', avatar_img: '' }
/** What is stored while a member is signed in. */
export const signedIn = {
  client_id: '1',
  public_tk: 't-1',
  is_login: '1',
  my_data: JSON.stringify(ME),
  chat_first: '1',
}
export const FRIEND = { friends_client_id: 7, id: 7, mark_name: '李强', avatar_img: 'a.png' }
export const GROUP = { group_id: 3, id: 3, gtk: 'G3', group_name: '读书会', group_img: '5.png' }
/** What the payment password is mixed with. */
export const CHALLENGE = btoa(`${'048'.repeat(128)}101234567`)

export const message = (id: number, time = '09:00:00', more = {}) => ({
  id,
  content: `第${id}句`,
  content_type: 1,
  create_time: `2026-12-31 ${time}`,
  ...more,
})

const LIST = 'html-common-message'
const usual = { 'MyFunds/passwordStart': {}, 'Index/mcb': { mcb: 500 }, 'Index/redBag': 404, 'Index/transAccount': 404 }

type Options = Parameters<typeof testPhone>[0]

/** Opens a page that has a line, over the list of conversations, and connects it. */
export async function start(path: string, extras: object = {}, options: Options = {}) {
  const phone = testPhone({
    ...options,
    store: { ...signedIn, ...options.store },
    replies: { ...usual, ...options.replies },
  })
  vi.setSystemTime('2026-12-31T10:00+08:00')
  if (path !== 'html/common/message') await phone.blankPage(LIST)
  const page = await phone.visit(path, extras)
  const socket = () => phone.device.sockets.at(-1)!
  const say = async (...frames: object[]) => {
    for (const frame of frames) socket().onText?.(JSON.stringify({ err_code: 0, msg: '', ...frame }))
    await phone.pass(50)
  }
  const heard = () => socket().sent.map((text) => JSON.parse(text))
  const connect = async (more = {}) => {
    socket().onOpen?.()
    await say({ act: 'connect', ...more })
  }
  await connect()
  const stored = (key: string) => JSON.parse(phone.stored(key) ?? '[]')
  return {
    phone,
    page,
    socket,
    say,
    heard,
    connect,
    stored,
    reloads: () => phone.events.filter(({ event }) => event === 'reload').length,
  }
}
export const openRoom = (isFriend = true, options: Options = {}) =>
  isFriend
    ? start('html/common/chat/chat', { data: FRIEND }, options)
    : start('html/common/chat/chat_group', { data: GROUP }, options)

/** Opens a page without a line from another one. The member has two friends, and has talked with the first. */
export async function openFrom(opener: string, path: string, extras: object, replies: Replies) {
  const rows = [FRIEND, { ...FRIEND, friends_client_id: 8, id: 8, mark_name: '玉兰' }]
  const phone = testPhone({
    store: { ...signedIn, msg_firend_list1: JSON.stringify(rows), '1msg_firend7': '[{"id":1}]' },
    replies,
  })
  for (const id of [LIST, opener]) await phone.blankPage(id)
  const page = await phone.visit(path, extras, { opener })
  const told = () => phone.events.map(({ to, event, payload }) => [to, event, payload].filter(Boolean))
  const kept = () => JSON.parse(`${phone.stored('msg_firend_list1')}`)
  return { phone, page, told, kept, replies }
}
