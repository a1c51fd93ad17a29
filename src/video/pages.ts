/*
 * Gives each page address here a function that calls `unbuilt` with the Chinese title of the page.
 * Since the call sits inside an arrow function, nothing is made when the table is read, only when
 * an entry is called. Titles needn't differ: `live` and `live_video` share one.
 */
import type { PageTable } from '../common/screen'
import { unbuilt } from '../ui/unbuilt'

/**
 * Some keys, such as `studio` and `video_detail`, also stand in the tables under `studio` and
 * `rewards`, where they lead to components.
 */
export const pages: PageTable = {
  'html/common/lcs_star/live': () => unbuilt('直播'),
  'html/common/lcs_star/live_video': () => unbuilt('直播'),
  'html/common/lcs_star/my_live': () => unbuilt('我的直播'),
  'html/common/lcs_star/apply_live': () => unbuilt('直播申请'),
  'html/common/lcs_star/rtmp_push': () => unbuilt('直播推流'),
  'html/common/lcs_star/star': () => unbuilt('明星理财师'),
  'html/common/lcs_star/fqr_star': () => unbuilt('明星发起人'),
  'html/common/lcs_star/fqr_star_reward': () => unbuilt('明星发起人奖励榜单'),
  'html/common/lcs_star/lcs_star_reward': () => unbuilt('明星人气榜奖励'),
  'html/common/lcs_star/star_choose': () => unbuilt('榜单选择'),
  'html/common/lcs_star/fqr_explain': () => unbuilt('奖励说明'),
  'html/common/lcs_star/star_explain': () => unbuilt('奖励说明'),
  'html/common/lcs_star/upload': () => unbuilt('视频上传'),
  'html/common/lcs_star/recording': () => unbuilt('视频制作'),
  'html/common/lcs_star/studio': () => unbuilt('工作室'),
  'html/common/lcs_star/one_video': () => unbuilt('视频'),
  'html/common/lcs_star/other': () => unbuilt('个人主页'),
  'html/common/lcs_star/other_video': () => unbuilt('视频'),
  'html/common/lcs_star/fans_list': () => unbuilt('粉丝'),
  'html/common/lcs_star/video_reward': () => unbuilt('视频'),
  'html/common/lcs_star/video_detail': () => unbuilt('观看视频'),
}
