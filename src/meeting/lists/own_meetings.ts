/** The meetings that the member takes part in, and past ones: directors' under one tab, roadshows under the other. */
import type { Page } from '../../common/page'
import { entriesOf } from '../../common/server/reply'
import { settings } from '../../common/shared/settings'
import { tabsPage } from '../../ui/list_pages/tabs_page'
import { noMore, refusalOr } from '../../ui/lists/list'
import {
  DIRECTORS,
  DIRECTORS_TYPE,
  type ListedMeeting,
  meetingRow,
  openDirectors,
  openRoadshow,
  stateOf,
  typeOf,
} from './meeting_row'
import { DIRECTORS_PATH } from './sources'

interface Own {
  title: string
  /** In place of the rows when there are none. */
  empty: string
  /** Of the directors' meetings. */
  type: number
  path: string
  list_type: number
  hasStates?: boolean
  /** Says nothing when the server refuses the directors' first page. */
  isSilentAtFirst?: boolean
  reloadsOn?: string[]
}

const FULL = 5

const ownMeetings = ({ title, empty, type, path, list_type, hasStates, isSilentAtFirst, reloadsOn }: Own) =>
  tabsPage<ListedMeeting>((page: Page) => {
    const ask = (url: string, fields: object, wait = true) => page.ask(settings.sappUrl + url, { ...fields }, { wait })
    return {
      title,
      reloadsOn,
      reopens: true,
      ahead: 1,
      tabs: [DIRECTORS_TYPE, '路演会议'],
      list: (tab) => ({
        fullPage: FULL,
        ask: (p) => (tab ? ask(path, { page: p }, p > 1) : ask(DIRECTORS_PATH, { page: p, type })),
        rows: ({ ok, data }) =>
          ok ? entriesOf<ListedMeeting>(data).map((it) => (tab ? it : { ...it, type_id: DIRECTORS })) : undefined,
        // After the first page the member can always pull.
        ends: ({ page: p, refused, rows }) => refused || rows.length < (p === 1 ? 1 : FULL),
        says: ({ page: p, refused, msg, last }) => {
          if (refused) return !(isSilentAtFirst && p === 1 && !tab) && msg
          return last && p > 2 && noMore
        },
        row: (it) => meetingRow(it, typeOf(it), hasStates && stateOf(it), hasStates ? undefined : true),
        foot: { empty: refusalOr(empty) },
        tap: (it) => (Number(it.type_id) === DIRECTORS ? openDirectors(page, it) : openRoadshow(page, it, list_type)),
      }),
    }
  })

export const joinedMeetings = ownMeetings({
  title: '参与的会议',
  type: 2,
  path: '/tavoapp/JoinMeeting/index',
  list_type: 1,
  empty: '您还没有参与会议，报名后会在这里显示',
  hasStates: true,
  isSilentAtFirst: true,
  reloadsOn: ['reload'],
})
export const pastMeetings = ownMeetings({
  title: '历史会议',
  type: 3,
  path: '/tavoapp/HistoryMeeting/index',
  list_type: 2,
  empty: '您参与的会议结束后会在这里显示',
})
