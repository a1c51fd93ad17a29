/*
 * Runs the device functions of a page against a simulated phone: picking and shrinking pictures,
 * downloads, position, installing, files and scripts. Each test opens a blank page, starts an
 * action, lets the phone's time pass and then looks at the callbacks, the toasts and the stored
 * files. The stored files are a map from path to content that tests also fill beforehand. Without
 * the passing of time, most results would not have arrived yet.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { testPhone } from '../../testing'

// Stands in for the real shrinking and appends the options to the content, so that tests can read
// from the stored file what was asked for.
vi.mock('../pictures/shrink', () => ({
  shrink: async (file: Blob, how: object) => new Blob([`${await file.text()} ${JSON.stringify(how)}`]),
}))
// Spies on shared objects would otherwise reach into the next test.
afterEach(() => void vi.restoreAllMocks())

async function openPage(start: Parameters<typeof testPhone>[0] = {}) {
  const phone = testPhone(start)
  return { ...phone, page: await phone.blankPage() }
}

test('gallery copies what was picked under paths of the phone', async () => {
  const { page, device, pass } = await openPage()
  device.pictures = [new Blob(['一'], { type: 'image/jpeg' }), new Blob(['二'], { type: 'image/png' })]
  const picked = vi.fn()

  page.gallery(picked, true)
  await pass()
  // The names are made up by the phone, so only the folder and the ending are checked; the ending
  // follows the type of the blob.
  expect(picked).toHaveBeenCalledExactlyOnceWith([
    expect.stringMatching(/^_doc\/.*\.jpg$/),
    expect.stringMatching(/^_doc\/.*\.png$/),
  ])
  expect(await device.contents.get(picked.mock.calls[0][0][1])?.text()).toBe('二')
})

// Picking nothing and failing to pick end alike: one toast, and no callback.
test.each([
  ['is cancelled', async () => []],
  ['fails', () => Promise.reject(new Error('closed'))],
])('a gallery that %s calls nobody back', async (_how, pickPictures) => {
  const { page, device, toasts, pass } = await openPage()
  device.pickPictures = pickPictures
  const picked = vi.fn()

  page.gallery(picked)
  await pass()
  expect([toasts, picked.mock.calls]).toEqual([['取消选择图片'], []])
})

test('a page that has closed hears nothing of its pictures', async () => {
  const { page, device, pass } = await openPage()
  device.pictures = [new Blob(['一'])]
  const picked = vi.fn()

  page.gallery(picked)
  // The page closes before any time has passed, so the picked picture arrives when nobody may hear
  // of it.
  page.closePage()
  await pass()
  expect(picked).not.toHaveBeenCalled()
})

test('imgZip always shrinks to quality 50', async () => {
  const { page, device, pass } = await openPage()
  device.contents.set('_doc/a.jpg', new Blob(['图']))
  const [ok, fail] = [vi.fn(), vi.fn()]

  // The quality of 90 is ignored and 0.5 reaches the shrinking, while the width of 50% becomes a
  // scale of 50.
  page.imgZip('_doc/a.jpg', '_documents/b.jpg', { width: '50%', quality: 90 } as object, ok, fail)
  page.imgZip('_doc/missing.jpg', '_documents/c.jpg', {}, ok, fail)
  await pass()
  expect(ok).toHaveBeenCalledExactlyOnceWith({ target: '_documents/b.jpg', size: expect.any(Number) })
  expect(await device.contents.get('_documents/b.jpg')?.text()).toBe('图 {"quality":0.5,"scale":50}')
  expect(fail).toHaveBeenCalledOnce()
})

// Only a percentage sets the scale; pixels and auto leave the picture at its full size.
test.each([
  ['50%', 50],
  ['800px', 100],
  ['auto', 100],
])('a width of %s makes a picture %s per cent as large', async (width, scale) => {
  const { page, device, pass } = await openPage()
  device.contents.set('_doc/a.jpg', new Blob(['图']))
  page.imgZip('_doc/a.jpg', '_doc/b.jpg', { width })
  await pass()
  expect(await device.contents.get('_doc/b.jpg')?.text()).toContain(`"scale":${scale}}`)
})

test('a refusal in place of a file is not kept as the file', async () => {
  const { page, device, pass } = await openPage({ replies: { 'a.pdf': { err_code: 1, msg: '没有权限' } } })
  const told: unknown[] = []
  page.downLoad('http://files.test/a.pdf', {}, (task, status) => told.push([task.state, status, task.refusal]))
  await pass()
  // The download still ends in state 4, but with status 0 and the server's words as refusal, and
  // nothing is written.
  expect([told.at(-1), device.contents.size]).toEqual([[4, 0, '没有权限'], 0])
})

test('downLoad keeps the file under a name of its own and tells every state', async () => {
  const { page, device, pass } = await openPage({
    replies: { 'files/%E5%90%88%E5%90%8C.pdf': '内容', 'gone.pdf': 404 },
  })
  // Takes the name that the download would get, so that the new file has to move to "(1)" and the
  // old one keeps its content.
  device.contents.set('_downloads/合同.pdf', new Blob(['旧']))
  const told: unknown[] = []

  page.downLoad('http://files.test/files/合同.pdf', {}, (task, status) =>
    told.push([task.state, status, task.filename]),
  )
  await pass()
  expect(told).toEqual([
    [1, 0, ''],
    [4, 200, '_downloads/合同(1).pdf'],
  ])
  expect(await device.contents.get('_downloads/合同(1).pdf')?.text()).toBe('内容')

  page.downLoad('http://files.test/gone.pdf', {}, (task, status) => told.push([task.state, status, task.filename]))
  await pass()
  // A status other than 200 is passed on as it came, and filename stays empty because no file was
  // written.
  expect(told.at(-1)).toEqual([4, 404, ''])
  // The old file and the one download that succeeded.
  expect(device.contents.size).toBe(2)
})

test('a position is asked for once more, but not on iOS', async () => {
  const outcomes = []
  for (const system of ['android', 'ios'] as const) {
    const { page, device, toasts, pass } = await openPage({ system })
    device.position = vi.fn(() => Promise.reject(new Error('没有定位权限')))
    page.pos_location(() => {})
    await pass()
    outcomes.push([vi.mocked(device.position).mock.calls.length, toasts])
  }
  // Android tries twice but tells the member once; iOS stops after the first failure.
  expect(outcomes).toEqual([
    [2, ['没有定位权限']],
    [1, ['没有定位权限']],
  ])
})

test('an installed package goes and the app starts anew; a failed one stays', async () => {
  const { page, device, toasts, pass } = await openPage()
  device.contents.set('_doc/new.wgt', new Blob(['包']))
  device.restart = vi.fn()
  // Kept so that the second half can put the working install back after the failing one.
  const { install } = device

  device.install = () => Promise.reject(new Error())
  page.install('_doc/new.wgt')
  await pass(3500)
  // The package is still stored after the failure, which is what lets the same path be installed
  // again below.
  expect([toasts, device.contents.size]).toEqual([['安装失败，请重试'], 1])

  device.install = install
  page.install('_doc/new.wgt')
  await pass()
  // After a success the package is deleted, so no file is left.
  expect([toasts.at(-1), device.contents.size]).toEqual(['安装成功', 0])
  expect(device.restart).toHaveBeenCalledOnce()
})

test('writeFile makes a new file, and leaves what is there', async () => {
  const { page, device, pass } = await openPage()
  device.contents.set('_downloads/old.txt', new Blob(['旧']))
  const entries: string[] = []

  page.openDir(({ root }) => {
    for (const path of ['old.txt', 'new.txt']) page.writeFile(root, path, ({ fullPath }) => entries.push(fullPath))
  })
  await pass()
  // Sorted, because the order in which the two callbacks come isn't part of the rule. An existing
  // file is handed over as well, with its content untouched.
  expect(entries.sort()).toEqual(['_downloads/new.txt', '_downloads/old.txt'])
  expect(await device.contents.get('_downloads/old.txt')?.text()).toBe('旧')
})

test('no foreign script gets in', async () => {
  const { page, toasts } = await openPage()
  page.loadJs('https://else.test/map.js')
  // No time has to pass here: the refusal comes at once, and no script element is added to the
  // page.
  expect([toasts, page.view.element.querySelector('script')]).toEqual([['脚本加载失败'], null])
})

test('base64 gives a data address', async () => {
  const { page, device, pass } = await openPage()
  device.contents.set('_doc/a.png', new Blob(['abc'], { type: 'image/png' }))
  const text = new Promise((done) => page.base64('_doc/a.png', done))
  await pass(10)
  // "YWJj" is "abc" in base64, and the type in front comes from the stored blob.
  expect(await text).toBe('data:image/png;base64,YWJj')
})
