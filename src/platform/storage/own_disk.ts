/** The phone's disk, and whether it still has what it should. `localStorage` outlives the database, and remembers. */
import { ServiceFailure } from '../host'
import { FULL } from './database'
import { type Disk, noDisk, openDisk } from './disk'

const MARK = 'has a store'
const EMPTIED = '浏览器清除了保存在本机的资料：请重新登录，本机的聊天记录已经无法找回'
const NO_DISK = '这个浏览器窗口不能保存数据（可能是无痕模式）：关闭后需要重新登录，聊天记录也会丢失'

export interface OwnDisk {
  disk: Disk
  /** What the member has to know of it. */
  warning?: string
}

/**
 * Opens the disk once `turn` has come. Fails when the phone's contents are there but can't be reached, as on a full
 * disk: then the app must not start as if it were new.
 */
export async function ownDisk(turn: Promise<void>): Promise<OwnDisk> {
  try {
    const disk = await openDisk(turn)
    const isEmptied = disk.isNew && isMarked()
    mark()
    return { disk, warning: isEmptied ? EMPTIED : undefined }
  } catch (error) {
    // A full disk hides the mark as well.
    if (isMarked() || (error instanceof ServiceFailure && error.message === FULL)) throw error
    return { disk: noDisk, warning: NO_DISK }
  }
}

/** Where a browser gives no database, it may give no `localStorage` either. */
function isMarked() {
  try {
    return !!localStorage.getItem(MARK)
  } catch {
    return false
  }
}
function mark() {
  try {
    localStorage.setItem(MARK, '1')
  } catch {} // full: the next start tries again
}
