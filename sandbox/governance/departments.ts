/**
 * A company's departments: under which other one and which executive, who leads them, and who has which post. Somebody has
 * a place in one department at a time.
 */
import { newId } from '../basics/draws'
import { type Call, type Calls, type Changes, refuse } from '../server/calls'
import { type Company, companies } from '../world/companies/companies'
import { isIn, levelOf } from '../world/companies/offices'
import { holdersOf, may, type Person, peopleOf } from '../world/companies/people'
import { asStaff } from './names'

/**
 * People are held by their staff_id, not as objects. An id can outlast its person's time in the
 * company, so readers look it up with findPerson and must cope with finding nobody.
 */
interface Department {
  id: number
  company_id: number
  department_name: string
  /** The `staff_id` of an executive, and of who leads it; 0 for nobody. */
  executive_id: number
  boss_id: number
  /** The department above it, or 0. */
  parent_did: number
  posts: { post_name: string; staff: number[] }[]
}

/**
 * One list for all companies, kept in memory. Reach it through departmentsOf or departmentIn, so
 * that one company doesn't see another's departments.
 */
const departments: Department[] = []
/**
 * The result is a new array of the same objects: changing a department in it lasts, but adding or
 * removing one has to be done on departments itself.
 */
const departmentsOf = ({ id }: Company) => departments.filter(({ company_id }) => company_id === id)
const departmentIn = (company: Company, id: unknown) =>
  departmentsOf(company).find((one) => one.id === Number(id)) ?? refuse('该部门不存在')

/** Who has left the company has left its departments, too. */
const findPerson = (company: Company, id: number) => peopleOf(company).find(({ staff_id }) => staff_id === id)
const nameOf = (person?: Person) => (person ? asStaff(person).staff_name : '')
/**
 * Who has a place here: the leader and whoever has a post, each counted once. It contains 0 if
 * nobody leads. The executive above isn't included and so may be over several departments.
 */
const staffOf = ({ boss_id, posts }: Department) => new Set([boss_id, ...posts.flatMap(({ staff }) => staff)])

/** What a form says of a department. Its posts have their names under `name` or `pname`. */
function read({ company, fields }: Call, own?: Department): Omit<Department, 'id' | 'company_id'> {
  // On an update the department itself is left out, so it can keep its own name and people without
  // clashing with itself.
  const others = departmentsOf(company).filter((one) => one !== own)
  const department_name = `${fields.department_name ?? ''}`.trim() || refuse('请输入部门名称')
  if (others.some((one) => one.department_name === department_name)) refuse('该部门已存在')
  const parent_did = Number(fields.parent_did) || 0
  // Climbs from the chosen parent to the top and refuses if it meets the department itself. With 3
  // under 2 and 2 under 1, putting 1 under 3 climbs 3, 2, 1 and stops there. Without this check a
  // loop could be saved, and this climb would never end. An unknown parent is refused by
  // departmentIn on the way.
  for (let above = parent_did; above; above = departmentIn(company, above).parent_did)
    if (above === own?.id) refuse('上级部门不能是本部门或其下级部门')

  const posts = ((fields.posts ?? []) as { name?: string; pname?: string; staff?: string[] }[]).map(
    ({ name, pname, staff = [] }) => ({ post_name: name ?? pname ?? '', staff: staff.map(Number) }),
  )
  const [boss_id, executive_id] = [fields.boss_id, fields.executive_id].map((id) => Number(id) || 0)
  const made = { department_name, parent_did, boss_id, executive_id, posts }
  // staffOf reads just boss_id and posts, so the cast works although id and company_id are still
  // missing. An id of 0 means nobody and is skipped. Others have to be in the company and have no
  // place in another department.
  for (const id of staffOf(made as Department)) {
    if (id && !findPerson(company, id)) refuse('该成员不存在')
    if (id && others.some((one) => staffOf(one).has(id))) refuse(`${nameOf(findPerson(company, id))}已在其他部门任职`)
  }
  // Nothing has been stored up to here; create and update do that with the result.
  return made
}

export const calls: Calls = {
  'EnterpriseDepartment/index': ({ company }) => {
    // The count leaves out 0 and people who have left, whose ids may still be in the lists.
    const data = departmentsOf(company).map((one) => ({
      id: one.id,
      department_name: one.department_name,
      count: [...staffOf(one)].filter((id) => findPerson(company, id)).length,
    }))
    return data.length ? { data } : refuse('暂未设立部门')
  },
  'EnterpriseDepartment/show': ({ company, fields }) => {
    const { posts, ...it } = departmentIn(company, fields.id)
    // The executive may have left or lost that office since. The name is then blank, while
    // executive_id is still sent as stored.
    const superior = findPerson(company, it.executive_id)
    return {
      data: {
        ...it,
        boss_name: nameOf(findPerson(company, it.boss_id)),
        executive_name: superior && isIn(superior, 'executives') ? nameOf(superior) : '',
        parent_name: it.parent_did ? departmentIn(company, it.parent_did).department_name : '',
        posts: posts.map(({ post_name, staff }) => ({
          post_name,
          staffs: staff.flatMap((id) => findPerson(company, id) ?? []).map(asStaff),
        })),
      },
    }
  },
  'EnterpriseDepartment/create': (call) => {
    may(call.person, 'executives')
    // read runs before push is carried out, so a refused form adds nothing.
    departments.push({ id: newId(), company_id: call.company.id, ...read(call) })
    return { msg: '添加成功' }
  },
  'EnterpriseDepartment/update': (call) => {
    may(call.person, 'executives')
    const own = departmentIn(call.company, call.fields.id)
    // read finishes before anything is assigned, so a refusal leaves the department whole. Its
    // result has neither id nor company_id, so both stay, and departments below it keep pointing
    // to it.
    Object.assign(own, read(call, own))
    return { msg: '修改成功' }
  },
  'EnterpriseDepartment/delete': ({ person, company, fields }) => {
    may(person, 'executives')
    const gone = departmentIn(company, fields.id)
    departments.splice(departments.indexOf(gone), 1)
    // Departments below move up one step: with 3 under 2 under 1, deleting 2 puts 3 under 1, and
    // below a top department they get 0. Otherwise they would keep an id that departmentIn
    // refuses, and showing them would fail.
    for (const below of departmentsOf(company)) if (below.parent_did === gone.id) below.parent_did = gone.parent_did
    return { msg: '删除成功' }
  },

  /** Who can still be placed in a department: `exist` is "(208010,208012)", those who have a place there by now. */
  'EnterpriseDepartment/getstaffs': ({ company, fields }) => {
    // The department being edited doesn't block its own stored people; exist speaks for the form's
    // current state. Somebody just taken out of the form can thus be chosen again before it is
    // saved.
    const elsewhere = departmentsOf(company).filter(({ id }) => id !== Number(fields.did))
    const placed = new Set([
      ...`${fields.exist ?? ''}`.replace(/[()]/g, '').split(',').map(Number),
      ...elsewhere.flatMap((one) => [...staffOf(one)]),
    ])
    const data = peopleOf(company)
      .filter(({ staff_id }) => !placed.has(staff_id))
      .map((person) => ({
        ...asStaff(person),
        ...(isIn(person, 'executives') && { director_level: levelOf(person, 'executives') }),
      }))
    return data.length ? { data } : refuse('暂无可选择的员工')
  },
  'EnterpriseDepartment/getdepartment': ({ company, fields }) => {
    // Leaves out the department itself but not those below it; choosing one of those as its parent
    // is refused in read.
    const data = departmentsOf(company).filter(({ id }) => id !== Number(fields.id))
    return data.length ? { data } : refuse('暂无其他部门')
  },
}

export const changes: Changes = {
  'EnterpriseDepartment/create': 'department_name executive_id boss_id parent_did posts tk',
  'EnterpriseDepartment/update': 'id department_name executive_id boss_id parent_did posts tk',
  'EnterpriseDepartment/delete': 'id tk',
}

/** Finance is led by its manager, and has the id 1 in 208. */
const PAST: [name: string, posts: string[]][] = [
  ['财务部', ['会计', '出纳']],
  ['市场部', ['客户经理', '品牌专员']],
  ['研发部', ['工程师', '测试员']],
]
// Runs once, when the module loads, for the companies that exist by then. Each needs a general
// manager and a finance manager, whose ids are read without a check.
for (const company of companies) {
  const [head] = holdersOf(company, 'general manager')
  const [finance] = holdersOf(company, 'finance manager')
  // Who supervises the company doesn't work in it. The first ones, its directors, have no department.
  const workers = peopleOf(company)
    .filter((person) => !isIn(person, 'executives') && !isIn(person, 'supervisors'))
    .reverse()
  // A fifth of the workers, but at least 2 and at most 6: 7 workers give 2, 20 give 4, 40 give 6.
  // It is fixed before the loop because splice shortens the list with each department, which also
  // keeps anybody from being placed twice.
  const size = Math.max(2, Math.min(6, Math.floor(workers.length / 5)))
  PAST.forEach(([department_name, posts], place) => {
    // The first of each group leads it, except in the first department: there the finance manager
    // leads, and the one set aside goes back to the front of the staff.
    const [boss, ...staff] = workers.splice(0, size).map(({ staff_id }) => staff_id)
    const boss_id = place ? boss : finance.staff_id
    if (!place) staff.unshift(boss)
    // Company 208 gets the ids 1, 2 and 3; a company 12 would get 120, 121 and 122. Staff are
    // dealt out to the two posts in turn, so five people fill them with three and two.
    departments.push({
      id: company.id === 208 ? place + 1 : company.id * 10 + place,
      company_id: company.id,
      department_name,
      executive_id: head.staff_id,
      boss_id,
      parent_did: 0,
      posts: posts.map((post_name, i) => ({ post_name, staff: staff.filter((_, k) => k % posts.length === i) })),
    })
  })
}
