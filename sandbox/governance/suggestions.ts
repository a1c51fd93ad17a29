/** What the supervisors suggest to the board and to the executives, and who has read it. */
import { newId, oneOf } from '../basics/draws'
import { daysAgo } from '../basics/times'
import { photo } from '../pictures/drawings'
import { type Calls, type Changes, pageOf, refuse } from '../server/calls'
import { companies } from '../world/companies/companies'
import { may, membersOf } from '../world/companies/people'
import { memberById } from '../world/members'
import { named } from './boards'
import { nameOf } from './names'

/** The organs by their number in these calls. */
const BOARD = 2
const EXECUTIVES = 3

/** From 1 on, with the organs that such a suggestion goes to. */
const TYPES: [title: string, organs: number[]][] = [
  ['财务监督', [BOARD, EXECUTIVES]],
  ['董事履职', [BOARD]],
  ['高管履职', [EXECUTIVES]],
  ['制度建设', [BOARD, EXECUTIVES]],
]

/**
 * Holds `type` as a number from 1 on. Which organs may see a suggestion isn't stored but read from
 * `TYPES` each time.
 */
interface Suggestion {
  id: number
  company_id: number
  /** Who suggests it. */
  client_id: number
  type: number
  title: string
  content: string
  /** After `img_urls` and "/". */
  pictures: string[]
  /** By `staff_id`. */
  read_by: number[]
  create_time: string
}

/**
 * Newest first: the loop at the end pushes ever older ones, and `create` puts new ones in front.
 * `index` relies on this and doesn't sort.
 */
const suggestions: Suggestion[] = []

export const calls: Calls = {
  'EnterpriseSuggestionType/index': () => ({ data: TYPES.map(([title], place) => ({ id: place + 1, title })) }),

  ...named('EnterpriseSupervisorSuggestion', {
    create: ({ person, company, fields, files }) => {
      may(person, 'supervisors')
      const { suggestion_type, title, content } = fields
      const type = Number(suggestion_type)
      // Keeps unknown types out of the list. `index` and `asSuggestion` look up `TYPES[type - 1]`
      // without a check and would throw on one.
      if (!TYPES[type - 1]) refuse('请选择建议类型')
      suggestions.unshift({
        id: newId(),
        company_id: company.id,
        client_id: person.client_id,
        type,
        title,
        content,
        pictures: files.map(({ path }) => path),
        read_by: [],
        create_time: daysAgo(0),
      })
      return { msg: '建议已提交' }
    },
    // 1 lists what the member hasn't read yet.
    index: ({ person, company, fields }) => ({
      data: pageOf(
        suggestions
          .filter(
            ({ company_id, type }) => company_id === company.id && TYPES[type - 1][1].includes(Number(fields.type)),
          )
          .filter(({ read_by }) => read_by.includes(person.staff_id) === (Number(fields.read_type) !== 1)),
        fields.page,
      ).map(asSuggestion),
    }),
    // Reading has an effect: opening a suggestion moves it, for this person, from the unread list
    // to the read one.
    show: ({ person, company, fields }) => {
      const it =
        suggestions.find(({ id, company_id }) => id === Number(fields.id) && company_id === company.id) ??
        refuse('建议不存在')
      // Each `staff_id` is entered once, however often the suggestion is opened.
      if (!it.read_by.includes(person.staff_id)) it.read_by.push(person.staff_id)
      return { data: [asSuggestion(it)] }
    },
  }),
}

export const changes: Changes = {
  'EnterpriseSupervisorSuggestion/create': 'suggestion_type title content tk',
}

/**
 * Declared below `calls` but used only inside its functions, which run once the whole module has
 * loaded.
 */
const asSuggestion = ({ id, client_id, type, title, content, pictures, create_time }: Suggestion) => ({
  id,
  title,
  content,
  create_time,
  suggestion_img: pictures,
  suggestion_type: TYPES[type - 1][0],
  staff_name: nameOf(memberById(client_id)),
})

const TEXTS: [type: number, title: string, content: string][] = [
  [1, '备用金的报销周期', '近三个月有 7 笔备用金超过 30 天未报销，建议改为每月 25 日前结清。'],
  [2, '董事会材料提前送达', '最近两次会议的材料当天才发出，建议至少提前三天送达全体董事和监事。'],
  [3, '采购审批留痕', '部分采购只有口头同意，建议统一在线上审批并保存三家以上报价。'],
  [4, '合同归档制度', '销售合同分散在各部门，建议由行政部统一编号归档。'],
  [1, '应收账款催收', '逾期 90 天以上的应收账款增加，建议每周通报催收进度。'],
  [2, '重大事项及时披露', '建议重大合同签署后两个工作日内通报全体股东。'],
]

/** The first four are new, so that both states fill a page and the second more than one. */
for (const company of companies.filter(({ id }) => id <= 211)) {
  const authors = membersOf(company, 'supervisors')
  // Every suggestion needs an author, so a company without supervisors gets none.
  if (!authors.length) continue
  // Six texts, four times over. By their types, 20 of the 24 go to the board and 16 to the
  // executives. Three of the first four reach each organ, which leaves 3 unread and 17 read for
  // the board, 3 and 13 for the executives.
  for (let k = 0; k < 24; k++) {
    const [type, title, content] = TEXTS[k % TEXTS.length]
    // The first one of company 208 has the number 1, the others follow the pattern: 208 * 1000 + 5
    // = 208005.
    const id = company.id === 208 && !k ? 1 : company.id * 1000 + k
    // Every third has two pictures. From the fifth on, everybody on the board and among the
    // executives has read it, whichever of the two it went to. Each lies 17 days before the last:
    // 3, 20, 37 days ago.
    suggestions.push({
      id,
      company_id: company.id,
      client_id: oneOf(authors, id, 'author').client_id,
      type,
      title,
      content,
      pictures: k % 3 ? [] : [photo(id), photo(id + 1)],
      read_by:
        k < 4 ? [] : [...membersOf(company, 'board'), ...membersOf(company, 'executives')].map((one) => one.staff_id),
      create_time: daysAgo(3 + k * 17, 9 + (k % 8)),
    })
  }
}
