import type { Page } from '../common/page'
import { random } from '../common/text/random'
import { phone } from '../platform/current'

/** In seconds. */
const LONGEST = 60

/**
 * The camera films, and the clip is kept where the member finds it again to send it. Gives an address that shows it for
 * as long as the page is open.
 */
export async function captureVideo({ ended, showAlert, toast }: Page): Promise<string | undefined> {
  const clip = await phone.takeVideo(LONGEST).catch(() => undefined)
  if (ended.aborted) return
  if (!clip) return void toast('取消录制')
  const name = `${random(12)}.${clip.type.split('/')[1] || 'mp4'}`
  try {
    await phone.files.writeForNow(`_downloads/video/${name}`, clip)
    await phone.saveToGallery(name, clip)
  } catch {
    return void toast('取消录制')
  }
  void showAlert('视频已保存至相册，可到工作室去上传视频')
  const address = URL.createObjectURL(clip)
  ended.addEventListener('abort', () => URL.revokeObjectURL(address))
  return address
}
