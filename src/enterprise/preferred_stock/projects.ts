import { askCompany } from '../../common/company'
import { type Toned, toned } from '../../platform/tone'
import { listPage } from '../../ui/list_pages/list_page'
import { refusalOr, refusals } from '../../ui/lists/list'

const REVIEW: Record<string, Toned> = {
  0: toned('待审核', 'gold'),
  1: toned('审核通过', 'green'),
  2: toned('审核不通过', 'red'),
}
const PUBLISH = 'html/vbqw/enterService/enterMall/getFunds/publish'

interface Project {
  id: number | string
  project_name: string
  create_time: string
  is_verify: number | string
}

/** What the company has issued so far. */
export const projects = listPage<Project>((page) => ({
  title: '我的项目',
  fullPage: Number.POSITIVE_INFINITY,
  ask: () => askCompany(page, 'FinancingProjectDetail/ProjectList'),
  says: refusals,
  reloadsOn: ['reload'],
  foot: { empty: refusalOr('暂无项目'), hint: '发行优先股后，可以在这里查看审核进度' },
  row: ({ create_time, is_verify, project_name }) => ({
    icon: 'chart-trending-o',
    title: project_name,
    lines: [create_time],
    side: REVIEW[`${is_verify}`],
  }),
  // Each has a page of its own: the form shows its newest one under the usual id.
  tap: ({ id }) => page.openPage(PUBLISH, { pro_id: id }, { id: `${PUBLISH.replaceAll('/', '-')}-${id}` }),
}))
