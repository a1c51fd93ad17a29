/** The app in WebKit, the browser of all iPhones: as much of its driver's language as one journey needs. */
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { createServer } from 'node:net'
import { expect } from '@playwright/test'

/** How long anything may take, in ms: the machine can be busy. */
const PATIENCE = 300_000
/** The name under which a driver hands on an element. */
const ELEMENT = 'element-6066-11e4-a52e-4f735466cecf'
/** Its names for keys. */
const [SHIFT, CONTROL] = ['\uE008', '\uE009']

/** Starts the driver, on a screen that nobody sees. */
export async function startDriver() {
  const screen = spawn('Xvfb', ['-displayfd', '3', '-screen', '0', '1000x1000x24', '-nolisten', 'tcp'], {
    stdio: ['ignore', 'ignore', 'ignore', 'pipe'],
  })
  const [number] = await once(screen.stdio[3]!, 'data', { signal: AbortSignal.timeout(PATIENCE) })
  const port = await freePort()
  const env = { ...process.env, DISPLAY: `:${`${number}`.trim()}` }
  const driver = spawn('WebKitWebDriver', [`--port=${port}`], { env, stdio: 'ignore' })
  return {
    address: `http://127.0.0.1:${port}`,
    stop() {
      driver.kill()
      screen.kill()
    },
  }
}

declare global {
  interface Window {
    hasTapped?: boolean
  }
}

export type WebKitPhone = Awaited<ReturnType<typeof openWebKit>>

export async function openWebKit(driver: string, address: string) {
  async function ask(method: string, path: string, body?: object) {
    const answer = await fetch(`${driver}/${path}`, { method, body: body && JSON.stringify(body) })
    const { value } = await answer.json()
    if (!answer.ok) throw new Error(`${method} ${path}: ${value.message || value.error}`)
    return value
  }
  const until = (done: () => Promise<unknown>) => expect(done).toPass({ timeout: PATIENCE })

  await until(() => ask('GET', 'status'))
  const { sessionId } = await ask('POST', 'session', { capabilities: {} })
  const tell = (path: string, body: object) => ask('POST', `session/${sessionId}/${path}`, body)
  const run = <T, A extends unknown[]>(act: (...args: A) => T, ...args: A): Promise<Awaited<T>> =>
    tell('execute/sync', { script: `return (${act}).apply(null, arguments)`, args })

  async function find(name: string): Promise<string> {
    const element = await run(controlNamed, name)
    if (!element) throw new Error(`There is no "${name}" on\n${await text()}`)
    return (element as unknown as Record<string, string>)[ELEMENT]
  }
  /** What can be read and reached. */
  const text = () => run(readable)
  const onTop = () => run(() => window.pageHost.pages().findLast(({ shown }) => shown)?.id)

  const visit = (url: string) => tell('url', { url })

  await tell('window/rect', { width: 390, height: 900 })
  await visit(address)
  /** The app lets a tap go by that came too soon after the last. */
  async function tap(name: string) {
    const element = await find(name)
    if (await run(isMoving, { [ELEMENT]: element })) throw new Error(`"${name}" is still moving`)
    await run(expectTap, { [ELEMENT]: element })
    await tell(`element/${element}/click`, {})
    if (!(await run(() => window.hasTapped))) throw new Error(`"${name}" wasn't tapped`)
  }
  return {
    run,
    visit,
    tap: (name: string) => until(() => tap(name)),
    /** Taps until the button has gone with its box. */
    async leave(name: string) {
      await until(() => find(name))
      await until(async () => {
        if (await run(controlNamed, name)) await tap(name)
        await expect.poll(() => run(controlNamed, name)).toBeNull()
      })
    },
    /**
     * Taps until it has led there: a page opens one other a second. On a busy machine a second tap can meet the page that
     * the first one has opened, and lead on from there: then it goes back.
     */
    async go(name: string, part: string) {
      let tapped: string | undefined
      await until(async () => {
        if ((await text()).includes(part)) return
        const place = await onTop()
        if (tapped && place !== tapped) await tell('back', {})
        else await tap(name)
        tapped = place
        await expect.poll(text, { timeout: 10_000 }).toContain(part)
      })
    },
    type: (name: string, text: string) => until(async () => tell(`element/${await find(name)}/value`, { text })),
    /** Letters of a word that is still to be chosen, where the cursor is. Without pinyin here it is a sign by its number. */
    async compose(number: string) {
      const press = (value: string) => [
        { type: 'keyDown', value },
        { type: 'keyUp', value },
      ]
      const held = [SHIFT, CONTROL]
      const actions = [
        ...held.map((value) => ({ type: 'keyDown', value })),
        ...press('u'),
        ...held.map((value) => ({ type: 'keyUp', value })),
        ...[...number].flatMap(press),
      ]
      await tell('actions', { actions: [{ type: 'key', id: 'keyboard', actions }] })
    },
    sees: (part: string) => until(async () => expect(await text()).toContain(part)),
    /** The browser's own button. */
    back: () => tell('back', {}),
    end: () => ask('DELETE', `session/${sessionId}`),
  }
}

/** The last one of that name that can be reached; without one, the last with that in its name. */
function controlNamed(name: string) {
  const names = (element: HTMLElement) => {
    const label = element instanceof HTMLInputElement && element.labels?.[0]
    return [element.ariaLabel, element.getAttribute('placeholder'), (label || element).textContent].map(
      (text) => text?.trim() ?? '',
    )
  }
  const controls = [
    ...document.querySelectorAll<HTMLElement>('button, input, textarea, [role=button], [role=tab]'),
  ].filter(
    (element) =>
      !element.closest('[inert]') &&
      element.getClientRects().length > 0 &&
      getComputedStyle(element).visibility === 'visible',
  )
  return (
    controls.findLast((element) => names(element).includes(name)) ??
    controls.findLast((element) => names(element).some((text) => text.includes(name)))
  )
}

/** The driver would tap where it was, and meet its neighbour. */
const isMoving = (element: object) =>
  document
    .getAnimations()
    .some(
      ({ effect, playState }) =>
        playState === 'running' && (effect as KeyframeEffect).target?.contains(element as Element),
    )

function expectTap(element: object) {
  window.hasTapped = false
  const tell = () => {
    window.hasTapped = true
  }
  ;(element as Element).addEventListener('click', tell, { capture: true, once: true })
}

const readable = () =>
  [...document.querySelectorAll('#pages > :not([inert]), #dialogs > *')]
    .map((element) => element.textContent)
    .join('\n')

async function freePort() {
  const server = createServer().listen(0, '127.0.0.1')
  await once(server, 'listening')
  const { port } = server.address() as { port: number }
  server.close()
  await once(server, 'close')
  return port
}
