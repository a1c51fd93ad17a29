import type { PageTable } from '../../common/screen'
import { unbuilt } from '../../ui/unbuilt'

export const pages: PageTable = {
  'html/vbqw/register/index': () => unbuilt('注册企业'),
  'html/vbqw/register/info': () => unbuilt('注册企业'),
  'html/vbqw/register/uploading': () => unbuilt('上传证明'),
}
