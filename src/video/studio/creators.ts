/** Lists of people who make videos. */
import { pictureUrl } from '../../common/pictures/picture_address'
import { news } from '../../common/shared/news'
import { settings } from '../../common/shared/settings'
import { listPage } from '../../ui/list_pages/list_page'
import type { Row } from '../../ui/look/rows'
import type { Creator } from '../videos'

/** The member follows somebody, or no longer. */
export const followed = news('followed')

/**
 * An empty introduction reads '无' just like a missing one, because of the `||`.
 */
export const creatorRow = ({ avatar_img, nick_name, user_intro }: Creator): Row => ({
  round: true,
  picture: pictureUrl(avatar_img),
  title: nick_name,
  lines: [`简介：${user_intro || '无'}`],
})

/**
 * Each row goes on to the creator's own page, which is handed the whole entry as it came from the
 * server. `creatorRow` is exported by itself so that other lists can show people in the same way.
 */
export const fans = listPage<Creator>(({ ask, openPage }) => ({
  title: '粉丝',
  ask: (p) => ask(`${settings.new_lanqi}video/GZS/my_fans`, { p }, { wait: true }),
  row: creatorRow,
  tap: (d) => openPage('html/common/lcs_star/other', { d }, { wait: true }),
}))
