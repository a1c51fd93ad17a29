/** Pictures that the member picks to send them. */
import type { Picture } from '../../common/calls'
import type { Page } from '../../common/page'
import { scaleBySize, shrink } from '../../common/pictures/shrink'
import { random } from '../../common/text/random'
import { phone } from '../../platform/current'
import { deletePassing, writePassing } from '../../platform/storage/cache'

export interface PictureOptions {
  /** Start of their path. Default "_documents/upbusiness/". */
  folder?: string
  /** Of the JPEG, in percent. Default 50, by size 80. */
  quality?: number
  /** Larger files lose more of their width and height: photos of documents, pictures of a chat. */
  bySize?: boolean
  /** Title of a sheet that offers the camera too; default: the gallery at once. */
  sheet?: string
  /** What that sheet calls the gallery. Default "从手机相册选择". */
  gallery?: string
  /** Told when nothing was picked in the gallery. Default "取消选择图片", after a sheet nothing. */
  none?: string
  /** A toast tells what was chosen in that sheet. */
  tells?: boolean
  /**
   * A picture that can't be compressed: "original" warns and sends it as it is, "alert" warns and drops it, "reason"
   * tells why and drops it, "silent" leaves that to the caller. Default "alert".
   */
  failed?: 'original' | 'alert' | 'reason' | 'silent'
}

/** As the companies' server wants them: small, or as they are. */
export const FOR_COMPANY: PictureOptions = { folder: '_doc/', quality: 25, failed: 'original' }

export interface PickedPicture extends Picture {
  /** From 1 on, in the order of picking. No other picture of the field gets it, also when this one is removed. */
  number: number
}

/** Lets the member choose in the gallery or, with a sheet, take a photo. */
export async function choosePictures(
  { showSheet, toast }: Page,
  several: boolean,
  { sheet, gallery = '从手机相册选择', none = sheet ? '' : '取消选择图片', tells }: PictureOptions = {},
): Promise<Blob[]> {
  const ways = ['拍照', gallery]
  const way = sheet ? await showSheet(ways, { title: sheet }) : 1
  if (tells) toast(ways[way] ?? '取消选择', false, 1000) // soon over: as long as it stands, no other is shown
  if (way < 0) return []
  if (way === 0) return phone.takePhoto().then((photo) => (photo ? [photo] : []))
  const chosen = await phone.pickPictures(several)
  if (!chosen.length && none) toast(none)
  return chosen
}

interface KeptPicture extends Picture {
  /** For who sends it as text: `dataUrl(picture.content)`. */
  content: Blob
}

/** Compresses a picture and keeps it on the phone for as long as the page is open, at most until the next start. */
export async function keepPicture(
  { ended, showAlert }: Page,
  file: Blob,
  { folder = '_documents/upbusiness/', bySize, quality = bySize ? 80 : 50, failed = 'alert' }: PictureOptions = {},
): Promise<KeptPicture | undefined> {
  const scale = bySize ? scaleBySize(file.size) : 100
  const content = await shrink(file, { quality: quality / 100, scale }).catch(async (error: Error) => {
    // The others of the form needn't wait for that.
    if (failed === 'reason') void showAlert(error.message)
    else if (failed !== 'silent')
      await showAlert(failed === 'original' ? '此图压缩失败，图片过大可能导致上传失败！' : '压缩失败')
    return failed === 'original' ? file : undefined
  })
  if (!content) return
  const path = `${folder}${random()}.jpg`
  await writePassing(phone.files, path, content)
  const address = URL.createObjectURL(content)
  const forget = () => {
    URL.revokeObjectURL(address)
    deletePassing(phone.files, path).catch(() => {}) // a damaged disk keeps it
  }
  if (ended.aborted) forget()
  else ended.addEventListener('abort', forget)
  return { path, address, content }
}

/** File parts of an upload, each under the path of its picture. */
export const byPath = (pictures: readonly Picture[]) =>
  pictures.map((picture): [string, Picture] => [picture.path, picture])

/** File parts of an upload, each under the number of its picture. */
export const numbered = (pictures: readonly PickedPicture[]) =>
  pictures.map((picture): [string, Picture] => [`${picture.number}`, picture])
