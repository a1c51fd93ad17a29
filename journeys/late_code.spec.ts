/** Code that the app loads later than itself: there may be no network then, or another version of the app. */
import { cpSync, readFileSync, renameSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { addPicture, test as base, expect, front, open, read, startServer, tap } from './phone'

const test = base.extend<{ files: string }>({
  // biome-ignore lint/correctness/noEmptyPattern: the runner reads the fixtures that one needs out of this pattern
  files: async ({}, use, test) => {
    // A test changes these files, so it gets a copy in its own output folder, and the build stays
    // whole for the others.
    const files = test.outputPath('app')
    cpSync(join(process.env.BUILT!, 'dist'), files, { recursive: true })
    await use(files)
  },
  // Takes the place of the base's server, so that whatever asks for `server` gets the one that
  // serves the copy.
  server: async ({ files }, use) => {
    const server = await startServer(files)
    await use(server)
    await server.stop()
  },
})

/** None of the old files is there any more. */
function update(files: string) {
  // The folder and the page that names it change together. A fresh load finds its code under
  // `next`, while an app that is already open still asks for `assets` and gets nothing.
  renameSync(join(files, 'assets'), join(files, 'next'))
  const page = join(files, 'index.html')
  writeFileSync(page, readFileSync(page, 'utf8').replaceAll('./assets/', './next/'))
}

test('who has the app open while it is updated opens it anew, and nothing written is lost', async ({
  phone,
  files,
  server,
}) => {
  await phone.waitForFunction(() => 'pageHost' in window)
  // The server is down during the change, so no request meets a half-updated folder.
  await server.stop()
  update(files)
  await server.start()
  await phone.evaluate(() => window.pageHost.store.set('note', '写到一半'))
  await open(phone, 'html/common/notice/list')
  const box = phone.getByRole('dialog').filter({ hasText: '应用已更新，请重新打开' })
  await box.getByRole('button', { name: '重新打开' }).tap()
  // The old page has `pageHost` too; a source under `next/` shows that the new version is running.
  await phone.waitForFunction(() => 'pageHost' in window && !!document.querySelector('[src*="next/"]'))
  expect(await phone.evaluate(() => window.pageHost.store.get('note'))).toBe('写到一半')
  await open(phone, 'html/common/notice/list')
  await expect(front(phone)).toContainText('系统维护公告')
})

test('a form that was opened before an update can still be filled in and sent', async ({ zhou }) => {
  const fill = (name: string, text: string) => front(zhou).getByPlaceholder(name).fill(text)
  await open(zhou, 'html/common/realName/index')
  await fill('请输入您的姓名', '周宁')
  // The picker's code must have been fetched ahead. From the next step on, requests for assets get
  // a 404, and the address field can open with what is already there.
  await zhou.waitForFunction(() =>
    performance.getEntriesByType('resource').some(({ name }) => /region_picker.*js$/.test(name)),
  )
  await zhou.context().route('**/assets/**', (route) => route.fulfill({ status: 404 }))
  await fill('请输入您的证件号', '330106199001011234')
  await front(zhou).getByRole('textbox', { name: '常驻地址' }).tap()
  await zhou.getByRole('button', { name: '确认' }).tap()
  await fill('请输入理财师姓名', '王芳')
  await fill('请输入理财师电话', '13800000001')
  await tap(zhou, '提交')
  await zhou.getByRole('button', { name: '确认' }).tap()
  await read(zhou, '实名认证成功')
})

test('a picture waits where the code for it is missing, and can soon be chosen without a network', async ({
  member,
  context,
}) => {
  const form = 'html/common/complaint/add'
  const pictures = front(member).locator('img')
  const startAnew = async () => {
    await member.reload()
    await member.waitForFunction(() => 'pageHost' in window)
    await open(member, form)
  }
  // The block comes before the reload, as a page that already has the worker wouldn't ask for it
  // again.
  await member.route('**/jpeg.worker*', (route) => route.abort())
  await startAnew()
  await addPicture(member, '请上传图片')
  const box = member.getByRole('dialog').filter({ hasText: '网络繁忙，请稍后重试' })
  // The first retry still meets the block and must bring the box back. The second comes after the
  // block is lifted, and the picture appears without being chosen again.
  await box.getByRole('button', { name: '重试' }).tap()
  await expect(box).toBeVisible()
  await member.unroute('**/jpeg.worker*')
  await box.getByRole('button', { name: '重试' }).tap()
  await expect(pictures).toHaveCount(1)

  await startAnew()
  // The network may go once this code has been fetched; sooner, the picture could lack what it
  // needs.
  await member.waitForFunction(() =>
    performance.getEntriesByType('resource').some(({ name }) => name.includes('play_sound')),
  )
  await context.setOffline(true)
  await addPicture(member, '请上传图片')
  // Still one, as the reload began with an empty form.
  await expect(pictures).toHaveCount(1)
})
