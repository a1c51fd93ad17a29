/** What directors decide on. The pages behind get their role with everything else in one parameter. */
import { shallowRef } from 'vue'
import { askCompany } from '../../common/company'
import type { Entry } from '../../ui/menus/block'
import { organPowers } from '../organ_powers'

/** Each page is known by its path as seen from here. */
const WAYS: [text: string, icon: string, path: string, type_id: number | string, title?: string][] = [
  ['高管成员列表', 'manager-o', 'executive_list', 0, '高管层'],
  ['查看会议决议', 'records-o', '../resolution/resolutionList', '2'],
  ['查看监事建议', 'comment-o', '../suggest/list', '2'],
  ['查看审批列表', 'todo-list-o', '../approval/list', '2'],
]
const FOLDER = 'html/vbqw/legalPerson'
const pathOf = (path: string) => `${FOLDER}/${path.startsWith('../') ? path.slice(3) : `directorate/${path}`}`

export const directorsPowers = organPowers((page) => {
  /** Empty until the server has answered. */
  const is_director = shallowRef<number | string>('')
  void askCompany(page, 'Jurisdiction/index').then((reply) => {
    is_director.value = reply?.is_director ?? ''
  })
  return () => ({
    title: '董事职权',
    entries: WAYS.map(
      ([text, icon, path, type_id, title]): Entry => ({
        text,
        icon,
        to: pathOf(path),
        id: `${path}.html`,
        extras: { extras: { ...(title && { title }), type_id, is_director: is_director.value } },
      }),
    ),
    heading: '董事会职权',
    powers: [
      '召集股东会 并向其报告工作',
      '执行决议 股东会的决议',
      '经营计划 和投资方案',
      '财务预算 与决算方案',
      '利润分配 与弥补亏损方案',
      '内部机构 设置与管理制度',
      '聘任经理 并决定其报酬',
      '公司章程 规定的其他职权',
    ],
  })
})
