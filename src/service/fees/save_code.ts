import { phone } from '../../platform/current'
import { qrPicture } from '../../ui/media/qr_code'

/** Saves a QR code as a picture in the gallery, for who has to scan it with this phone. It also stays in the app's files. */
export async function saveCode(text: string) {
  const name = `${Math.floor(Date.now() / 1000)}000.png`
  const picture = await qrPicture(text)
  await phone.files.writeForNow(`_doc/${name}`, picture)
  await phone.saveToGallery(name, picture)
}
