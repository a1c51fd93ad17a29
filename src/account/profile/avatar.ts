import type { Page } from '../../common/page'
import { choosePictures, keepPicture } from '../../ui/media/pictures'

/** Lets the member take or choose a portrait. The page that opens cuts a square out of it and saves that. */
export async function changeAvatar(page: Page) {
  const [photo] = await choosePictures(page, false, { sheet: '选择图片传入' })
  if (!photo) return
  const kept = await keepPicture(page, photo, { folder: '_doc/', failed: 'silent' })
  if (!kept) return page.toast('压缩失败')
  page.openPage('html/common/tailoring', { _files: { name: 1, path: kept.path } })
}
