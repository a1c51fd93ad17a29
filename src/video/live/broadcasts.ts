/** The member's own broadcasts, and how one is asked for. */
import { firstFailure } from '../../common/flow'
import { pictureUrl } from '../../common/pictures/picture_address'
import { member } from '../../common/server/session'
import { settings } from '../../common/shared/settings'
import { toned } from '../../platform/tone'
import { choice, field, form, input } from '../../ui/forms/form'
import { listPage } from '../../ui/list_pages/list_page'
import StartField from './StartField.vue'

/**
 * A row of the server's list; the whole of it goes to the push page as `d`.
 */
export interface Broadcast {
  id: number | string
  video_name: string
  /** 0 is still to come, 1 on air, 2 over. */
  is_end: number | string
  start_time: string
  end_time: string
  live_length: number | string
}

/**
 * `is_end` is the index here, so the order has to stay 0, 1, 2.
 */
const STATES = [toned('即将直播', 'gold'), toned('正在直播', 'red'), toned('直播结束', 'grey')] as const
const OVER = 2

export const ownBroadcasts = listPage<Broadcast>(({ ask, openPage, toast }) => {
  // `rows` sets this with each reply and `empty` reads it, so a failed request doesn't tell the
  // member to apply.
  let hasNone = false
  return {
    title: '我的直播',
    link: { text: '直播申请', tap: () => openPage('html/common/lcs_star/apply_live') },
    ask: () => ask(`${settings.new_lanqi}video/LiveStudio/wdzb`, {}, { wait: true }),
    rows(reply) {
      // Who never had one is told where to begin.
      hasNone = reply.ok && !reply.live_records
      // An empty list and a failure must stay apart: success without records gives `[]`, failure
      // gives undefined.
      return reply.ok ? (reply.live_records ?? []) : undefined
    },
    fullPage: Number.POSITIVE_INFINITY,
    reloadsOn: ['reload'],
    // `is_end` may be 1 or "1"; `Number` lets both find "正在直播".
    row: ({ is_end, video_name }) => ({
      round: true,
      picture: pictureUrl(member()?.avatar_img),
      title: video_name,
      side: STATES[Number(is_end)],
    }),
    // A broadcast that is over has nothing to open, so a tap only says so. The other two states
    // lead to the push page.
    tap: (d) =>
      Number(d.is_end) === OVER
        ? toast('直播已结束')
        : openPage('html/common/lcs_star/rtmp_push', { d }, { wait: true }),
    foot: { end: '', empty: () => (hasNone ? '点击右上角去申请直播吧' : '') },
  }
})

/**
 * The values are minutes, as they are sent.
 */
const LENGTHS = [
  { text: '0.5小时', value: 30 },
  { text: '1小时', value: 60 },
  { text: '1.5小时', value: 90 },
  { text: '2小时', value: 120 },
]

export const application = form(
  {
    video_name: input('直播名称', '请输入直播名称'),
    start_time: field(StartField, {}, ''),
    video_length: choice('直播时长', LENGTHS, { placeholder: '请选择' }),
  },
  ({ change, closePage, fire, showAlert }) => ({
    title: '直播申请',
    async submit({ start_time, video_length, video_name }) {
      // Only the first failure in this order is shown, so the order follows the fields from top to
      // bottom.
      const failure = firstFailure([
        [!video_name, '请输入直播间名称'],
        [!start_time, '请选择直播开始时间'],
        [!video_length, '请选择直播时长'],
      ])
      if (failure) return showAlert(failure)
      const { avatar_img, friends_tk, nick_name } = member() ?? {}
      // The field gives minutes only: "2026-06-11 00:01" is sent as "2026-06-11 00:01:00".
      const fields = { video_name, start_time: `${start_time}:00`, video_length, type_id: 0 }
      const who = { friends_tk, nick_name, avatar_img }
      // The list that opened this form names "reload" in `reloadsOn`, so it loads again and can
      // show the new broadcast.
      const how = { changed: () => fire('opener', 'reload'), tell: showAlert, seenIn: '我的直播' }
      if (await change(`${settings.new_lanqi}video/LiveStudio/sqzb`, { ...fields, ...who }, how)) closePage()
    },
  }),
)
