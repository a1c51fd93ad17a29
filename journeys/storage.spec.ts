/*
 * Checks what the app's store keeps through kills, crashes, restarts, a second window, and a disk
 * that is full, emptied or silent. Journeys write with `store.set`, await `store.saved()` where
 * the data must have reached the disk, and read again after the next start. Troubles are made by
 * replacing parts of IndexedDB in the page or by DevTools commands. Only the first journey
 * launches a browser of its own, since it has to kill it.
 */
import { spawn } from 'node:child_process'
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium, type Page } from '@playwright/test'
import { findChromium } from '../tools/chromium.js'
import { addPicture, expect, front, open, test } from './phone'

/**
 * The app's host exists only once the app has started, so this comes before any use of the store.
 */
const started = (page: Page) => page.waitForFunction(() => 'pageHost' in window)
/**
 * Reads from the running app's store, not from the disk, so it proves that something was kept only
 * after a new start.
 */
const read = (page: Page, key: string) => page.evaluate((name) => window.pageHost.store.get(name), key)

/** A browser of its own on a lasting profile, that can be killed with all its processes. */
async function launch(profile: string) {
  const args = [
    '--headless=new',
    '--no-sandbox',
    '--remote-debugging-port=0',
    `--user-data-dir=${profile}`,
    'about:blank',
  ]
  // Detached, the browser leads a process group of its own, which `kill` needs. Its stderr is
  // piped because the address is printed there.
  const child = spawn(findChromium() ?? 'chromium', args, { detached: true, stdio: ['ignore', 'ignore', 'pipe'] })
  // Port 0 lets the browser choose, so the address has to be read from its output.
  const address = await new Promise<string>((found) => {
    child.stderr.on('data', (text) => {
      const line = /DevTools listening on (\S+)/.exec(text)
      if (line) found(line[1])
    })
  })
  const browser = await chromium.connectOverCDP(address)
  const kill = async () => {
    // Listens before the signal is sent, so that the end can't be missed.
    const ended = new Promise((done) => child.once('close', done))
    // A negative pid means the whole group. SIGKILL can't be caught, so the browser has no chance
    // to write anything more on its way out.
    process.kill(-(child.pid as number), 'SIGKILL')
    // The next launch uses the same profile, which has to be free by then.
    await ended
  }
  // The default context is the one that lives on the profile; a new one would keep nothing. Its
  // first page is the blank one from the arguments.
  return { page: browser.contexts()[0].pages()[0], kill }
}

test('what has been saved is there at the next start, although the browser was killed', async ({ server }) => {
  const profile = await mkdtemp(join(tmpdir(), 'phone-profile-'))
  const first = await launch(profile)
  await first.page.goto(server.address)
  await started(first.page)
  await first.page.evaluate(async () => {
    window.pageHost.store.set('note', '最后一句')
    window.pageHost.store.set(
      'messages',
      JSON.stringify(Array.from({ length: 5000 }, (_, id) => ({ id, content: '你好' }))),
    )
    // The promise under test: once this resolves, even a kill may lose nothing, neither the short
    // note nor the 5000 messages.
    await window.pageHost.store.saved()
  })
  await first.kill()

  const second = await launch(profile)
  await second.page.goto(server.address)
  await started(second.page)
  expect(await read(second.page, 'note')).toBe('最后一句')
  expect(JSON.parse((await read(second.page, 'messages')) as string)).toHaveLength(5000)
  await second.kill()
  await rm(profile, { recursive: true, force: true })
})

test('what is saved outlasts a crash of the page', async ({ phone, context, restart }) => {
  await started(phone)
  await phone.evaluate(() => {
    window.pageHost.store.set('note', '最后一句')
    // Returning the promise makes `evaluate` wait until the note has been saved.
    return window.pageHost.store.saved()
  })
  const [devtools, crash] = [await context.newCDPSession(phone), phone.waitForEvent('crash')]
  devtools.send('Page.crash').catch(() => {}) // nobody is left to answer
  await crash
  // The new page is in the same context, so it finds the same IndexedDB.
  const again = await restart()
  await started(again)
  expect(await read(again, 'note')).toBe('最后一句')
})

test('a second window takes the phone over, and the first can take it back', async ({ phone, context, server }) => {
  await started(phone)
  await phone.evaluate(() => window.pageHost.store.set('note', 'from the first'))

  const second = await context.newPage()
  await second.goto(server.address)
  await expect(second.getByText('澜启已在另一个窗口打开')).toBeVisible()
  // The second window shows only the message; the app hasn't started in it.
  expect(await second.evaluate(() => 'pageHost' in window)).toBe(false)
  // The first goes on writing until the very end.
  await phone.evaluate(() => void setInterval(() => window.pageHost.store.set('note', `${Date.now()}`), 1))
  await second.getByRole('button', { name: '在这里使用' }).tap()
  await started(second)
  await second.evaluate(() => window.pageHost.store.set('note', 'from the second'))

  await expect(phone.getByText('澜启已在另一个窗口打开')).toBeVisible()
  await phone.getByRole('button', { name: '在这里使用' }).tap()
  await started(phone)
  // Two things are shown: the second window's note came over although nobody awaited `saved`, and
  // none of the first window's writes, one a millisecond, landed on top of it.
  expect(await read(phone, 'note')).toBe('from the second')
  await expect(second.getByText('澜启已在另一个窗口打开')).toBeVisible()
})

test('whoever has only begun a download keeps the phone', async ({ phone, context, server }) => {
  await started(phone)
  const download = phone.waitForEvent('download')
  // An address that turns into a download starts like leaving the page, yet the page stays. The
  // app must not give the phone up for it.
  await phone.evaluate(() => location.assign('files/releases/pages.wgt'))
  await (await download).cancel()
  // The one lock held is the window's claim to the phone. It is polled, since it may be let go and
  // taken again.
  await expect.poll(() => phone.evaluate(async () => (await navigator.locks.query()).held?.length)).toBe(1)
  const second = await context.newPage()
  await second.goto(server.address)
  await expect(second.getByText('澜启已在另一个窗口打开')).toBeVisible()
})

test('the password outlasts a restart: an expired session is renewed without asking', async ({
  member,
  restart,
  server,
}) => {
  // Ends the token's life on the server, then opens a page that needs the session. A new token
  // with the member still signed in means that the app renewed it by itself.
  const isRenewed = async (phone: Page) => {
    const token = await read(phone, 'public_tk')
    await server.session('expire')
    await open(phone, 'html/common/money/index')
    await expect.poll(() => read(phone, 'public_tk')).not.toBe(token)
    expect(await read(phone, 'is_login')).toBe('1')
  }
  await isRenewed(member) // so the password has reached the disk
  const token = await read(member, 'public_tk')
  const again = await restart()
  await started(again)
  // The same token as before: the restart didn't sign in anew, so the renewal that follows has to
  // use the password that was stored.
  expect(await read(again, 'public_tk')).toBe(token)
  await isRenewed(again)
})

test('a full disk is told, and the phone is as it was when there is room again', async ({ phone }) => {
  await started(phone)
  await phone.evaluate(async () => {
    window.pageHost.store.set('note', 'kept')
    await window.pageHost.store.saved()
    // Session storage outlasts a reload of the tab, so it can tell the script below whether the
    // disk is full.
    sessionStorage.setItem('disk', 'full')
  })
  // Runs before the app at every load from now on, and does nothing once the flag is gone.
  await phone.addInitScript(() => {
    if (!sessionStorage.getItem('disk')) return
    indexedDB.open = () => {
      throw new DOMException('Encountered full disk', 'QuotaExceededError')
    }
  })
  await phone.reload()
  await expect(phone.getByRole('heading', { name: '存储空间已满' })).toBeVisible()
  expect(await phone.evaluate(() => 'pageHost' in window)).toBe(false)
  // Makes room again: at the next load `indexedDB.open` stays as the browser made it.
  await phone.evaluate(() => sessionStorage.clear())
  await phone.getByRole('button', { name: '重试' }).tap()
  await started(phone)
  expect(await read(phone, 'note')).toBe('kept')
})

test('a member learns that the browser has emptied the store', async ({ phone }) => {
  await started(phone)
  await phone.evaluate(() => void indexedDB.deleteDatabase('store')) // done once the app lets go of it
  // The deletion waits while the app holds its connection. The reload ends that, and the next
  // start finds the store empty.
  await phone.reload()
  await expect(phone.getByRole('alertdialog')).toContainText('浏览器清除了保存在本机的资料')
})

test('a member learns at the next start that the browser has emptied the store meanwhile', async ({
  phone,
  context,
  server,
}) => {
  await started(phone)
  const devtools = await context.newCDPSession(phone)
  // Empties the store under the running app, without a reload.
  await devtools.send('Storage.clearDataForOrigin', {
    origin: new URL(server.address).origin,
    storageTypes: 'indexeddb',
  })
  // The first write finds the disk closed.
  const write = () =>
    phone.evaluate(() => {
      // A random value, so that every attempt has something new to write.
      window.pageHost.store.set('note', `${Math.random()}`)
      return window.pageHost.store.saved()
    })
  // Repeats until a write succeeds, which shows that the app has opened its store again.
  await expect(write).toPass()
  await phone.reload()
  await expect(phone.getByRole('alertdialog')).toContainText('浏览器清除了保存在本机的资料')
  // The loss is told once; the start after that is silent.
  await phone.reload()
  await started(phone)
  await expect(phone.getByRole('alertdialog')).toBeHidden()
})

test('a picture can be added while the disk is full', async ({ member }) => {
  await member.evaluate(() => {
    // Every `put` fails from here on, while reading still works. The member signed in before that.
    IDBObjectStore.prototype.put = () => {
      throw new DOMException('Encountered full disk', 'QuotaExceededError')
    }
  })
  await open(member, 'html/common/complaint/add')
  await addPicture(member, '请上传图片')
  await expect(front(member).locator('img')).toHaveCount(1)
})

test('what the app writes as it is closed is there at the next start, and nothing older comes back', async ({
  member,
  server,
}) => {
  await member.evaluate(() => {
    addEventListener('pagehide', () => {
      // The writes come in microtasks, after the listener itself has returned, so the app can't
      // count on having seen everything by the time of its own `pagehide`.
      for (const name of ['first', 'second'])
        void Promise.resolve().then(() => window.pageHost.store.set(name, '一句话'.repeat(5000)))
    })
  })
  // Leaving for a blank page fires `pagehide` without starting the app again.
  await member.goto('about:blank')
  await member.goto(server.address)
  await started(member)
  // 3 characters repeated 5000 times make 15,000, so a value that was cut short would show.
  for (const name of ['first', 'second']) expect(await read(member, name)).toHaveLength(15_000)

  await member.evaluate(() => {
    window.pageHost.store.set('first', '新')
    return window.pageHost.store.saved()
  })
  await member.reload()
  await started(member)
  // The listener went with the old document, so only an outdated copy from the earlier closing
  // could bring the long text back.
  expect(await read(member, 'first')).toBe('新')
})

test('what was kept at closing outlasts a start that got no further than its first write', async ({ phone }) => {
  await started(phone)
  await phone.evaluate(() => addEventListener('pagehide', () => window.pageHost.store.set('note', '最后一句')))
  await phone.addInitScript(() => {
    // Only the first load after this is disturbed: the mark in session storage lets all later ones
    // through.
    if (sessionStorage.getItem('starts')) return
    sessionStorage.setItem('starts', '1')
    const { transaction } = IDBDatabase.prototype
    let writes = 0
    IDBDatabase.prototype.transaction = function (names, mode, how) {
      // The counter is 0 at the first write, which passes; every later one throws, as if the app
      // had ended there.
      if (mode === 'readwrite' && writes++) throw new Error('The app has ended.')
      return transaction.call(this, names, mode, how)
    }
  })
  await phone.reload()
  await started(phone)
  // This start is undisturbed and has to find the note, though the one before may have stored only
  // a part.
  await phone.reload()
  await started(phone)
  expect(await read(phone, 'note')).toBe('最后一句')
})

test('a disk that never comes leads to a word on what to do', async ({ page, server }) => {
  await page.addInitScript(() => {
    // A request whose events never fire: the app gets neither a store nor an error, and has to
    // notice the silence by itself.
    indexedDB.open = () => ({}) as IDBOpenDBRequest
  })
  await page.goto(server.address)
  await expect(page.getByText('请关闭此页面，再重新打开')).toBeVisible()
})
