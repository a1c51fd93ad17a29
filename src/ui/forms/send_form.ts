import type { ChangeOptions } from '../../common/change'
import type { Page } from '../../common/page'
import type { Fields } from '../../common/text/form_body'
import { numbered, type PickedPicture } from '../media/pictures'

/**
 * `page.change` for a form that may have pictures, each under its number. The fields go as they are, without the session:
 * these servers know the member by other ones.
 */
export const sendForm = (
  { change }: Page,
  url: string,
  fields: Fields,
  pictures: readonly PickedPicture[],
  how: ChangeOptions,
) =>
  change(url, fields, {
    bare: true,
    waiting: '正在提交',
    ...(pictures.length ? { files: numbered(pictures) } : { timeout: 10_000 }),
    ...how,
  })
