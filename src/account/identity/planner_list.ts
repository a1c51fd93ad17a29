/*
 * Builds a list page of planners for the document that the opener passed in as `id_card` and
 * `id_card_type`. The rows and the search ask the same address with these two fields, and the
 * search adds the typed name or phone number. A tapped planner goes back to the opener as the
 * event `info`, and the page then closes.
 */
import { pictureUrl } from '../../common/pictures/picture_address'
import { withSession } from '../../common/server/server'
import { settings } from '../../common/shared/settings'
import { cover } from '../../common/text/masks'
import { listPage } from '../../ui/list_pages/list_page'
import { refusals } from '../../ui/lists/list'
import type { Planner } from './planner'

const SEARCH_FAILURES = { timeout: '请求超时', abort: '请求中断，请重试', parsererror: 'parsererror' }

/**
 * The planners who can serve the holder of a document. The one that the member taps goes to whoever opened the page.
 */
export const plannerList = listPage<Planner>(({ ask, closePage, extras, fire, waiting }) => {
  const { id_card, id_card_type } = extras()
  const holder = { id_card, id_card_type }
  const url = `${settings.sappUrl}/tavoapp/PublicInfo/getPlanner`
  return {
    title: '明星理财师',
    fullPage: Number.POSITIVE_INFINITY,
    ask: () => ask(url, { ...holder }, { wait: true }),
    says: refusals,
    row: ({ true_name, mobile, avatar_img, province }) => ({
      picture: pictureUrl(avatar_img),
      round: true,
      title: true_name,
      side: province,
      lines: [cover(mobile, 3, 8, '*****')],
    }),
    tap(planner) {
      fire('opener', 'info', { data: planner })
      closePage()
    },
    search: {
      placeholder: '姓名/电话',
      stays: true,
      until: 'answered',
      // An empty box resolves to null without a request. A typed name is sent with the session
      // fields, and SEARCH_FAILURES words its failures.
      ask: async (name) =>
        name
          ? waiting(
              '加载中....',
              ask(url, withSession({ name, ...holder }), { bare: true, timeout: 10_000, texts: SEARCH_FAILURES }),
            )
          : null,
    },
  }
})
