/** The member's posts in committees, running and expired, and one of them with what it earns. */
import { member } from '../../common/server/session'
import { toned } from '../../platform/tone'
import { recordPage } from '../../ui/details/record_page'
import { listPage } from '../../ui/list_pages/list_page'
import { line } from '../../ui/look/rows'
import { committeeCall, companyOf, folder } from './director'
import { allowance } from './rewards'

/**
 * A row of the list, and also what the list hands on to the page of a single post.
 */
interface Post {
  id: number
  type_id: number
  /**
   * 2 is expired; whatever else comes counts as running.
   */
  iden_status: number
  /** Of the committee. */
  title_name: string
  title: string
  /** The director's. */
  true_name: string
  mobile: string
  confirm_time: string
  end_time: string
}
const EXPIRED = 2

export const posts = listPage<Post>(({ ask, openPage, showAlert }) => ({
  title: '筹委会信息',
  ask: () => ask(committeeCall('workMemberList')),
  refused: showAlert,
  fullPage: Number.POSITIVE_INFINITY,
  // At `iden_status` 2 both day and badge are grey and the badge says 已过期; at 1, for example, the
  // day stays plain and the badge is a green 进行中.
  row: (it) => ({
    day: Number(it.iden_status) === EXPIRED ? toned(it.confirm_time ?? '', 'grey') : it.confirm_time,
    badge: Number(it.iden_status) === EXPIRED ? toned('已过期', 'grey') : toned('进行中', 'green'),
    lines: [
      line('名称', it.title_name),
      line('所属职位', it.title),
      line('主任姓名', it.true_name),
      line('主任电话', toned(it.mobile ?? '', 'green'), { calls: it.mobile }),
      line('确认时间', it.confirm_time),
      line('结束时间', it.end_time),
    ],
    side: '查看详情',
  }),
  // The whole row goes along, as the next page needs `type_id` for the duties besides the `id` it
  // loads by.
  tap: (data) => openPage(`${folder}/mine`, { data }),
  foot: { end: '', empty: '暂无数据' },
}))

interface PostDetails {
  /** 1 the market group, 0 the one that runs the meeting. */
  mall_status: number
  type_name: string
  true_name: string
  company_name: string
  confirm_time: string
  end_time: string
  /** 0 while there is none. */
  meet_id: number
  money: string
}
/**
 * By `mall_status`.
 */
const TITLES: Record<number, string> = { 0: '会务组组信息', 1: '市场组信息' }

export const post = recordPage<PostDetails>(({ ask, extras }) => {
  const { id, type_id } = extras<{ data: Post }>().data
  // Until the record is there the title is empty. The NaN matters for null: Number(null) is 0,
  // which would pass for the group that runs the meeting.
  const titleOf = (it?: PostDetails) => TITLES[Number(it?.mall_status ?? Number.NaN)] ?? ''
  return {
    title: titleOf,
    load: () => ask(committeeCall('teamSeeTeam'), { id }, { wait: true }),
    // Name and phone are the signed-in member's own, the rest is from the record. The kind is left
    // out where `mall_status` has no title, and the entry for the meeting where `meet_id` is 0.
    // The validity joins only the dates that exist: with no `end_time` it is just the
    // `confirm_time`, without 至.
    blocks: (it) => [
      {
        heading: '我的信息',
        lines: [
          line('姓名', member()?.true_name),
          line('电话', member()?.mobile),
          titleOf(it) && line('类型', it.type_name),
          line('筹备主任', it.true_name),
          line('路演企业', companyOf(it)),
          line('身份时间', it.confirm_time),
          line('有效时间', [it.confirm_time, it.end_time].filter(Boolean).join('至')),
        ],
      },
      {
        entries: [
          { text: '岗位职责', icon: 'description-o', to: `${folder}/responsibilities`, extras: { type_id } },
          Number(it.meet_id) > 0 && {
            text: '查看会议',
            icon: 'eye-o',
            extras: { _id: it.meet_id, type: 2, type_id },
            to: 'html/common/meeting/meeting_now/new_detail',
          },
        ],
      },
      allowance(it.money),
    ],
  }
})
