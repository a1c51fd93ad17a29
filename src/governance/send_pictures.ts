import { changeCompany } from '../common/company'
import type { Page } from '../common/page'
import { unescaped } from '../common/server/reply'
import type { Fields } from '../common/text/form_body'
import { numbered, type PickedPicture } from '../ui/media/pictures'

/** `changeCompany` with pictures, each under its number. A box tells why they were refused. */
export function sendPictures(
  page: Page,
  call: string,
  pictures: readonly PickedPicture[],
  fields: Fields,
  { tell = page.showAlert, done = page.toast, ...how }: Parameters<typeof changeCompany>[3],
) {
  return changeCompany(page, call, fields, {
    files: numbered(pictures),
    waiting: '正在提交',
    // Some of these servers escape their words.
    tell: (msg) => tell(unescaped(`${msg ?? ''}`)),
    done: (msg) => done(unescaped(`${msg ?? ''}`)),
    ...how,
  })
}
