import type { Page } from '../../common/page'
import { random } from '../../common/text/random'
import { phone } from '../../platform/current'
import { PICKED } from '../../platform/storage/cache'
import { choosePictures } from '../../ui/media/pictures'

/** A picture as it lies in the gallery, with the name that the server hears. */
export interface NamedPicture {
  path: string
  name: string
}

/** Minutes have to be read: their pictures go as they are. */
export async function pickPicture(page: Page): Promise<NamedPicture | undefined> {
  const [picture] = await choosePictures(page, false)
  if (!picture) return
  const name = picture instanceof File ? picture.name.replace(/[/\\]/g, '_') : `${random()}.jpg`
  const path = `${PICKED}${random(12)}/${name}`
  await phone.files.writeForNow(path, picture)
  return { path, name }
}
