/** A network whose portal answers in place of the server, also for code. Browsers keep its page like the file itself. */
import { once } from 'node:events'
import { request as ask, createServer, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { test as base, expect, front, open } from './phone'

const PAGE = '<title>无线网络</title><script type="module" src="/portal.js"></script>请登录无线网络'

/**
 * The first two may be cached for an hour, so a wrong answer can outlive the portal. The third
 * never ends its response, so the request neither fails nor finishes. The last cuts the
 * connection, which the browser sees as a network error.
 */
const ANSWERS = {
  'a page': (response: ServerResponse) =>
    response.writeHead(200, { 'content-type': 'text/html', 'cache-control': 'max-age=3600' }).end(PAGE),
  'an error in JSON': (response: ServerResponse) =>
    response
      .writeHead(200, { 'content-type': 'application/json', 'cache-control': 'max-age=3600' })
      .end('{"code":429}'),
  'the beginning, and then nothing': (response: ServerResponse) =>
    response.writeHead(200, { 'content-type': 'text/javascript' }).write('//'),
  'a broken line': (response: ServerResponse) => response.destroy(),
}
/** What the server sends arrives so, and then nothing more. */
const NO_END = 'all but the end'

interface Portal {
  address: string
  /** It answers so for all paths that fit. Without a word it lets all through. */
  stands(before?: RegExp, answer?: keyof typeof ANSWERS | typeof NO_END): void
}

/**
 * Stands between browser and server: each request is either answered by the portal or passed on.
 * The two variables are read anew for each request, so `stands` works from the next one on, while
 * responses already begun stay as they are.
 */
const test = base.extend<{ portal: Portal }>({
  portal: async ({ server }, use) => {
    let taken: RegExp | undefined
    let answer: keyof typeof ANSWERS | typeof NO_END
    const portal = createServer((request, response) => {
      const { headers, method, url: path = '' } = request
      // The path includes the query, so a pattern can match there too. Patterns need to be without
      // the g flag, which would make `test` remember its last position.
      const isTaken = taken?.test(path)
      if (isTaken && answer !== NO_END) return void ANSWERS[answer](response)
      const passed = ask(new URL(path, server.address), { headers, method }, (reply) => {
        response.writeHead(reply.statusCode!, reply.headers)
        // Passes on the first piece without its last 100 bytes and never ends the response: of
        // 1000 bytes, 900 arrive and the browser goes on waiting.
        if (isTaken) reply.once('data', (piece) => response.write(piece.subarray(0, -100)))
        else reply.pipe(response)
      })
      request.pipe(passed.on('error', () => response.destroy()))
    }).listen(0, '127.0.0.1')
    // The system picks the port, which is known only once the server listens.
    await once(portal, 'listening')
    await use({
      address: `http://127.0.0.1:${(portal.address() as AddressInfo).port}/`,
      stands(before, how = 'a page') {
        taken = before
        answer = how
      },
    })
    // Responses that were never ended would otherwise hold their connections open after the test.
    portal.closeAllConnections()
    portal.close()
  },
})

for (const [what, path, answer] of [
  ['the first file', /index-.*js/, 'a page'],
  ['the first file', /index-.*js/, 'the beginning, and then nothing'],
  ['the code of the start', /start-.*js/, 'a page'],
  ['the code of the start', /start-.*js/, 'the beginning, and then nothing'],
  ['the settings', /settings/, 'an error in JSON'],
] as const)
  test(`who gets ${answer} in place of ${what} opens the app with one tap afterwards`, async ({ page, portal }) => {
    portal.stands(path, answer)
    // A file that never ends would hold up the load event, so the journey waits for no more than
    // the first answer.
    await page.goto(`${portal.address}?from=card`, { waitUntil: 'commit' })
    const again = page.getByRole('button', { name: '重试' })
    await expect(again).toBeVisible()
    portal.stands()
    // The wrong answer may still lie in the browser's cache, so the tap has to get past that as
    // well as ask again.
    await again.tap()
    await expect(page.getByText('用户协议与隐私条款')).toBeVisible()
    // Trying again must not lose the query with which the app was called.
    expect(new URL(page.url()).search).toBe('?from=card')
  })

for (const [what, path, answer] of [
  ['all looks', /assets.*css/, 'the beginning, and then nothing'],
  ['the page', /^\/$/, NO_END],
] as const)
  test(`who gets ${answer} in place of ${what} needs no tap afterwards`, async ({ page, portal }) => {
    portal.stands(path, answer)
    await page.goto(portal.address, { waitUntil: 'commit' })
    // The app is seen trying by itself while the portal still stands. Only then does the portal
    // step aside.
    await expect(page.getByText('正在重试…')).toBeVisible()
    portal.stands()
    await expect(page.getByText('用户协议与隐私条款')).toBeVisible()
  })

test("who was led to the portal's page by the button isn't led there again", async ({ page, portal }) => {
  const again = page.getByRole('button', { name: '重试' })
  // Without its settings the app offers the button. The portal's page can then appear only if the
  // tap asks for an address containing 'again'.
  portal.stands(/settings|again/)
  await page.goto(portal.address)
  await again.tap()
  await expect(page.locator('[src="/portal.js"]')).toBeAttached()
  // Now the page itself gets through and only the settings fail, so the button is back. This time
  // it has to lead into the app.
  portal.stands(/settings/)
  await page.goto(portal.address)
  await expect(again).toBeVisible()
  portal.stands()
  await again.tap()
  await expect(page.getByText('用户协议与隐私条款')).toBeVisible()
  // Whatever the button added to the address is gone once the app has started.
  expect(new URL(page.url()).search).toBe('')
})

test('who gets a broken line in place of the looks of the start has them soon', async ({ page, portal }) => {
  portal.stands(/start-.*css/, 'a broken line')
  await page.goto(portal.address, { waitUntil: 'commit' })
  await page.waitForFunction(() => 'pageHost' in window)
  const colour = () => page.evaluate(() => getComputedStyle(document.documentElement).getPropertyValue('--main'))
  // An empty property proves that the app runs without this stylesheet. It has to arrive later
  // without a reload.
  expect(await colour()).toBe('')
  portal.stands()
  await expect.poll(colour).not.toBe('')
})

test("a portal's page is neither the looks of a screen, nor its code, nor an update", async ({ page, portal }) => {
  await page.goto(portal.address)
  await page.waitForFunction(() => 'pageHost' in window)
  // Set only after the start, so it hits the stylesheets that screens fetch later.
  portal.stands(/\.css/)
  await open(page, 'html/common/notice/list')
  const title = front(page).getByRole('heading', { name: '公告' })
  const look = () => title.evaluate((it) => getComputedStyle(it).textAlign)
  // The heading is there although its stylesheet isn't. The centred text shows below that the
  // looks arrived without opening the screen again.
  expect(await look()).not.toBe('center')
  portal.stands()
  await expect.poll(look).toBe('center')

  const form = 'html/common/complaint/add'
  // Also answers for index.html, so that the portal's page could be mistaken for a new build of
  // the app.
  portal.stands(/assets|index.html/)
  await open(page, form)
  await expect(page.getByRole('status').filter({ hasText: '网络繁忙，请稍后重试' })).toBeVisible()
  await expect(page.getByText('应用已更新')).toBeHidden()
  portal.stands()
  // The same path once more: one failed attempt must not spoil later ones.
  await open(page, form)
  await expect(front(page)).toContainText('上传图片')
})
