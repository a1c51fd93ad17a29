/*
 * Serves one fixed page that says the app is up to date.
 */
import { page, type ServerPages, text } from '../server/page_template'

export const pages: ServerPages = {
  'sappUrl3/tavoapp/PageMeeting/check_update': page('检测更新', text('已是最新版本', '当前版本 1.0.0，无需更新。')),
}
