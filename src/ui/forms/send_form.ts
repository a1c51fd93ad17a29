import type { Page } from '../../common/page'
import type { Asked } from '../../common/server/reply'
import type { Fields } from '../../common/text/form_body'
import { numbered, type PickedPicture } from '../media/pictures'

/**
 * Sends a form that may have pictures, each under its number. The fields go as they are, without the session: these
 * servers know the member by other ones. Nothing is sent when a picture is needed and there is none.
 */
export async function sendForm(
  { ask, showAlert, toast, upload, waiting }: Page,
  url: string,
  fields: Fields,
  pictures: readonly PickedPicture[],
  { needsPicture = false } = {},
): Asked {
  if (pictures.length)
    return waiting('正在提交', upload(url, fields, numbered(pictures), { bare: true, say: showAlert }))
  if (!needsPicture) return waiting('正在提交', ask(url, fields, { bare: true, timeout: 10_000 }))
  toast('没有选择图片')
}
