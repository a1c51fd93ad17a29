/**
 * Matters that go up the organs. What the executives submit waits for the chair, who leaves it to the board or forwards it
 * to the shareholders; that makes a second matter with votes of its own, and the first shows how that one stands. What
 * the board submits goes to the shareholders at once.
 */
import { newId } from '../basics/draws'
import { refuse } from '../basics/refusal'
import { daysAgo } from '../basics/times'
import { photo } from '../pictures/drawings'
import { type Call, type Calls, type Changes, pageOf } from '../server/calls'
import { inform } from '../world/articles'
import { companies, companyBy } from '../world/companies/companies'
import { isIn } from '../world/companies/offices'
import { may, memberBehind, membersOf, type Person } from '../world/companies/people'
import { memberById, played } from '../world/members'
import { named } from './boards'
import { nameOf } from './names'

/** By `resolution_type_id`. */
const EXECUTIVES = 1
/**
 * Its matters are voted on by the shareholders.
 */
const BOARD = 2
/**
 * Made by the chair and not submitted by anybody, which is why `TYPES` and `submitters` have no
 * entry for it. Its titles are those of the executives.
 */
const FORWARDED = 3

/** What can be submitted, by who submits it. */
const TYPES: Record<number, string[]> = {
  [EXECUTIVES]: ['设备采购', '年度预算', '人员聘任', '厂房租赁'],
  [BOARD]: ['对外投资', '增资扩股', '利润分配', '章程修改'],
}

/**
 * One matter before one organ. Its result isn't stored: `resultOf` works it out from votes,
 * decision and lapse whenever it is asked for.
 */
interface Matter {
  id: number
  company_id: number
  /**
   * One of the three numbers above; it decides who votes.
   */
  kind: number
  /**
   * Has to be one of `TYPES`, because `asApproval` finds the type's number by it.
   */
  title: string
  content: string
  /** Who submitted it. */
  client_id: number
  create_time: string
  /** After `trub_url` and "/". */
  pictures: string[]
  /** What the chair has decided: nothing yet, that the board votes, or whom the shareholders have it as. */
  decision?: 'board' | Matter
  /** By `staff_id`. */
  votes: Map<number, boolean>
  /**
   * Counts only while the votes haven't settled the matter.
   */
  hasLapsed?: boolean
  remarks: Remark[]
}

/**
 * Replies go one level deep: they have neither an id nor replies of their own.
 */
interface Remark {
  id: number
  client_id: number
  content: string
  create_time: string
  replies: Omit<Remark, 'id' | 'replies'>[]
}

/**
 * New matters are put in front, and the lists keep this order without sorting.
 */
const matters: Matter[] = []

/**
 * Finds a matter among the company's own, so another company's id is refused like an unknown one.
 * The second parameter is for calls that send the id under another name.
 */
const matterIn = ({ company, fields }: Call, id = fields.id) =>
  matters.find((one) => one.id === Number(id) && one.company_id === company.id) ?? refuse('该审批不存在')
const voterOrgan = ({ kind }: Matter) => (kind === EXECUTIVES ? 'board' : 'shareholders')
/**
 * Read afresh each time, so the number of votes needed follows the organ's present members.
 */
const votersOn = (it: Matter) => membersOf(companyBy(it.company_id), voterOrgan(it))
const count = (it: Matter, agrees: boolean) => [...it.votes.values()].filter((vote) => vote === agrees).length

/**
 * The place is the number that goes out and comes in as `approval_result`. The examples at the end
 * use the same numbers.
 */
const RESULTS = ['waiting', 'under way', 'failed', 'passed', 'lapsed'] as const

/** Two thirds of its voters have to agree. */
function resultOf(it: Matter): (typeof RESULTS)[number] {
  // A forwarded matter stands as its second one does. The second has no decision of its own, so
  // this goes one step deep.
  if (typeof it.decision === 'object') return resultOf(it.decision)
  const all = votersOn(it).length
  // Multiplied out to avoid fractions. Of five voters four are needed: 4 * 3 = 12 reaches 5 * 2 =
  // 10, while 3 * 3 = 9 doesn't.
  if (count(it, true) * 3 >= all * 2) return 'passed'
  // With more than a third against, two thirds can't be reached any more. Of five voters two are
  // enough: 6 is more than 5.
  if (count(it, false) * 3 > all) return 'failed'
  if (it.hasLapsed) return 'lapsed'
  // The chair's leave for the board puts a matter under way even before the first vote.
  return it.votes.size || it.decision ? 'under way' : 'waiting'
}
const isOpen = (it: Matter) => ['waiting', 'under way'].includes(resultOf(it))

/** Nobody plays the others: they agree with the first who is played. */
function vote(it: Matter, person: Person, agrees: boolean) {
  // Set first, so that the loop passes over the voter. Played members who haven't voted are left
  // to vote for themselves. With five voters, two of them played, a first yes makes four and
  // passes the matter at once.
  it.votes.set(person.staff_id, agrees)
  for (const { client_id, staff_id } of votersOn(it))
    if (!it.votes.has(staff_id) && !played.some(({ id }) => id === client_id)) it.votes.set(staff_id, agrees)
}

/**
 * The type's number starts at 1, so 人员聘任 goes out as 3, and `create` takes the 1 off again.
 * `director_is_sure` is 1 while the chair hasn't decided, 0 when the board votes and 2 when the
 * matter was forwarded.
 */
const asApproval = (it: Matter) => ({
  id: it.id,
  resolution_type_id: it.kind,
  approval_type_id:
    Object.values(TYPES)
      .find((titles) => titles.includes(it.title))!
      .indexOf(it.title) + 1,
  type_title: it.title,
  content: it.content,
  staff_name: nameOf(memberById(it.client_id)),
  create_time: it.create_time,
  approval_url: it.pictures,
  approval_result: RESULTS.indexOf(resultOf(it)),
  director_is_sure: typeof it.decision === 'object' ? 2 : it.decision ? 0 : 1,
})

/**
 * Serves remarks and replies alike; the id of a remark is added by the caller.
 */
const asWords = ({ client_id, content, create_time }: Remark['replies'][number]) => {
  const member = memberById(client_id)
  return { staff_name: nameOf(member), head_portrait: member.avatar_img, content, create_time }
}

/**
 * Checks the office before it looks for the matter.
 */
function decidedByChair(call: Call) {
  may(call.person, 'chair', 'executive director')
  return matterIn(call)
}

const submitters = { [EXECUTIVES]: 'executives', [BOARD]: 'board' } as const

export const calls: Calls = {
  'EnterpriseResolutionApprovalType/index': ({ fields }) => ({
    data: (TYPES[Number(fields.type)] ?? refuse('股东会不提交审批')).map((title, i) => ({ id: i + 1, title })),
  }),

  ...named('EnterpriseResolutionApproval', {
    // The filter asks for the result as it stands now, so a forwarded matter is listed under that
    // of its second one. A number outside `RESULTS` finds nothing.
    index: ({ company, fields }) => ({
      data: pageOf(
        matters
          .filter(({ company_id, kind }) => company_id === company.id && kind === Number(fields.type_id))
          .filter((it) => resultOf(it) === RESULTS[Number(fields.approval_result)]),
        fields.page,
      ).map(asApproval),
    }),
    create: ({ person, company, fields, files }) => {
      const kind = Number(fields.resolution_type_id) as keyof typeof submitters
      // The cast above checks nothing; it is this lookup that turns away other kinds, before
      // `TYPES` is read with it.
      may(person, submitters[kind] ?? refuse('您没有该权限'))
      // A missing or empty choice leads to no title and is refused.
      const title = TYPES[kind][Number(fields.approval_type_id) - 1] ?? refuse('请选择上传类型')
      matters.unshift({
        id: newId(),
        company_id: company.id,
        kind,
        title,
        content: fields.content,
        client_id: person.client_id,
        create_time: daysAgo(0),
        votes: new Map(),
        remarks: [],
        pictures: files.map(({ path }) => path),
      })
      return { msg: '提交成功' }
    },
    show: (call) => {
      const it = matterIn(call)
      // Undefined means no vote yet and has to be told from false, a vote against: they go out as
      // 0 and 1, a vote in favour as 2.
      const own = it.votes.get(call.person.staff_id)
      return {
        data: [asApproval(it)],
        is_agree: { is_sure: own === undefined ? 0 : own ? 2 : 1, yes: count(it, true), no: count(it, false) },
        is_vote: isIn(call.person, voterOrgan(it)) && isOpen(it) ? 1 : 0,
      }
    },
    isSubmit: (call) => {
      const it = decidedByChair(call)
      // The chair decides once, and only on what the executives have submitted.
      if (it.kind !== EXECUTIVES || it.decision) refuse('该审批已处理')
      // 2 forwards the matter to the shareholders; any other value leaves it to the board.
      if (Number(call.fields.director_is_sure) !== 2) {
        it.decision = 'board'
        return { msg: '已交由董事会表决' }
      }
      const { client_id } = call.person
      // The copy is made before the assignment, so its own `decision` is still empty, which is
      // what ends the recursion in `resultOf`. The chair becomes its submitter.
      it.decision = { ...it, id: newId(), kind: FORWARDED, client_id, create_time: daysAgo(0), remarks: [] }
      // The spread copies the reference to the Map. Without a new one both matters would share
      // their votes.
      it.decision.votes = new Map()
      // The shareholders find and vote on the second matter here. It is the same object as the
      // decision, so the first one follows its votes.
      matters.unshift(it.decision)
      return { msg: '已提交股东会' }
    },
    // The chair tells the executives how far it is.
    sureIsPass: (call) => {
      const it = decidedByChair(call)
      // Found by identity, so this works for forwarded matters alone. The message goes to whoever
      // submitted the first one, not to the chair who forwarded it.
      const origin = matters.find(({ decision }) => decision === it) ?? refuse('该审批不是高管层提交的')
      const state = { waiting: '待审批', 'under way': '审批中', failed: '未通过', passed: '已通过', lapsed: '已失效' }
      inform(memberById(origin.client_id), '审批反馈', `您提交的“${it.title}”${state[resultOf(it)]}。`)
      return { msg: '已反馈给管理层' }
    },
    remarks: (call) => ({
      data: pageOf(matterIn(call).remarks, call.fields.page, 5).map((it) => ({
        id: it.id,
        ...asWords(it),
        reply: it.replies.map(asWords),
      })),
    }),
    remark: (call) => {
      const known = { client_id: call.person.client_id, content: call.fields.content, create_time: daysAgo(0) }
      // Newest first, whereas replies are added at the end and read from the oldest on.
      matterIn(call).remarks.unshift({ id: newId(), ...known, replies: [] })
      return { msg: '评论成功' }
    },
    reply: (call) => {
      const remark =
        matterIn(call).remarks.find(({ id }) => id === Number(call.fields.comment_id)) ?? refuse('该评论不存在')
      const { client_id } = call.person
      remark.replies.push({ client_id, content: call.fields.content, create_time: daysAgo(0) })
      return { msg: '回复成功' }
    },
  }),

  'EnterpriseResolutionApprovalResult/create': (call) => {
    // The matter's id comes as `approval_id` here, not as `id`.
    const it = matterIn(call, call.fields.approval_id)
    may(call.person, voterOrgan(it))
    // Refuses what the chair hasn't decided yet and also what was forwarded: votes on that belong
    // to the second matter.
    if (it.kind === EXECUTIVES && it.decision !== 'board') refuse('请等待董事长或执行董事处理')
    // Also holds for members whose vote was set along with another's.
    if (it.votes.has(call.person.staff_id)) refuse('您已投票')
    if (!isOpen(it)) refuse('该审批已结束')
    // 1 agrees; anything else counts as a vote against.
    vote(it, call.person, Number(call.fields.is_agree) === 1)
    return { msg: '投票成功' }
  },
}

/**
 * `sureIsPass` is listed although it leaves the matter as it is, since it sends a message.
 */
export const changes: Changes = {
  'EnterpriseResolutionApproval/create': 'resolution_type_id approval_type_id content tk',
  'EnterpriseResolutionApproval/isSubmit': 'id director_is_sure tk',
  'EnterpriseResolutionApproval/sureIsPass': 'id tk',
  'EnterpriseResolutionApproval/remark': 'id content tk',
  'EnterpriseResolutionApproval/reply': 'id comment_id content tk',
  'EnterpriseResolutionApprovalResult/create': 'approval_id is_agree tk',
}

/**
 * Keyed by title. The loop below looks up each title of `TYPES` here, so a new one needs a text
 * too.
 */
const TEXTS: Record<string, string> = {
  设备采购: '为二号实验室采购一台三坐标测量仪，预算 68 万元，三家供应商报价见附图。',
  年度预算: '下一年度经营预算 1280 万元，其中研发投入占 22%。',
  人员聘任: '拟聘任一名质量总监，任期三年。',
  厂房租赁: '续租三号厂房两年，租金与上一年度持平。',
  对外投资: '拟出资 200 万元参股上游零部件企业，占股 8%。',
  增资扩股: '拟增资 500 万元，用于扩建检测中心。',
  利润分配: '提取法定公积金后，按实缴出资比例分配利润。',
  章程修改: '公司住所变更，相应修改章程第三条。',
}

/** Each state for each kind; the newest wait. What was forwarded came from the executives. */
for (const company of companies.filter(({ id }) => id <= 211)) {
  for (const kind of [EXECUTIVES, BOARD, FORWARDED]) {
    const titles = TYPES[kind === BOARD ? BOARD : EXECUTIVES]
    const authors = membersOf(company, kind === EXECUTIVES ? 'executives' : 'board')
    // Without members in the organ there is nobody who could have submitted anything.
    if (!authors.length) continue
    for (let k = 0; k < 20; k++) {
      // The numbers are places in `RESULTS`. The first three wait, the next two are under way,
      // then the rest take turns: 5 gives 4 (lapsed), 6 gives 2 (failed), 7 gives 3 (passed).
      const state = k < 3 ? 0 : k < 5 ? 1 : 2 + (k % 3)
      // Company, kind and place make the id: 208, the board's kind 2 and place 5 give 208205. One
      // matter gets id 1 instead, by which it is found again below.
      const id = company.id === 208 && kind === EXECUTIVES && !k ? 1 : company.id * 1000 + kind * 100 + k
      const title = titles[k % titles.length]
      const author = authors[(k + 1) % authors.length]
      const it: Matter = {
        id,
        company_id: company.id,
        kind,
        title,
        content: TEXTS[title],
        client_id: author.client_id,
        create_time: daysAgo(2 + k * 11, 9.2 + (k % 7)),
        pictures: k % 2 ? [] : [photo(id), photo(id + 1)],
        votes: new Map(),
        remarks: [],
        hasLapsed: state === 4,
      }
      // What still waits is left without a decision, so that the chair has something to decide on.
      if (kind === EXECUTIVES && state) it.decision = 'board'
      const voters = votersOn(it)
      // One of the others has begun; in the end all were of one mind.
      const voted = state === 1 && voters.length > 3 ? voters.slice(-1) : state === 2 || state === 3 ? voters : []
      // Failed matters get votes against, the others votes in favour. Lapsed ones have none, so
      // that `hasLapsed` can show.
      for (const { staff_id } of voted) it.votes.set(staff_id, state !== 2)
      matters.push(it)
      const [executive] = membersOf(company, 'executives')
      if (kind === FORWARDED && executive) {
        const { client_id } = executive
        const create_time = daysAgo(3 + k * 11, 9.2 + (k % 7))
        // Adding 300 moves the id past the range of all three kinds: 208305 becomes 208605. Votes
        // and remarks have to be new here, or the spread below would share those of the forwarded
        // matter.
        const own = { id: id + 300, kind: EXECUTIVES, client_id, create_time, votes: new Map(), remarks: [] }
        // The executives' matter from which this one came, submitted a day earlier. `own` comes
        // after `it` to win over its fields, and `decision` ties the two together as `isSubmit`
        // does.
        matters.push({ ...it, ...own, decision: it })
      }
    }
  }
}

/**
 * The executives' newest matter at company 208, which got id 1 above.
 */
const [first] = matters.filter(({ id }) => id === 1)
/**
 * The three texts repeat if the board has more members; just the second remark, the question, gets
 * an answer.
 */
const words: [member: Person, text: string, answer?: string][] = membersOf(companyBy(208), 'board').map((person, i) => [
  person,
  ['预算内，同意采购。', '报价单里的运费是否已经包含安装？', '建议再比较一家。'][i % 3],
  i === 1 ? '包含，质保两年。' : undefined,
])
words.forEach(([person, content, answer], i) => {
  const { id: client_id } = memberBehind(person)
  // Answered in the name of whoever submitted the matter.
  const replies = answer ? [{ client_id: first.client_id, content: answer, create_time: daysAgo(0.5, 11) }] : []
  // Small ids will do, because `reply` looks for a remark within its own matter.
  first.remarks.push({ id: i + 1, client_id, content, create_time: daysAgo(1, 10 + i), replies })
})
