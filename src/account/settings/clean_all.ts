/**
 * Empties the cache and the app's private folder, then starts the app anew. What lies in sub-folders stays. No page has
 * a button for it.
 */
import type { Page } from '../../common/page'
import { dirs } from '../../common/text/file_names'
import { phone } from '../../platform/current'

/** Cut, not rounded. */
const cut = (number: number, places: number) => Math.trunc(number * 10 ** places) / 10 ** places

/** "0.5KB", "3MB"; nothing for next to nothing. */
export function sizeText(bytes: number) {
  const kilobytes = bytes / 1024
  if (kilobytes < 0.01) return ''
  if (kilobytes < 20) return `${cut(kilobytes, 5)}KB`
  return kilobytes < 2048 ? `${cut(kilobytes, 1)}KB` : `${cut(kilobytes / 1024, 1)}MB`
}

async function ownFiles() {
  const { doc } = dirs()
  return (await phone.files.list(doc)).filter((path) => !path.slice(doc.length).includes('/'))
}

const textOf = (failure: unknown) => (failure instanceof Error ? failure.message : `${failure}`)

/** One file after another: a phone has better things to do. */
async function measure() {
  let bytes = await phone.cacheSize()
  for (const path of await ownFiles()) bytes += (await phone.files.read(path))?.size ?? 0
  return bytes
}

export async function cleanAll({ after, showAlert, showConfirm, startWaiting, toast, waiting }: Page) {
  const measured = await waiting('正在计算缓存...', measure()).catch((failure) => void showAlert(textOf(failure)))
  if (measured === undefined) return
  const size = sizeText(measured)
  if (!size) return toast('系统暂无缓存')
  if (!(await showConfirm(`app现有系统缓存${size},是否立即进行清除？`, { title: '提示' }))) return

  const done = startWaiting('正在清理缓存...')
  try {
    await phone.clearCache()
    for (const path of await ownFiles()) {
      await phone.files.delete(path).catch((failure) => showAlert(textOf(failure)))
    }
  } catch (failure) {
    return showAlert(textOf(failure))
  } finally {
    done()
  }
  await showAlert('清除缓存成功，请点击“确定”重启应用', { button: '确定' })
  startWaiting('正在关闭...')
  after(1000, phone.restart)
}
