/** What is chosen for a department: who leads it, who is in it, what it belongs to. The page that asked gets the answer. */
import { askCompany } from '../../common/company'
import { entriesOf, replyWith } from '../../common/server/reply'
import { type PickPage, pickPage } from '../../ui/list_pages/pick_page'
import { refusalOr } from '../../ui/lists/list'
import { type Colleague, colleague } from '../colleague'
import { OFFICES, officeOf } from '../organs'

type Id = number | string

/** Answers with `addManager`, like the choice of a department above. */
export interface Choice {
  id: Id
  name: string
}

interface Candidate extends Colleague {
  id: Id
  /** The executives come with their office under `level`. */
  director_level?: Id
  level?: Id
}

interface Asked {
  /** "manager", or "executive" for the direct superior. */
  type?: string
  /** Who is placed already. */
  exist?: Id[]
  /** The department; none for a new one. */
  did?: Id
  /** The post that people are picked for. */
  order?: number
}

/** A refusal stands in place of the list. */
const whole = {
  fullPage: Number.POSITIVE_INFINITY,
  foot: { end: '', empty: refusalOr('暂无可选择的内容') },
}
const unplaced = ({ did = 0, exist }: Asked) => ({ did, exist: `(${entriesOf(exist).join()})` })
const officeIn = ({ director_level, level }: Candidate) => director_level ?? level

/** Whoever only stands in for the general manager leads nobody. */
const DEPUTY = 3

export const leaderChoice = pickPage<Candidate>((page) => {
  const asked = page.extras<Asked>()
  const isManager = asked.type === 'manager'
  let people: Candidate[] = []
  return {
    ...whole,
    title: isManager ? '选择经理' : '选择直属上级',
    one: true,
    ask: () =>
      isManager
        ? askCompany(page, 'EnterpriseDepartment/getstaffs', unplaced(asked))
        : askCompany(page, 'EnterpriseExecutive/index'),
    rows(reply) {
      people = entriesOf<Candidate>(reply.data).filter((it) => Number(officeIn(it)) !== DEPUTY)
      return reply.ok ? people : undefined
    },
    search: {
      placeholder: '搜索员工姓名',
      asTyped: true,
      ask: async (word) => replyWith(people.filter(({ staff_name }) => staff_name?.includes(word))),
    },
    row: (it) => colleague(it, { badge: officeOf(OFFICES.executives.listed, officeIn(it)), lines: [it.mobile] }),
    button: '确定',
    submit([chosen]) {
      const { type } = asked
      if (chosen) page.fire('opener', 'addManager', { type, data: { id: chosen.id, name: chosen.staff_name } })
      page.closePage()
    },
  }
})

/** Remembers whether there ever was a list to choose from. */
function watched<R>(): Pick<PickPage<R>, 'rows'> & { isThere: boolean } {
  const list = {
    isThere: false,
    rows: (reply: { ok: boolean; data?: R[] }) => {
      list.isThere = reply.ok
      return reply.ok ? (reply.data ?? []) : undefined
    },
  }
  return list
}

export const staffChoice = pickPage<Candidate>((page) => {
  const asked = page.extras<Asked>()
  const list = watched<Candidate>()
  return {
    ...whole,
    title: '添加普通员工',
    ask: () => askCompany(page, 'EnterpriseDepartment/getstaffs', unplaced(asked)),
    rows: list.rows,
    row: (it) => colleague(it, { lines: [it.mobile] }),
    button: '完成',
    submit(chosen) {
      const datas = chosen.map(({ id, staff_name }) => ({ staff_name, staff_id: id }))
      if (list.isThere) page.fire('opener', 'addStaff', { order: asked.order, datas })
      page.closePage()
    },
  }
})

export const upperDepartment = pickPage<{ id: Id; department_name: string }>((page) => {
  const { did = '0' } = page.extras<Asked>()
  const list = watched<{ id: Id; department_name: string }>()
  return {
    ...whole,
    title: '选择上级部门',
    one: true,
    ask: () => askCompany(page, 'EnterpriseDepartment/getdepartment', { id: did }),
    rows: list.rows,
    row: (it) => ({ title: it.department_name }),
    button: '确定',
    submit([chosen]) {
      if (list.isThere && !chosen) return
      if (chosen)
        page.fire('opener', 'addManager', { type: 'upLevel', data: { id: chosen.id, name: chosen.department_name } })
      page.closePage()
    },
  }
})
