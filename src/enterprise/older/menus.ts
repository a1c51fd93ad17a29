/*
 * Two menus of the older company pages and an empty one. The company menu is fixed; the roadshow
 * menu also loads past roadshows when it is set up, and `past` and `isMissed` decide which block
 * stands below its tiles.
 */
import { ref } from 'vue'
import { askCompany } from '../../common/company'
import { NOWHERE } from '../../common/opening'
import { entriesOf } from '../../common/server/reply'
import { dayOf } from '../../common/text/dates'
import { toned } from '../../platform/tone'
import { fixed } from '../../ui/menus/fixed_page'

/**
 * The entries without `to` have no page; `soon` is the text for them.
 */
export const companyMenu = fixed({
  title: '企业信息',
  blocks: [
    { entries: [{ text: '企业信息', to: 'html/vbqw/enterprise_info/index' }, { text: 'Item 2' }, { text: 'Item 3' }] },
  ],
  soon: NOWHERE,
})

interface Roadshow {
  id: number | string
  title: string
  meet_end_date: string
}

const meeting = (name: string) => `html/vbqw/meeting/${name}`

/** The older way to the company's roadshows, with those that are over. */
export const roadshowMenu = fixed((page) => {
  const { openPage } = page
  /** Nothing until the server has answered. */
  const past = ref<Roadshow[]>()
  // True only after a lost answer; it shows the entry that calls `load` again.
  const isMissed = ref(false)
  const how = { base: 'vbqwDomain', method: 'GET', timeout: 10_000, bare: true } as const
  // No reply at all sets `isMissed` and leaves `past` alone. A refusal counts as an empty list, so
  // it reads 暂无历史路演信息 and offers no retry.
  async function load() {
    isMissed.value = false
    const reply = await askCompany(
      page,
      'MeetingDetail/historyDetailList',
      {},
      { ...how, texts: { timeout: '请求超时' } },
    )
    isMissed.value = !reply
    if (reply) past.value = reply.ok ? entriesOf(reply.data) : []
  }
  void load()
  // A function, so that the blocks follow the two refs. While the first answer is pending both
  // conditions fail and only the tiles show.
  return () => ({
    title: '会议管理',
    blocks: [
      {
        tiles: 3,
        entries: [
          { text: '路演意向申请', icon: 'edit', to: meeting('meeting_apply') },
          { text: '路演安排管理', icon: 'calendar-o', tone: 'blue', to: meeting('roadshow_meeting_arrange') },
          { text: '沐辰之家子公司路演', icon: 'shop-o', tone: 'gold', to: meeting('roadshow_subsidiary') },
        ],
      },
      isMissed.value && { heading: '历史路演', entries: [{ text: '没有收到数据，点击重试', tap: load }] },
      past.value && {
        heading: '历史路演',
        rows: past.value.map(({ id, meet_end_date, title }) => ({
          icon: toned('tv-o', 'grey'),
          title,
          lines: [`结束时间：${dayOf(meet_end_date)}`],
          // These roadshows are over, so the details are told that nobody can enter.
          tap: () => openPage(meeting('history_meeting_detail'), { _id: id, canEnter: false }),
        })),
        empty: '暂无历史路演信息',
      },
    ],
  })
})

/** Was never filled. */
export const services = fixed({ title: '业务分类', blocks: [] })
