/*
 * Lists investment projects in two pages that share one kind of row and the same list settings.
 * `projects` turns a short description, with title, request and target, into a full list page. A
 * tap opens the target with the whole project as `data`, and a `reload` event asks for the list
 * again.
 */
import { askCompany } from '../../common/company'
import type { Page } from '../../common/page'
import { pictureUrl } from '../../common/pictures/picture_address'
import { type Asked, replyWith } from '../../common/server/reply'
import { dayOf } from '../../common/text/dates'
import { listPage } from '../../ui/list_pages/list_page'
import { refusalOr, refusals } from '../../ui/lists/list'
import type { Row } from '../../ui/look/rows'
import { offerLines, type Project, projectCall, projectPage } from './project'

/**
 * `is_self` counts as 1 whether it comes as a number or as text; otherwise the badge is false.
 */
const row = (it: Project): Row => ({
  round: true,
  picture: pictureUrl(it.image_url),
  title: it.name,
  badge: Number(it.is_self) === 1 && '本企业',
  figures: offerLines(it),
  lines: [it.introduce, dayOf(it.create_time)],
  cutsLines: true,
})

const projects = (write: (page: Page) => { title: string; ask: () => Asked; opens: string; empty?: string }) =>
  listPage<Project>((page) => {
    const { ask, empty = '暂无项目', opens, title } = write(page)
    return {
      title,
      ask,
      row,
      fullPage: Number.POSITIVE_INFINITY,
      says: refusals,
      foot: { end: '', empty: refusalOr(empty) },
      tap: (data) => page.openPage(projectPage(opens), { data }),
      reloadsOn: ['reload'],
    }
  })

/** By the number that the menu has for them. */
const KINDS: Record<string, [title: string, action: string]> = {
  2: ['我的项目', 'projectList'],
  3: ['全部项目', 'projectAllList'],
}

export const projectList = projects((page) => {
  // Type 2 gives 我的项目 and `projectList`. A type other than 2 or 3, or none, falls back to a
  // general title without an action.
  const [title, action] = KINDS[page.extras<{ project_type?: number }>().project_type ?? ''] ?? ['项目', '']
  return {
    title,
    // Without an action no request goes out, and the list gets an empty reply.
    ask: async () => (action ? askCompany(page, projectCall(action)) : replyWith([])),
    opens: 'product_details',
  }
})

/** Projects that the company wants to invest in. */
export const intentionList = projects((page) => ({
  title: '意向项目',
  ask: () => askCompany(page, projectCall('intentionList')),
  opens: 'product_details_pay',
  empty: '对方确认您的投资意向后，会在这里显示',
}))
