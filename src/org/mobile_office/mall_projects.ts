/** What members put into the projects of the mall: the figures can be compared. */
import { listPage } from '../../ui/list_pages/list_page'
import { askOffice, type FigureField, linesOf } from './figures'

const FIGURES: FigureField[] = [
  ['已投资总额:', 'all_money', '(万元)'],
  ['投资总人数:', 'user_sum', '(人)'],
  ['已投资总股数:', 'stock_sum', '(万股)'],
]

export const mallProjects = listPage<Record<string, string>>((page) => ({
  title: '商城项目',
  fullPage: Number.POSITIVE_INFINITY,
  ask: () => askOffice(page, 'yxg_obj_sta'),
  row: (project) => ({ icon: 'hotel-o', title: project.company_name, figures: linesOf(project, FIGURES) }),
  foot: { end: '', empty: '暂无数据' },
}))
