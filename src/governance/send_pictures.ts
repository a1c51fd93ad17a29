import { uploadForCompany } from '../common/company'
import type { Page } from '../common/page'
import { type Asked, unescaped } from '../common/server/reply'
import type { Fields } from '../common/text/form_body'
import { numbered, type PickedPicture } from '../ui/media/pictures'

/** Sends pictures for the chosen company, each under its number: `await sendPictures(page, 'BaseShareholder/dealCreate', chosen)`. */
export async function sendPictures(
  page: Page,
  call: string,
  pictures: readonly PickedPicture[],
  fields: Fields = {},
  how: Parameters<typeof uploadForCompany>[4] = {},
): Asked {
  const sent = uploadForCompany(page, call, fields, numbered(pictures), { say: page.showAlert, ...how })
  const reply = await page.waiting('正在提交', sent)
  if (reply) reply.msg = unescaped(`${reply.msg ?? ''}`)
  return reply
}
