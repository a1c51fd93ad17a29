/** What every journey starts from: a server of its own, and a phone that opens the app there. */
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import type { Readable } from 'node:stream'
import { type Browser, type BrowserContext, test as base, expect, type Locator, type Page } from '@playwright/test'

interface Server {
  address: string
  /** Makes a member's next call end the session, or renew it. Default: the member who signs in at the start. */
  session(state: 'end' | 'expire', mobile?: string): Promise<unknown>
  stop(): Promise<void>
  /** Runs it again under the same address. Nobody is signed in there, and the sample data are as at first. */
  start(): Promise<void>
}

/** `files`: another build of the app than the journeys'. */
export async function startServer(files?: string): Promise<Server> {
  const run = (port: string) =>
    spawn(process.execPath, ['server/main.js'], {
      cwd: process.env.BUILT,
      env: { ...process.env, PORT: port, ...(files && { APP_FILES: files }) },
      stdio: ['ignore', 'pipe', 'inherit'],
    })
  let child = run('0')
  const address = await printedAddress(child)
  return {
    address,
    session: (state, mobile = MEMBER.mobile) =>
      fetch(`${address}sandbox/${state}`, { method: 'POST', body: new URLSearchParams({ mobile }) }),
    async stop() {
      if (child.exitCode !== null || child.signalCode !== null) return
      child.kill()
      await once(child, 'close')
    },
    async start() {
      child = run(new URL(address).port)
      await printedAddress(child)
    },
  }
}

/** It prints its address once it can be reached. */
async function printedAddress({ stdout }: { stdout: Readable }) {
  let printed = ''
  for await (const piece of stdout.iterator({ destroyOnReturn: false })) {
    printed += piece
    const [address] = /http:\/\/\S+/.exec(printed) ?? []
    if (address) return address
  }
  throw new Error(`The server ended: ${printed}`)
}

declare global {
  interface Window {
    /** How many taps the app has let go by, because nobody can have meant them. */
    missed: number
  }
}

/** Runs before the app, and so hears each tap first: what doesn't get as far as the document was let go by. */
function countMissed() {
  window.missed = 0
  addEventListener('click', () => window.missed++, true)
  document.addEventListener('click', () => window.missed--, true)
}

const missed = (phone: Page) => phone.evaluate(() => window.missed).catch(() => 0)

/** A journey taps faster than people do. A tap that the app doesn't take it tries again, as they would. */
async function patient(context: BrowserContext) {
  await context.addInitScript(countMissed)
  const page = await context.newPage()
  const locators: Locator & { isPatient?: boolean } = Object.getPrototypeOf(page.locator('html'))
  await page.close()
  if (locators.isPatient) return
  locators.isPatient = true
  const { tap } = locators
  locators.tap = async function (options) {
    for (;;) {
      const before = await missed(this.page())
      await tap.call(this, options)
      if ((await missed(this.page())) <= before) return
      await this.page().waitForTimeout(450)
    }
  }
}

const MEMBER = { mobile: '13800000001', password: 'demo123' }
const LI = { ...MEMBER, mobile: '13800000002' }
const ZHOU = { ...MEMBER, mobile: '13800000003' }

interface Fixtures {
  server: Server
  /** The app, just started for the first time. */
  phone: Page
  /** The app with a member signed in. */
  member: Page
  /** 李强 and 周宁, each signed in on a phone of their own. */
  li: Page
  zhou: Page
  /** The organisation passes a matter of somebody's, or sends it back, with these papers ticked as failed. */
  decide: (title: string, whose?: string, failed?: readonly string[]) => Promise<void>
  /** Ends the app and starts it again on the same phone. */
  restart: () => Promise<Page>
}

export const test = base.extend<Fixtures>({
  // biome-ignore lint/correctness/noEmptyPattern: the runner reads the fixtures that one needs out of this pattern
  server: async ({}, use) => {
    const server = await startServer()
    await use(server)
    await server.stop()
  },
  context: async ({ context }, use) => {
    await patient(context)
    await use(context)
  },
  phone: async ({ page, server }, use) => {
    await page.goto(server.address)
    await use(page)
  },
  member: async ({ phone }, use) => {
    await enter(phone)
    await use(phone)
  },
  li: async ({ browser, server }, use) => use(await otherPhone(browser, server.address, 'localhost', LI)),
  zhou: async ({ browser, server }, use) => use(await otherPhone(browser, server.address, 'third.localhost', ZHOU)),
  decide: async ({ browser, server }, use) => {
    const organisation = await (await browser.newContext()).newPage()
    await use(async (title, whose = '', failed) => {
      const matter = organisation.locator('form').filter({ hasText: title }).filter({ hasText: whose }).first()
      // What a phone has just sent may still be on its way.
      await expect(async () => {
        await organisation.goto(`${server.address}sandbox/reviews`)
        await expect(matter).toBeVisible({ timeout: 1000 })
      }).toPass()
      for (const paper of failed ?? []) await matter.getByLabel(paper).check()
      await matter.getByRole('button', { name: failed ? '退回' : '通过' }).click()
      await expect(matter).toBeHidden()
    })
  },
  restart: async ({ phone, context, server }, use) => {
    await use(async () => {
      await phone.close()
      const next = await context.newPage()
      await next.goto(server.address)
      return next
    })
  },
})

/** A browser takes each of the server's names for a phone of its own. */
async function otherPhone(browser: Browser, address: string, name: string, who: typeof MEMBER) {
  const context = await browser.newContext()
  await patient(context)
  const phone = await context.newPage()
  await phone.goto(address.replace('127.0.0.1', name))
  await enter(phone, who)
  return phone
}

/** The first run, until a member is signed in. */
export async function enter(phone: Page, who = MEMBER) {
  await phone.getByRole('button', { name: '同意', exact: true }).tap()
  await phone.getByRole('button', { name: '开始体验' }).tap()
  await phone.getByRole('tab', { name: '我的' }).tap()
  await phone.getByText('点击登录或注册').tap()
  await signIn(phone, who)
}

/** Fills in the sign-in page that stands there. */
export async function signIn(phone: Page, { mobile, password } = MEMBER) {
  await phone.getByPlaceholder('请输入电话号码').fill(mobile)
  await phone.getByPlaceholder('请输密码').fill(password)
  await phone.getByRole('button', { name: '登录', exact: true }).tap()
  await expect(phone.getByPlaceholder('请输密码')).toBeHidden()
}

/** Types the payment password on the keypad that stands there. */
export async function pay(phone: Page, digits: string) {
  const pad = phone.getByRole('dialog', { name: '请输入支付密码' })
  for (const digit of digits) await pad.getByRole('button', { name: digit, exact: true }).tap()
}

/** Opens a page that lies deeper in the app than a journey needs to walk. */
export const open = (phone: Page, path: string, extras: object = {}, id = path.replaceAll('/', '-')) =>
  phone.evaluate(([path, id, extras]) => void window.pageHost.open(path, id, extras), [path, id, extras] as const)

/** Acts for a company from now on; `tk` names the member in it. */
export const actFor = (phone: Page, tk: string) => phone.evaluate((tk) => window.pageHost.store.set('vbqw_tk', tk), tk)

/** Goes back until nothing lies over the tabs. */
export async function home(phone: Page) {
  const covering = () =>
    phone.evaluate(() => document.querySelector('[data-page-id=index]')?.matches('[inert]') ?? true)
  while (await covering()) await phone.evaluate(() => window.pageHost.back())
}

/** The page on top: all below it can't be reached. */
export const front = (phone: Page) => phone.locator('[data-page-id]:not([inert])').last()

/** By its whole name, or by a pattern. */
export const button = (phone: Page, name: string | RegExp) => front(phone).getByRole('button', { name, exact: true })
export const tap = (phone: Page, name: string | RegExp) => button(phone, name).first().tap()
/** What leads on is called by all that stands on it: by a part of that. */
export const row = (phone: Page, name: string | RegExp) => front(phone).getByRole('button', { name }).first()

/**
 * Taps until it has led there. The app opens one page a second, and a busy machine takes its time: so it looks before each
 * tap, or it would look for the control on a page that it has left.
 */
export const tapUntil = (control: Locator, seen: Locator) =>
  expect(async () => {
    if (await seen.isVisible()) return
    await control.tap({ timeout: 2000 })
    await expect(seen).toBeVisible({ timeout: 2000 })
  }).toPass()
/** By a button that opens the page of this title. */
export const follow = (phone: Page, name: string | RegExp, title: string) =>
  tapUntil(button(phone, name).first(), front(phone).getByRole('heading', { name: title }).first())

export const back = (phone: Page) => phone.keyboard.press('Escape')

/** The page on top says this. */
export const see = (phone: Page, text: string | RegExp) => expect(front(phone)).toContainText(text)

/** Reads the box that tells this, and closes it. */
export async function read(phone: Page, told = '') {
  const box = phone.getByRole('alertdialog').filter({ hasText: told })
  await box.getByRole('button').tap()
  await expect(box).toBeHidden()
}

/**
 * A finger whose taps have dates, in ms from the first one on. A busy machine passes them on late, and the app would rightly
 * take the second half of a double tap for one that was meant.
 */
export async function finger(phone: Page) {
  const devtools = await phone.context().newCDPSession(phone)
  await phone.waitForTimeout(1000) // whoever owns it has seen what lies there
  let start = 0
  return async (x: number, y: number, date: number) => {
    start ||= Date.now()
    await phone.waitForTimeout(Math.max(start + date - Date.now(), 0))
    const timestamp = (start + date) / 1000
    await Promise.all([
      devtools.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x, y }], timestamp }),
      devtools.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [], timestamp }),
    ])
  }
}

/** By a button that opens the gallery. */
export async function addPicture(phone: Page, gallery: string | Locator) {
  const control = typeof gallery === 'string' ? button(phone, gallery).first() : gallery
  const [chooser] = await Promise.all([phone.waitForEvent('filechooser'), control.tap()])
  await chooser.setFiles('public/static/img/headimg/5.png')
}

export { expect }
