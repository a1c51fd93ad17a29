import type { Page } from '../common/page'
import { downloaded } from '../common/runtime/downloads'
import { dirs } from '../common/text/file_names'

/** Fetches a file of the server while the member waits, and tells how that has ended: 200 is success. */
export const fetchFile = ({ ended, waiting }: Page, address: string, filename?: string) =>
  waiting('正在下载', downloaded(address, ended, { filename }))

/** Keeps a file of the server among the downloads, and tells where. Default name: the one that it has there. */
export async function saveFile(page: Page, address: string, name?: string) {
  const { filename, refusal, status } = await fetchFile(page, address, name && dirs().downloads + name)
  page.toast(status === 200 ? `下载成功: ${filename}` : (refusal ?? '下载失败，请重试'))
}
