/*
 * Runs downloads on a simulated phone and checks what the member is told, what is opened or put in
 * the gallery, and what stays stored. `start` sets up the server's replies, keyed by the last part
 * of the address, and a blank page to download from. A test then starts a download, calls `pass`
 * to let it run up to its next dialog, and answers that by tapping a button.
 */
import { expect, test, vi } from 'vitest'
import { testPhone } from '../../testing'
import { downloadAndOpen, savePicture } from './download'

async function start(replies = {}) {
  const phone = testPhone({ replies })
  const page = await phone.blankPage()
  const screen = phone.screen('blank')
  const download = async (address: string, name: string) => {
    // Not awaited: the promise can stay open until its dialogs are answered, which the tests do
    // only after this returns.
    void downloadAndOpen(page, address, name)
    await phone.pass()
  }
  return { ...phone, page, screen, download }
}

test('a document is kept under a safe name and opened; the second time it is there already', async () => {
  const { device, dialogs, download, requests } = await start({ 'rules.pdf': '章程' })
  // Slashes and backslashes become '_' and the ending comes from the address, so the name turns
  // into '.._章程_一.pdf' and can't lead out of the downloads.
  await download('http://files.test/rules.pdf', '../章程\\一')
  await dialogs.tap('知道了')
  expect(dialogs.text).toContain('下载完成是否打开文件？ 路径:_downloads/.._章程_一.pdf')
  await dialogs.tap('打开')
  expect(await device.opened.get('.._章程_一.pdf')?.text()).toBe('章程')

  await download('http://files.test/rules.pdf', '../章程\\一')
  expect(dialogs.text).toContain('已经存在文件')
  device.openFile = () => Promise.reject(new Error('没有程序'))
  await dialogs.tap('直接打开')
  expect(dialogs.text).toContain('无法打开文件没有程序')
  // The second time the kept file was used, without another request.
  expect(requests).toHaveLength(1)
})

test('with `anew` a picture is a file like others, and is fetched again when the member wants it', async () => {
  const { page, device, dialogs, requests, pass } = await start({ 'a.png': '图' })
  // The first round fetches the file and opens it. The second finds it there and stops at 关闭. The
  // third fetches it again and leaves the question whether to open it unanswered.
  for (const button of ['打开', '关闭', '继续下载']) {
    void downloadAndOpen(page, 'http://files.test/a.png', 'a', { anew: true })
    await pass()
    await dialogs.tap(button)
  }
  expect(dialogs.text).toContain('是否打开文件？')
  expect([[...device.opened.keys()], device.gallery.size, requests.length]).toEqual([['a.png'], 0, 2])
})

test('a picture goes to the gallery each time', async () => {
  const { device, toasts, download, requests, pass } = await start({ 'a.png': '图' })
  await download('http://files.test/a.png', 'x')
  await pass(4000)
  await download('http://files.test/a.png', 'x')
  expect(toasts.slice(0, 2)).toEqual(['下载完成', '已保存至相册'])
  // Both downloads were fetched but saved under the same name, so the gallery has one entry for
  // two requests.
  expect([...device.gallery.keys(), requests.length]).toEqual(['x.png', 2])
})

test('a small drawing is a picture, no page of a portal, and no number of comments before it holds the app up', async () => {
  // It begins with markup, as a portal's page would, behind 7000 characters of comments.
  const drawing = `${'<!---->'.repeat(1000)}<svg xmlns="http://www.w3.org/2000/svg"></svg>`
  const { device, download, pass } = await start({ 'a.png': drawing })
  await download('http://files.test/a.png', 'x')
  await pass(4000)
  expect([...device.gallery.keys()]).toEqual(['x.png'])
})

test('how much has come is shown; the back key calls it off', async () => {
  const { phone, device, screen, download, pass, toasts } = await start({ 'a.pdf': () => new Promise(() => {}) })
  let progress: ((share: number) => void) | undefined
  const { call } = device
  // Wrapped before the download starts, so that its `onProgress` is caught and the test can report
  // a share itself.
  device.call = (sent) => {
    progress = sent.onProgress
    return call(sent)
  }
  await download('http://files.test/a.pdf', 'a')
  expect(screen.text).toBe('等待下载取消')
  // 42.9 percent is cut to 42, not rounded to 43.
  progress?.(0.429)
  expect(screen.text).toBe('42%取消')
  phone.back()
  await pass()
  // The page is still open because the back key only called the download off. No failure is told,
  // since whoever waits for an aborted download simply stops.
  expect([screen.isOpen, screen.text, toasts, device.contents.size]).toEqual([true, '', [], 0])
})

// The number is a status; the two texts arrive as the content of a.pdf and have to be told from a
// real file.
test.each([500, '<!-- WLAN --><!DOCTYPE html><title>请先登录</title>', '{"code":504,"message":"upstream timeout"}'])(
  'a failure, or what a gateway sends in place of the file, is told and leaves nothing behind: %s',
  async (answer) => {
    const { device, screen, toasts, download } = await start({ 'a.pdf': answer })
    await download('http://files.test/a.pdf', 'a')
    expect([toasts, screen.text, device.contents.size]).toEqual([['下载失败，请重试'], '', 0])
  },
)

test.each([
  ['图', '保存成功', '图'],
  [404, '保存失败', undefined],
])('savePicture with the answer %s', async (answer, told, content) => {
  const { page, toasts, pass } = await start({ 'a.jpg': answer })
  const done = vi.fn()
  void savePicture(page, 'http://files.test/a.jpg', { saved: '保存成功', failed: '保存失败' }).then(done)
  await pass()
  // A failure resolves to undefined. If the promise had not settled, `calls[0]` would be missing
  // and this line would throw.
  expect([toasts, await done.mock.calls[0][0]?.text()]).toEqual([[told], content])
})
