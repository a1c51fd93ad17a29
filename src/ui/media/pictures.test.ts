/*
 * Runs the picking and keeping of pictures on a fake phone, from a single `keepPicture` call up to
 * a whole form with a picture field. Every test makes its own `testPhone`. Those with a form write
 * it into the shared `pages` table before they visit it, and put blobs into `device.pictures` for
 * the gallery to hand out; `phone.pass` then lets the compressing go on.
 */
import { expect, test, vi } from 'vitest'
import { pages } from '../../pages'
import { forgetPicked } from '../../platform/storage/cache'
import { testPhone } from '../../testing'
import { form, pictures } from '../forms/form'
import { keepPicture } from './pictures'

// A limit itself already gets the smaller scale: 204,799 bytes keep 80 percent, one byte more
// keeps 70. Likewise 46 turns into 42 exactly at 10 * 1024 * 1024.
test.each([
  [204_799, 80],
  [204_800, 70],
  [512_000, 60],
  [10_485_759, 46],
  [10_485_760, 42],
])('a picture of %i bytes keeps %i percent of its sides', async (bytes, scale) => {
  const phone = testPhone()
  const page = await phone.blankPage()
  const toJpeg = vi.spyOn(phone.device, 'toJpeg')
  await keepPicture(page, new Blob([new Uint8Array(bytes)], { type: 'image/png' }), { bySize: true })
  // No quality is given, so `bySize` alone raises the default from 50 to 80 percent, which reaches
  // the device as 0.8.
  expect(toJpeg.mock.calls[0][1]).toEqual({ quality: 0.8, scale })
})

test('a picture that was left behind when the app ended goes with the next start, its neighbours stay', async () => {
  const phone = testPhone()
  const page = await phone.blankPage()
  const { contents, files } = phone.device
  // Put there directly and not through `writePassing`, so the clean-up has no note of it and must
  // leave it, although it lies in the same folder as the picture.
  contents.set('_documents/chat.amr', new Blob())
  await keepPicture(page, new Blob(['x'], { type: 'image/png' }), { folder: '_documents/' })
  expect([...contents.keys()].filter((path) => /^_documents.*jpg$/.test(path))).toHaveLength(1)
  // The page is still open, so the clean-up tied to its end has not run: what goes here goes by
  // this call.
  await forgetPicked(files)
  expect([...contents.keys()]).toEqual(['_documents/chat.amr'])
})

test('a file that is no picture is refused in words for the member, not for the browser', async () => {
  const phone = testPhone()
  const page = await phone.blankPage()
  const kept = keepPicture(page, new Blob(['x'], { type: 'text/plain' }), { failed: 'reason' })
  await phone.pass()
  expect(phone.dialogs.text).toContain('手机无法读取这张图片，请换一张')
  await phone.dialogs.tap('知道了')
  expect(await kept).toBeUndefined()
})

test.each([
  ['waits for its pictures', 'image/png', [1]],
  ['stays when one of them is no picture', 'text/plain', []],
])('a form that is sent early %s', async (_what, type, sent) => {
  const send = vi.fn()
  pages['test/form'] = () =>
    form({ photos: pictures('照片') }, () => ({ title: '申请', submit: (it) => send(it.photos.length) }))
  const phone = testPhone()
  const page = await phone.visit('test/form')
  const { toJpeg } = phone.device
  // Slow enough for the form to be sent while its picture is still being compressed.
  phone.device.toJpeg = async (file) => {
    await new Promise((done) => setTimeout(done, 800))
    return toJpeg(file)
  }
  phone.device.pictures.push(new Blob(['x'], { type }))
  await page.tap('添加图片')
  await page.tap('提交')
  expect([send.mock.calls, phone.dialogs.text]).toEqual([[], '正在处理图片'])
  // The back key doesn't call off the waiting submit: with a proper picture, `send` is still
  // called with 1 afterwards.
  phone.phone.back()
  await phone.pass(800)
  expect(send.mock.calls.flat()).toEqual(sent)
})

test('whoever removes a picture by key hears so, and goes on from its neighbour', async () => {
  pages['test/form'] = () => form({ photos: pictures('照片') }, () => ({ title: '申请', submit: () => {} }))
  const phone = testPhone()
  const page = await phone.visit('test/form')
  phone.device.pictures.push(...['a', 'b', 'c'].map((it) => new Blob([it], { type: 'image/png' })))
  await page.tap('添加图片')
  await phone.pass(100)
  /** Removes the one at this place, and gives the name of what has the focus then. */
  async function remove(place: number) {
    const button = page.element.querySelectorAll<HTMLElement>('[aria-label=删除]')[place]
    // A click made by a script doesn't move the focus, so it is set first, as a key press would
    // have it.
    button.focus()
    button.click()
    await phone.pass(100)
    const focused = document.activeElement
    return focused?.getAttribute('aria-label') ?? focused?.textContent
  }
  // Of a, b and c the middle one goes; c moves up to the second place and takes the focus.
  expect([await remove(1), page.has('已删除，还有2张')]).toEqual(['查看图片2', true])
  // When the last in the row goes there is no follower, so the focus falls to the button that
  // adds, and so it does when none is left.
  expect([await remove(1), await remove(0)]).toEqual(['添加图片', '添加图片'])
})

test('who hears the screen is told of a picture that takes the place of another one, too', async () => {
  pages['test/form'] = () => form({ photo: pictures('照片', { max: 1 }) }, () => ({ title: '申请', submit: () => {} }))
  const phone = testPhone()
  const page = await phone.visit('test/form')
  async function choose(button: string) {
    phone.device.pictures = [new Blob(['a'], { type: 'image/png' })]
    await page.tap(button)
    await phone.pass(100)
  }
  await choose('添加图片')
  const news = page.element.querySelector('[role=status]') as Element
  const heard: (string | null)[] = []
  // The count stays 1, so the words are the same before and after. Watching for changes shows that
  // they were written anew; if the region were left alone, `heard` would stay empty.
  new MutationObserver(() => heard.push(news.textContent)).observe(news, {
    characterData: true,
    childList: true,
    subtree: true,
  })
  await choose('重新选择')
  expect(heard.at(-1)).toBe('已添加，现有1张')
})
