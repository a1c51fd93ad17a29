/** Files that the member fetches from the server. */
import './download.css'
import type { Page } from '../../common/page'
import { pictureUrl } from '../../common/pictures/picture_address'
import { type DownloadTask, downloaded, isElse, STATE } from '../../common/runtime/downloads'
import { dirs, fileInfo } from '../../common/text/file_names'
import { phone } from '../../platform/current'
import { makeLayer } from '../../platform/dialogs/layer'
import { make } from '../../platform/make'

const PICTURES = ['.jpg', '.png', '.jpeg', '.gif']

/**
 * Fetches a file and offers to open it. Pictures go to the gallery instead, and a file that is there already is opened
 * as it is. `name` is without an ending: that comes from the address, which is '' where the server has no file.
 *
 * With `anew` pictures are files like all others, and one that is there already can be fetched again.
 */
export async function downloadAndOpen(page: Page, address: string, name: string, { anew = false } = {}): Promise<void> {
  if (!address) return void page.toast('暂无文件')
  const ending = `.${address.slice(address.lastIndexOf('.') + 1)}`
  const path = dirs().downloads + `${name}${ending}`.replace(/[/\\]/g, '_')
  const isPicture = !anew && PICTURES.includes(ending)

  const known = isPicture ? undefined : await phone.files.read(path)
  // An earlier version of the app kept whatever came.
  if (known && !(await isElse(known, path))) {
    const buttons = anew ? { no: '关闭', yes: '继续下载' } : { no: '取消', yes: '直接打开' }
    if (!(await page.showConfirm(`文件路径:${path}`, { title: '已经存在文件', ...buttons }))) return
    if (!anew) return open(page, path, known)
  }

  const file = await fetchSeen(page, address, path)
  if (!file) return
  if (isPicture || anew) page.toast('下载完成')
  else await page.showAlert('下载完成')
  if (isPicture) {
    await phone.saveToGallery(fileInfo(path).file, file)
    return phone.dialogs.toast('已保存至相册', 2000)
  }
  const words = { title: '下载完成', yes: '打开', no: '取消' }
  if (await page.showConfirm(`是否打开文件？\n 路径:${path}`, words)) await open(page, path, file)
}

/** The same for a path of the server's, under the name that it has there: "upload/rules.final.pdf" becomes "rules.pdf". */
export const downloadPath = (page: Page, path?: string | null) =>
  downloadAndOpen(page, pictureUrl(path), fileInfo(`${path ?? ''}`).file.split('.')[0])

const open = ({ showAlert }: Page, path: string, file: Blob) =>
  phone
    .openFile(fileInfo(path).file, file)
    .catch((error) => showAlert(`无法打开文件${error instanceof Error ? error.message : error}`))

/**
 * Saves a picture of the server in the gallery and tells how that went. Gives it, for who wants to read a code in it.
 */
export async function savePicture(
  page: Page,
  address: string,
  {
    saved,
    failed,
    path,
  }: {
    /** Default: a success isn't told. */
    saved?: string
    failed: string
    /** Default: the name that the address has, in the downloads. */
    path?: string
  },
): Promise<Blob | undefined> {
  const picture = await fetched(address, path, page.ended)
  if (!picture) return void page.toast(failed)
  await phone.saveToGallery(picture.name, picture.content)
  if (saved) page.toast(saved)
  return picture.content
}

/** The file, or nothing when it failed. Once the signal is aborted, whoever waits for it simply stops. */
async function fetched(
  address: string,
  filename: string | undefined,
  ended: AbortSignal,
  heard?: (task: DownloadTask) => void,
) {
  const { filename: path, status } = await downloaded(address, ended, { filename, heard, isForNow: true })
  const content = status === 200 ? await phone.files.read(path) : undefined
  return content && { name: fileInfo(path).file, content }
}

/** Shows over the page how much has come. The back key and its button call it off. */
async function fetchSeen({ ended, layOver, onBack, toast }: Page, address: string, path: string) {
  const stop = new AbortController()
  const label = make('b', {}, '等待下载')
  const section = make('section', { class: 'phone-download' }, label, make('button', { click: cancel }, '取消'))
  const layer = makeLayer({ role: 'progressbar', name: '正在下载' }, section)
  const takeAway = layOver(layer)
  const stopBack = onBack(cancel)

  function show({ share, state }: DownloadTask) {
    if (state !== STATE.connected && state !== STATE.receiving) return
    const percent = Math.trunc(share * 100)
    label.textContent = `${percent}%`
    layer.setAttribute('aria-valuenow', `${percent}`)
    section.style.setProperty('--share', `${percent}%`)
  }
  function end() {
    takeAway()
    stopBack()
  }
  function cancel() {
    stop.abort()
    end()
    return true
  }

  const file = await fetched(address, path, AbortSignal.any([ended, stop.signal]), show)
  end()
  if (!file) toast('下载失败，请重试')
  return file?.content
}
