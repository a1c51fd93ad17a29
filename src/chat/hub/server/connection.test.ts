/*
 * Drives the hub page on a simulated phone whose clock the tests move by hand, and checks when a
 * chat connection is opened, replaced or given up. Time is passed to just before a delay or well
 * beyond it, and then the device's sockets are counted. What went over them is taken from the
 * simulated server or decoded from Base64. The last test looks at what the phone has stored after
 * a sign-in.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../../testing'
import { chatServer, openHub, signedIn } from '../../testing'

const acts = (frames: { act: string }[]) => frames.map(({ act }) => act)

test('the hub connects after two seconds, greets, and asks for what it missed', async () => {
  const phone = testPhone({ store: { ...signedIn, all_friendsME: '{"A":[{"fid":3,"ftk":"F3"}],"B":[{"fid":4}]}' } })
  await phone.visit('html/common/new_msg')
  await phone.pass(1999)
  // One millisecond short of the first delay of 2000 ms.
  expect(phone.device.sockets).toEqual([])
  const server = chatServer(phone)
  await server.connect()
  // The order counts, with the greeting first. The ids 3 and 4 stand under different letters of
  // the stored directory and are joined to one list.
  expect(server.heard).toEqual([
    { act: 'connect' },
    { act: 'all_msg' },
    { act: 'chat_friends', fids: '3,4' },
    { act: 'groups' },
  ])
})

test.each([
  ['a slow network', { network: '2g' as const }],
  ['nobody signed in', { store: {} }],
])('%s: no connection', async (_what, start) => {
  // `start` is spread last, so that its empty `store` replaces the signed-in one.
  const phone = testPhone({ store: signedIn, ...start })
  await phone.visit('html/common/new_msg')
  await phone.pass(10_000)
  expect(phone.device.sockets).toEqual([])
})

test('after a close the hub comes back in four seconds, as often as it takes, with one connection', async () => {
  const phone = testPhone({ store: signedIn })
  await openHub(phone)
  for (let i = 0; i < 3; i++) {
    // A closed socket leaves the list, so index 0 is the current connection in each round.
    phone.device.sockets[0].close()
    await phone.pass(3999)
    expect(phone.device.sockets).toHaveLength(0)
    await phone.pass(1)
    expect(phone.device.sockets).toHaveLength(1)
  }
})

test('a network that comes back is used after two seconds', async () => {
  const phone = testPhone({ store: signedIn })
  await openHub(phone)
  phone.device.network = 'none'
  // A network change starts a try only while `isConnected` is false, and only `connect` clears
  // that, when it finds the network too weak. Ten seconds leave room for the retry that follows a
  // close after four.
  await phone.pass(10_000)
  phone.device.network = 'wifi'
  await phone.pass(2000)
  expect(phone.device.sockets).toHaveLength(1)
})

/** A phone whose session the server renews. */
const renewing = () =>
  testPhone({
    store: signedIn,
    secrets: { login_credential: 'secret1' },
    replies: {
      'NewLogin/initialData': { a: btoa(`${'048'.repeat(128)}101234567`) },
      'NewLogin/doLogin': { public_tk: 't-2', data: JSON.parse(signedIn.my_data) },
    },
  })

test('a session that has run out is renewed before the next try', async () => {
  const phone = renewing()
  await phone.visit('html/common/new_msg')
  await phone.pass(2000)
  const server = chatServer(phone)
  phone.device.sockets[0].onOpen?.()
  await server.say({ act: 'connect', err_code: 300 })
  await phone.pass(2000)
  phone.device.sockets[0].onOpen?.()
  // The token is read once per connection, so the renewed one can only show up on a new socket,
  // first in its greeting.
  expect(Buffer.from(phone.device.sockets[0].sent[0], 'base64').toString()).toContain('"tk":"t-2"')
  expect(phone.device.sockets).toHaveLength(1)
})

test('who goes on sending while the session is renewed gets through', async () => {
  const phone = renewing()
  const { server } = await openHub(phone)
  const old = phone.device.sockets[0]
  // Refusals come at 0, 1, 2 and 3 seconds; the new connection is due two seconds after the first.
  // If each refusal restarted that delay, the old socket would still be there when the loop ends
  // at 4 seconds.
  for (let tries = 0; tries < 4; tries++) {
    await server.say({ act: 'send_msg', err_code: 300 })
    await phone.pass(1000)
  }
  expect(phone.device.sockets).not.toContain(old)
})

test('the event close ends the connection for good; leaving the hub ends it as well', async () => {
  const phone = testPhone({ store: signedIn })
  const { hub, server } = await openHub(phone)
  const socket = phone.device.sockets[0]
  await hub.fire('close')
  expect(acts(server.heard)).toEqual([])
  // The frame has to go out before the socket closes, since `send` drops whatever comes later.
  expect(Buffer.from(`${socket.sent.at(-1)}`, 'base64').toString()).toContain('"act":"close"')
  await phone.pass(10_000)
  expect(phone.device.sockets).toHaveLength(0)

  phone.phone.pages.close(phone.phone.pages.find('html-common-new_msg')!)
  await openHub(phone)
  phone.phone.back()
  await phone.pass(10_000)
  expect([phone.open, phone.device.sockets.length]).toEqual([[], 0])
})

test('after a new sign-in friends and customers begin empty, conversations stay', async () => {
  const store = { ...signedIn, first_new_allf: '', all_friendsME: '{"A":[{"fid":3}]}', friendList_ME: '[{"ftk":"F3"}]' }
  const phone = testPhone({ store })
  await phone.visit('html/common/new_msg')
  await phone.pass(2000)
  const empty = Object.fromEntries([...'ABCDEFGHIJKLMNOPQRSTUVWXYZ#'].map((letter) => [letter, []]))
  for (const key of ['all_friendsME', 'MEplatform_down_data1', 'MEplatform_down_data3'])
    expect(JSON.parse(`${phone.stored(key)}`)).toEqual(empty)
  expect(phone.stored('friendList_ME')).toBe('[{"ftk":"F3"}]')
})
