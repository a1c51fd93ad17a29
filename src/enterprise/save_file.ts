import type { Page } from '../common/page'
import { STATE, startDownload } from '../common/runtime/downloads'
import { dirs } from '../common/text/file_names'

/** Keeps a file of the server among the downloads, and tells where. Default name: the one that it has there. */
export const saveFile = ({ ended, toast }: Page, address: string, name?: string) =>
  new Promise<void>((done) => {
    const filename = name && dirs().downloads + name
    startDownload(
      address,
      { filename },
      (task, status) => {
        if (task.state !== STATE.finished) return
        toast(status === 200 ? `下载成功: ${task.filename}` : (task.refusal ?? '下载失败，请重试'))
        done()
      },
      ended,
    )
  })
