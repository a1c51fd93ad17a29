/** What is on now, of directors or of one platform, with a search by name. */
import { settings } from '../../common/shared/settings'
import { listPage } from '../../ui/list_pages/list_page'
import { refusals } from '../../ui/lists/list'
import { DIRECTORS_TYPE, type ListedMeeting, meetingRow, openDirectors, openPlatforms, stateOf } from './meeting_row'
import { DIRECTORS_PATH, type Source } from './sources'

export const currentMeetings = listPage<ListedMeeting>((page) => {
  // The opener passes the path of the call itself as `data`; comparing it with `DIRECTORS_PATH`
  // tells whose meetings these are.
  const { data: path, datas } = page.extras<{ data: string; datas?: Source['fields'] }>()
  const isDirectors = path === DIRECTORS_PATH
  const call = (fields: object) => page.ask(settings.sappUrl + path, { ...fields })
  const platform_id = isDirectors ? '' : datas?.platform_id
  return {
    title: '进行中会议',
    above: () => ['会议列表'],
    // Directors' meetings are asked for by page alone. Platform 2 gets page 1, status 1 and
    // `platform_id` 2; from page 2 on an empty title is added for both.
    ask: (p) => call({ page: p, ...(!isDirectors && { status: 1, platform_id }), ...(p > 1 && { title: '' }) }),
    says: refusals,
    search: {
      placeholder: '输入会议名称搜索',
      asTyped: true,
      reopens: true,
      until: 'answered',
      fullPage: 10,
      // Unlike the list, the search sends status and `platform_id` for directors too, the latter
      // as ''.
      ask: (title, p) => call({ page: p, status: 1, platform_id, title }),
    },
    // Directors' meetings all get the same type, while a platform names its own in `sub_title`.
    row: (it) => meetingRow(it, isDirectors ? DIRECTORS_TYPE : it.sub_title, stateOf(it)),
    tap: (it) =>
      isDirectors ? openDirectors(page, it, { type_id: it.type_id, list_type: 0 }) : openPlatforms(page, it),
  }
})
