/** What every journey starts from: a server of its own, and a phone that opens the app there. */
import { type ChildProcess, spawn } from 'node:child_process'
import { once } from 'node:events'
import { test as base, type Page } from '@playwright/test'

interface Server {
  address: string
  stop(): Promise<void>
}

/** Runs the built server. Its sample data begin anew with every start. */
async function startServer(): Promise<Server> {
  const child: ChildProcess = spawn(process.execPath, ['server/main.js'], { cwd: process.env.BUILT, env: { ...process.env, PORT: '0' }, stdio: ['ignore', 'pipe', 'inherit'] })
  const address = await new Promise<string>((found, failed) => {
    let printed = ''
    child.stdout?.on('data', (piece) => {
      printed += piece
      const first = /http:\/\/\S+/.exec(printed)
      if (first) found(first[0])
    })
    child.on('close', () => failed(new Error(`The server ended: ${printed}`)))
  })
  const stop = async () => {
    if (child.exitCode !== null || child.signalCode !== null) return
    child.kill()
    await once(child, 'close')
  }
  return { address, stop }
}

interface Fixtures {
  server: Server
  /** The app, just started. */
  phone: Page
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
  phone: async ({ page, server }, use) => {
    await page.goto(server.address)
    await use(page)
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

export { expect } from '@playwright/test'
