import type { Page } from '../../common/page'
import { choosePictures, keepPicture } from '../../ui/media/pictures'

/**
 * Lets the member take or choose a portrait, the `name`th on this page. The page that opens cuts a square out of it and
 * saves that.
 */
export async function changeAvatar(page: Page, name = 1) {
  const [photo] = await choosePictures(page, false, { sheet: '选择图片传入' })
  if (!photo) return
  // A large photo takes seconds, and nothing else tells that it was taken.
  const kept = await page.waiting('正在处理图片', keepPicture(page, photo, { folder: '_doc/', failed: 'silent' }))
  if (!kept) return page.toast('压缩失败')
  page.openPage('html/common/tailoring', { _files: { name, path: kept.path } })
}
