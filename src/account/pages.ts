/*
 * Maps three paths to pages that `unbuilt` makes from a title alone.
 */
import type { PageTable } from '../common/screen'
import { unbuilt } from '../ui/unbuilt'

export const pages: PageTable = {
  'html/common/edit': () => unbuilt('个人中心'),
  'html/common/edit_what': () => unbuilt('修改昵称'),
  'html/common/tailoring': () => unbuilt('裁剪头像'),
}
