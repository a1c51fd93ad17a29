import type { PageTable } from '../../common/screen'
import { unbuilt } from '../../ui/unbuilt'

export const pages: PageTable = {
  'html/vbqw/enterService/enterMall/getFunds/index': () => unbuilt('发行优先股'),
  'html/vbqw/enterService/enterMall/getFunds/prolist': () => unbuilt('我的项目'),
  'html/vbqw/enterService/enterMall/getFunds/publish': () => unbuilt('发行审查'),
  'html/vbqw/enterService/enterMall/getFunds/sign_agreement': () => unbuilt('签署协议'),
}
