/** Opens pages in a test, on a phone that lives in memory. Time is the test's own: `phone.pass(ms)`. */
import { inject, vi } from 'vitest'
import { hostedPages } from './coin/grab/hosted_pages'
import { type Page, usePage } from './common/page'
import { runtimeOf } from './common/runtime/runtime'
import { drawScreen } from './common/screen'
import { fillSettings } from './common/shared/settings'
import type { Fields } from './common/text/form_body'
import { pages, screenOf } from './pages'
import { usePhone } from './platform/current'
import { type Call, CallFailure, type Device, type NetworkType, type PageView } from './platform/host'
import { memoryDevice } from './platform/memory'
import { createPhone } from './platform/pages/phone'
import { createStore } from './platform/storage/store'

/** A reply of the server; a text is sent as it is, a number as the status of an answer without content. */
type Answer = object | string | number | 'lost' | 'timeout'
export type Replies = Record<string, Answer | ((fields: Fields) => Answer | Promise<Answer>)>

/** A reply that comes when the test says so: `const [late, answer] = lateReply()`, then `replies: { call: late }`. */
export function lateReply(): [late: () => Promise<Answer>, answer: (reply: Answer) => void] {
  let arrive = (_: Answer) => {}
  const late = () =>
    new Promise<Answer>((done) => {
      arrive = done
    })
  return [late, (reply) => arrive(reply)]
}

/** What others can send in place of a text. It passes for a line of the app's own, and for nothing that can be written. */
export const ODD_VALUES: readonly unknown[] = [
  { label: '退款', value: '点此处理', text: '退款', tone: 'red', href: 'https://else.test/', toString: 0 },
  { toString: 0, valueOf: 0 },
  [{ toString: 0 }],
  ['退款'],
  {},
  true,
  null,
]

interface Start {
  store?: Record<string, string>
  /** By the end of the call's address: "NewLogin/doLogin". A test can change them while it runs. */
  replies?: Replies
  network?: NetworkType
  system?: Device['system']
  secrets?: Record<string, string>
}

/** Adds a page to the app for a test. It shows the text that `setup` gives, if any. */
export function addPage(path: string, setup: (page: Page) => unknown) {
  pages[path] = async () => ({
    setup() {
      const text = setup(usePage())
      return () => `${text ?? ''}`
    },
  })
}

/** Digits that a payment password is mixed with. */
const CHALLENGE = btoa(`${'048'.repeat(128)}101234567`)
/** What the server answers unless the test says otherwise: every payment begins with such a challenge. */
const USUAL: Replies = {
  'DrawPay/getCode': { code: CHALLENGE },
  'AdaPayDraw/getCode': { code: CHALLENGE },
  'NewMyFunds/initialData': { a: CHALLENGE },
}

const BASES = [
  'sappUrl',
  'sappUrl2',
  'sappUrl3',
  'sappUrl4',
  'common_url',
  'vbqwDomain',
  'trub_url',
  'document_url',
  'rob_api_url',
  'rob_web_url',
]
const SETTINGS = {
  ...Object.fromEntries(BASES.map((name) => [name, `http://${name.toLowerCase()}.test`])),
  website_url: 'http://website.test/?m=home',
  mcshop_url: 'http://mcshop.test/',
  cfshop_url: 'http://cfshop.test/',
  new_lanqi: 'http://new_lanqi.test/',
  img_url: 'http://files.test/',
  img_urls: 'http://pictures.test',
  rob_img_url: 'http://rob_pictures.test/',
  coin_img_url: 'http://coin_pictures.test/',
  robot_img_url: 'http://robots.test/',
  report_template_url: 'http://documents.test/report.pdf',
  intro_video_url: 'http://videos.test/intro.mp4',
  intro_poster_url: 'http://videos.test/intro.jpg',
  learn_video_url: 'http://videos.test/learn.mp4',
  learn_poster_url: 'http://videos.test/learn.jpg',
  new_ws: 'ws://chat.test',
  ws0: 'ws://direct.test',
  ws1: 'ws://service.test',
  video_socket_url: 'ws://live.test/ws',
  video_upload_url: 'http://uploads.test',
  mobileReg: '^1\\d{10}$',
  passwordReg: '^[\\w!@#$%^&*.]{6,12}$',
  illegal_string: '[\'"<>;=\\s]',
}

/** "tavoapp/NewLogin/doLogin"; calls for a company are "BaseMyCompany/index" at each of their addresses. */
function callOf({ pathname, searchParams: query }: URL) {
  const isWebsite = query.get('m')?.startsWith('home')
  if (isWebsite) return query.has('c') ? `${query.get('c')}/${query.get('a')}` : `${query.get('m')}`.slice(5)
  return pathname
    .slice(1)
    .replace(/^vbqwapp\//, '')
    .replace(/\/tk\/[^/]*$/, '')
}

/** The calls that change something, with their fields, named as `callOf` does. Most for a company stand without a base. */
const changes = Object.fromEntries(
  Object.entries(inject('changes')).map(([name, fields]) => [name.replace('/vbqwapp/', '/'), fields]),
)

/** What a call brings, wherever it stands: in its body, behind its address, or as the company's token in that. */
function fieldsOf({ body }: Call, { pathname, searchParams }: URL): Fields {
  const inAddress = [...searchParams].filter(([name]) => !['m', 'c', 'a'].includes(name))
  const [, tk] = pathname.match(/\/tk\/([^/]*)$/) ?? []
  const sent = body && typeof body !== 'string' ? [...body.entries()] : []
  return Object.fromEntries([...inAddress, ...(tk ? [['tk', tk]] : []), ...sent])
}

export type TestPhone = ReturnType<typeof testPhone>

export function testPhone({
  store = {},
  replies = {},
  network = 'wifi',
  system = 'android',
  secrets = {},
}: Start = {}) {
  vi.useFakeTimers({ shouldAdvanceTime: false })
  document.body.innerHTML = '<div id="pages"></div><div id="dialogs"></div>'
  const [pagesBox, dialogsBox] = document.body.children as unknown as HTMLElement[]
  fillSettings(SETTINGS, 'http://app.test/')

  /** Why the test fails, whatever it expects. */
  let objection = ''
  /** What changes something has to go out so that the member always learns what came of it. */
  function object({ isChange }: Call, base: string, to: string, fields: Fields) {
    const known = changes[`${base}/${to}`] ?? changes[to]
    if (isChange || known === undefined || known.startsWith('aside:')) return
    // Without any field of its own such a call can read.
    const own = known.split(' ').filter((name) => name && name !== 'tk')
    if (own.length && !own.some((name) => name in fields)) return
    objection ||= `${to} changes something: send it with change()`
  }

  /** What was sent, oldest first: `to` is the call without its host, `base` the setting that named the host. */
  const requests: { to: string; base: string; fields: Fields }[] = []
  const events: { to: string; event: string; payload: unknown }[] = []
  const toasts: string[] = []

  async function answer(call: Call) {
    const url = new URL(call.url)
    const to = callOf(url)
    const fields = fieldsOf(call, url)
    const base =
      Object.entries(SETTINGS).find(
        ([, value]) => URL.canParse(`${value}`) && new URL(`${value}`).host === url.host,
      )?.[0] ?? url.host
    requests.push({ to, base, fields })
    object(call, base, to, fields)
    const answers = [...Object.entries(replies), ...Object.entries(USUAL)]
    const [, reply] = answers.find(([end]) => `/${to}`.endsWith(end)) ?? []
    if (reply === undefined) throw new Error(`This test has no reply for ${to}`)
    const given = typeof reply === 'function' ? await reply(fields) : reply
    if (given === 'lost' || given === 'timeout') throw new CallFailure(given === 'lost' ? 'error' : 'timeout')
    if (typeof given === 'number') return { status: given, body: '' }
    return { status: 200, body: typeof given === 'string' ? given : JSON.stringify({ err_code: 0, msg: '', ...given }) }
  }

  /** Screens that are being drawn. Their code takes real time to load. */
  const drawing = new Set<Promise<unknown>>()
  function whileDrawing(screen: Promise<void>) {
    drawing.add(screen)
    return screen.finally(() => drawing.delete(screen))
  }

  const device = Object.defineProperties(memoryDevice(answer), { system: { value: system } })
  device.network = network
  for (const [name, secret] of Object.entries(secrets)) device.secrets.set(name, secret)
  const phone = createPhone({
    device,
    store: createStore({ uuid: 'test-device', ...store }),
    elements: { pages: pagesBox, dialogs: dialogsBox },
    hasPath: (path) => path === 'test' || !!screenOf(path),
    standIns: hostedPages(),
    draw: (life, box, path) => whileDrawing(drawScreen(screenOf(path) ?? (() => ({ render: () => null })), life, box)),
  })
  usePhone(phone)

  const fire = phone.pages.fire
  phone.pages.fire = (view, event, payload) => {
    if (view?.isOpen) events.push({ to: view.id, event, payload })
    fire(view, event, payload)
  }
  const { toast } = phone.dialogs
  phone.dialogs.toast = (text, ms) => {
    toasts.push(text)
    toast(text, ms)
  }

  /** Lets time pass, and everything happen that is due, until the pages that it opened have drawn. */
  async function pass(ms = 0) {
    // What is only loaded with its first use is there at once.
    await vi.dynamicImportSettled()
    await vi.advanceTimersByTimeAsync(ms)
    while (drawing.size) {
      await Promise.allSettled(drawing)
      await vi.advanceTimersByTimeAsync(0)
    }
    if (objection) throw new Error(objection)
  }

  /**
   * Opens a page and waits until it has drawn and its first calls are answered. The shell, without a screen, opens it.
   */
  async function visit(path: string, extras: object = {}, { id = path.replaceAll('/', '-'), opener = 'index' } = {}) {
    if (path.startsWith('html/') && !screenOf(path)) throw new Error(`There is no page "${path}".`)
    if (!phone.pages.find('index')) await phone.pages.open({ address: 'test', id: 'index' })
    await phone.pages.open({ address: path, id, extras, opener: phone.pages.find(opener) })
    await pass()
    return screen(id)
  }

  /**
   * Opens an empty page, to hear events, and gives what its code would have of it, the operations of fixed names too.
   */
  async function blankPage(id = 'blank') {
    let page = {} as Page
    addPage(id, (own) => {
      page = own
    })
    await visit(id)
    return { ...runtimeOf(page), ...page }
  }

  /** An open page as a member sees it. */
  function screen(id: string) {
    const view = () => phone.pages.find(id) as PageView
    const element = () => view().element
    return joined(part(element, pass), {
      get isOpen() {
        return !!phone.pages.find(id)
      },
      get element() {
        return element()
      },
      fire: async (event: string, payload?: unknown) => {
        fire(view(), event, payload)
        await pass()
      },
    })
  }

  /** Types the payment password on the keypad that is open on a page, or about to open, and lets everything follow. */
  async function pay(page: { element: HTMLElement }, password = '123456') {
    const keys = part(
      () => page.element.querySelector<HTMLElement>('[aria-label="请输入支付密码"]') ?? page.element,
      pass,
    )
    if (!keys.has('删除')) await pass(1500)
    for (const digit of password) await keys.tap(digit)
    await pass(1001) // the keypad's own pause, then those who hear of the payment after it
  }

  /** After a lost answer: reads what is said about it, sends the same once more, and means it. */
  async function insist(page: { tap: (name: string) => Promise<void> }, button: string) {
    const dialogs = part(() => dialogsBox, pass)
    if (dialogs.has('知道了')) await dialogs.tap('知道了')
    await page.tap(button)
    await dialogs.tap('再次提交')
  }

  return {
    phone,
    device,
    requests,
    events,
    toasts,
    replies,
    pass,
    visit,
    blankPage,
    screen,
    pay,
    insist,
    /** Dialogs that stand over the pages. */
    dialogs: part(() => dialogsBox, pass),
    /** The ids of the open pages, lowest first, without the shell. */
    get open() {
      return phone.pages
        .all()
        .map((page) => page.id)
        .filter((id) => id !== 'index')
    },
    stored: (key: string) => phone.store.get(key),
  }
}

/** Both in one, with their getters alive. */
const joined = <A extends object, B extends object>(one: A, other: B) =>
  Object.defineProperties(one, Object.getOwnPropertyDescriptors(other)) as A & B

const textOf = (element: Element) => (element.textContent ?? '').replace(/\s+/g, ' ').trim()
/** A control isn't called by what stands beside its name, such as a badge. */
function nameOf(element: Element) {
  const label = element.getAttribute('aria-label')
  if (label !== null || !element.matches('button') || !element.querySelector('[aria-hidden=true]')) {
    return label ?? textOf(element)
  }
  const copy = element.cloneNode(true) as Element
  for (const part of copy.querySelectorAll('[aria-hidden=true]')) part.remove()
  return textOf(copy)
}

/** Part of the screen: what it says, and hands to use it with. */
function part(root: () => HTMLElement, pass: () => Promise<void>) {
  const all = (selector: string) =>
    [...root().querySelectorAll<HTMLElement>(selector)].filter((element) => !element.closest('[data-still]'))

  /** What a tap on this name hits: a control first, else the smallest element with that text. */
  function target(name: string) {
    const found =
      all('button, [role=button], [role=tab], [role=radio], [role=checkbox], a, label').find(
        (element) => nameOf(element) === name,
      ) ?? all('*').findLast((element) => nameOf(element) === name)
    if (!found) throw new Error(`Nothing here is called "${name}": ${textOf(root())}`)
    return found
  }

  function field(name: string) {
    const inputs = all('input, textarea, select') as HTMLInputElement[]
    const found = inputs.find((input) =>
      [input.placeholder, input.getAttribute('aria-label'), input.labels?.[0] && textOf(input.labels[0])].includes(
        name,
      ),
    )
    if (!found) throw new Error(`No field is called "${name}".`)
    return found
  }

  return {
    get text() {
      return textOf(root())
    },
    /** The names of the buttons, in the order of the screen. */
    get buttons() {
      return all('button, [role=button]').map(nameOf)
    },
    has: (name: string) => all('*').some((element) => nameOf(element) === name),
    field,
    target,
    async tap(name: string) {
      const control = target(name)
      // Under the waiting dialog nothing takes a tap.
      if (!control.closest('[inert]') || !document.querySelector('[role=progressbar]')) control.click()
      await pass()
    },
    async type(name: string, text: string) {
      const input = field(name)
      input.dispatchEvent(new Event('beforeinput', { bubbles: true }))
      input.value = text
      input.dispatchEvent(new Event('input', { bubbles: true }))
      await pass()
    },
  }
}
