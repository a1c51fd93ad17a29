/** What a conversation costs that has grown long, and a thousand messages at once. */
import type { Browser } from '@playwright/test'
import { median, type Phone, pause, startPhone } from './phone'
import type { serve } from './server'

declare global {
  interface Window {
    /** Steps of 50 ms and more since the last look. */
    longSteps: () => number[]
  }
}

type Server = Awaited<ReturnType<typeof serve>>

const HUB = { path: 'html/common/new_msg', id: 'html-common-new_msg' }
const ROOM = { path: 'html/common/chat/new_chat', id: 'html-common-chat-new_chat' }
/** What a page says that isn't built yet. */
const UNBUILT = '敬请期待'

const FRIEND = { ftk: 'friend', mark_name: '李强', avatar_img: '', mobile: '13800000002', platform_id: 1 }
const HISTORY = 'friend_fchat_me'
const SIGNED_IN = {
  is_login: '1',
  public_tk: 'token',
  my_data: JSON.stringify({ id: 1, friends_tk: 'me', nick_name: '王芳', avatar_img: '', mobile: '13800000001' }),
}
const MESSAGES = 1000
const TRIES = 31
const SCROLLS = 10

const record = (content: string) => ({ content_type: 1, content, create_time: '2026-12-31 09:00:00' })
const arriving = (content: string) => ({ act: 'recv_msg', id: 1, stk: FRIEND.ftk, ...FRIEND, ...record(content) })

/** A signed-in member whose chat is connected, with so many messages of one friend. */
async function startChat(browser: Browser, server: Server, messages: number) {
  const phone = await startPhone(browser, server.address)
  const history = Array.from({ length: messages }, (_, i) => ({
    ...record(`第 ${i + 1} 句`),
    is_self: i % 2,
    msg_id: i,
  }))
  await phone.page.evaluate(
    async ([stored, hub]) => {
      const { open, store } = window.pageHost
      for (const [key, text] of Object.entries(stored)) store.set(key, text)
      await store.saved()
      await open(hub.path, hub.id)
      const found: number[] = []
      const observer = new PerformanceObserver((list) => found.push(...list.getEntries().map((step) => step.duration)))
      observer.observe({ type: 'longtask' })
      window.longSteps = () => {
        found.push(...observer.takeRecords().map((step) => step.duration))
        return found.splice(0)
      }
    },
    [{ ...SIGNED_IN, ...(messages && { [HISTORY]: JSON.stringify(history) }) }, HUB] as const,
  )
  await pause(phone.page, 3000) // it connects after two seconds
  await longest(phone)
  return phone
}

/** The longest step since the last look, in ms; 0 when none took 50. */
const longest = async ({ page }: Phone) => Math.max(0, ...(await page.evaluate(() => window.longSteps())))

/** How long many messages take that come at once, and the longest step meanwhile. */
export async function measureMessages(browser: Browser, server: Server) {
  const phone = await startChat(browser, server, 0)
  const sent = Array.from({ length: MESSAGES }, (_, i) => `${i}`)
  const began = Date.now()
  server.say(sent.map(arriving))
  await phone.page.waitForFunction((count) => window.pageHost.badge >= count, MESSAGES)
  const time = Date.now() - began
  const step = await longest(phone)
  const stored = await phone.page.evaluate((key) => JSON.parse(window.pageHost.store.get(key) ?? '[]'), HISTORY)
  await phone.end()
  const came = stored.filter((one: { content_type: number }) => one.content_type === 1)
  const areInOrder = `${came.map((one: { content: string }) => one.content)}` === `${sent}`
  return { count: MESSAGES, time, step, areInOrder }
}

/**
 * Opens a conversation of so many messages, scrolls through it and gets new ones. Nothing while the room isn't built.
 */
export async function measureRoom(browser: Browser, server: Server, messages: number) {
  const phone = await startChat(browser, server, messages)
  const { page, devtools } = phone
  const open = await page.evaluate(
    async ([room, d, last, unbuilt]) => {
      const began = performance.now()
      void window.pageHost.open(room.path, room.id, { d }, 'html-common-new_msg')
      let isBuilt = true
      const time = await window.painted((top) => {
        if (top.textContent?.includes(unbuilt)) isBuilt = false
        return !isBuilt || top.textContent?.includes(last)
      })
      return isBuilt ? time - began : undefined
    },
    [ROOM, FRIEND, `第 ${messages} 句`, UNBUILT] as const,
  )
  if (open === undefined) return void (await phone.end())
  await pause(page, 2500) // the room scrolls to its end, and begins to follow the finger
  const steps = { open: await longest(phone), scroll: 0, message: 0 }

  for (let i = 0; i < SCROLLS; i++)
    await devtools.send('Input.synthesizeScrollGesture', { x: 195, y: 400, yDistance: 3000, speed: 6000 })
  steps.scroll = await longest(phone)

  const times: number[] = []
  for (let i = 0; i < TRIES; i++) {
    const shown = page.evaluate(
      async (text) => performance.timeOrigin + (await window.painted((top) => top.textContent?.includes(text))),
      `新消息 ${i}。`,
    )
    await pause(page, 100)
    const began = performance.timeOrigin + performance.now()
    server.say([arriving(`新消息 ${i}。`)])
    times.push((await shown) - began)
  }
  steps.message = await longest(phone)
  await phone.end()
  return { open, message: median(times), steps }
}
