/**
 * Directors and their committees, one record for both: `id` (also `director_id`), `client_id` (the director), how far it
 * is, its people and its meeting. A person has one place in a committee: `id`, `client_id`, the kind of work.
 */
import { newId } from '../basics/draws'
import { refuse } from '../basics/refusal'
import { daysAgo, written } from '../basics/times'
import { accountOf, book } from './cash'
import { type Meeting, meetingBy, stateOf } from './meetings'
import { li, type Member, memberById, members, wang } from './members'
import { review } from './reviews'
import { grant } from './shares'

/** In the order of their numbers: what a committee works on, from the application on. */
export const STAGES = ['applied', 'approved', 'taught', 'complete', 'launched', 'ended', 'cancelled'] as const
type Stage = (typeof STAGES)[number]

export interface Committee {
  id: number
  title: string
  client_id: number
  stage: Stage
  create_time: string
  confirm_time: string
  /** So many people belong into the market group; it counts as complete for good once it has been full. */
  size: number
  places: Place[]
  meeting?: Meeting
}

export interface Place {
  id: number
  client_id: number
  /** See `WORK`. */
  type_id: number
  create_time: string
  /** What the director has decided about it. */
  reward?: Reward | 'refused'
}

interface Reward {
  cents: number
  shares: number
}

export const LECTURER = 1
export const MARKET = 2
/** Kinds of work, with how many people do it; in the market group the committee's own size counts. */
export const WORK: Record<number, { title: string; count: number }> = {
  1: { title: '讲师', count: 1 },
  2: { title: '市场组组员', count: 0 },
  3: { title: '主持', count: 1 },
  4: { title: '音控', count: 1 },
  5: { title: '接待', count: 4 },
  6: { title: '安保', count: 2 },
  7: { title: '摄影', count: 2 },
  8: { title: '场务', count: 4 },
}
export const isMarket = (type_id: number) => type_id <= MARKET
export const workBy = (type_id: unknown) => WORK[Number(type_id)] ?? refuse('没有该岗位')

export const committees: Committee[] = []

export const committeeBy = (id: unknown) =>
  committees.find((committee) => committee.id === Number(id)) ?? refuse('筹委会不存在')

/** Its stage today: a meeting ends by itself. */
export const stageOf = ({ stage, meeting }: Committee): Stage =>
  stage === 'launched' && meeting && stateOf(meeting) === 'over' ? 'ended' : stage

/** Four months, or until a month after the meeting. */
export const endOf = ({ confirm_time, meeting }: Committee) => {
  const end = new Date((meeting?.end_time ?? confirm_time).replace(' ', 'T'))
  end.setMonth(end.getMonth() + (meeting ? 1 : 4))
  return written(end)
}
const isRunning = (committee: Committee) => committee.stage !== 'cancelled' && endOf(committee) > daysAgo(0)

/** A member's own committees, the newest first. */
export const directedBy = ({ id }: Member) => committees.filter(({ client_id }) => client_id === id)
/** Those in which a member has a place, the newest first. */
export const servedBy = ({ id }: Member) =>
  committees.flatMap((committee) =>
    committee.places.filter(({ client_id }) => client_id === id).map((place) => ({ committee, place })),
  )
export const placeBy = (id: unknown) =>
  committees
    .flatMap((committee) => committee.places.map((place) => ({ committee, place })))
    .find(({ place }) => place.id === Number(id)) ?? refuse('您不在该筹委会')

/** Who does this kind of work. */
export const doing = ({ places }: Committee, type_id: unknown) =>
  places.filter((place) => place.type_id === Number(type_id))

/** The committee that a member works on as its director. */
export function ownCommittee(member: Member) {
  const [own] = directedBy(member)
  return own && isRunning(own) ? own : refuse('您还不是筹备主任')
}

/** The organisation decides: about the director first, then about the lecturer. */
export function applyAsDirector(member: Member): Committee {
  const [last] = directedBy(member)
  if (!member.isVerified) refuse('请先完成实名认证')
  if (last && !['ended', 'cancelled'].includes(stageOf(last))) refuse('您已有筹备主任身份，不能重复申请')
  const committee: Committee = {
    id: newId(),
    title: `杭州第${committees.length + 1}筹委会`,
    client_id: member.id,
    stage: 'applied',
    create_time: daysAgo(0),
    confirm_time: daysAgo(0),
    size: 3,
    places: [],
  }
  committees.unshift(committee)
  review(
    member,
    '申请筹备主任',
    { 筹委会: committee.title },
    {
      pass: () => {
        Object.assign(committee, { stage: 'approved', confirm_time: daysAgo(0) })
        findLecturer(committee, member)
      },
      sendBack: () => {
        committee.stage = 'cancelled'
      },
    },
  )
  return committee
}

/** One who already teaches. Whoever is sent back makes way for the next. */
function findLecturer(committee: Committee, member: Member, from = 1019) {
  const lecturer = memberById(from)
  review(
    member,
    '安排讲师',
    { 筹委会: committee.title, 讲师: lecturer.true_name, 电话: lecturer.mobile },
    {
      pass: () => {
        committee.places.push(placeFor(lecturer, LECTURER))
        committee.stage = 'taught'
        checkMarket(committee)
      },
      sendBack: () => findLecturer(committee, member, from + 1),
    },
  )
}

const placeFor = ({ id: client_id }: Member, type_id: number): Place => ({
  id: newId(),
  client_id,
  type_id,
  create_time: daysAgo(0),
})

const isFull = (committee: Committee, type_id: number) =>
  doing(committee, type_id).length >= (type_id === MARKET ? committee.size : workBy(type_id).count)

function checkMarket(committee: Committee) {
  if (committee.stage === 'taught' && isFull(committee, MARKET)) committee.stage = 'complete'
}

/** Why somebody can't take this place; nothing when they can. */
export function obstacle(committee: Committee, member: Member, type_id: number) {
  if (type_id === LECTURER) return '讲师由沐辰安排，不能自行添加'
  if (member.id === committee.client_id) return '筹委会主任不能担任组员'
  if (!member.isVerified) return '尚未实名认证，不能担任组员'
  if (servedBy(member).some((served) => isRunning(served.committee))) return '已是筹委会组员，存续期内不能重复加入'
  if (isFull(committee, type_id)) return `${workBy(type_id).title}人数已满`
}

export function join(committee: Committee, member: Member, type_id: number) {
  if (['applied', 'cancelled', 'ended'].includes(stageOf(committee))) refuse('该筹委会当前不能添加组员')
  const reason = obstacle(committee, member, type_id)
  if (reason) refuse(reason)
  committee.places.unshift(placeFor(member, type_id))
  checkMarket(committee)
}

export function dismiss({ places }: Committee, client_id: unknown) {
  const place = places.findIndex((one) => one.client_id === Number(client_id))
  if (place < 0) refuse('该会员不在您的筹委会')
  if (places[place].type_id === LECTURER) refuse('讲师由沐辰安排，不能撤销')
  places.splice(place, 1)
}

/** Somebody of the market group gets a post, once and for good. */
export function assign(committee: Committee, place: Place, type_id: number) {
  if (place.type_id !== MARKET) refuse('该组员已分配岗位，不能再更换')
  if (isMarket(type_id)) refuse('请选择会务组岗位')
  if (isFull(committee, type_id)) refuse(`${workBy(type_id).title}人数已满`)
  place.type_id = type_id
}

/** What a post earns. */
const rewardFor = (type_id: number): Reward => ({
  cents: type_id === 3 ? 50_000 : 30_000,
  shares: type_id === 3 ? 500 : 300,
})

/** Money comes as an allowance, shares as a right to income. */
export function reward({ title, meeting }: Committee, place: Place) {
  if (place.reward) refuse('该组员的奖励已处理')
  const given = rewardFor(place.type_id)
  const member = memberById(place.client_id)
  book(accountOf(member, 'deal'), given.cents, 'allowance', { remark: `${title}${workBy(place.type_id).title}津贴` })
  grant(member, meeting?.company_id || 208, 'income right', given.shares, '会务奖励')
  place.reward = given
}

const MAO = memberById(1019)
const KANG = memberById(1020)

type Past = Omit<Committee, 'places' | 'create_time' | 'client_id' | 'confirm_time'> & {
  director: Member
  /** Since the application. */
  days: number
  people: [type_id: number, people: Member[]][]
}
const some = (from: number, count: number) => members.slice(from, from + count)

const PAST: Past[] = [
  {
    id: 14,
    title: '杭州第一筹委会',
    director: wang,
    stage: 'launched',
    size: 12,
    days: 50,
    meeting: meetingBy(17),
    people: [
      [LECTURER, [MAO]],
      [3, [li]],
      [5, some(40, 3)],
      [7, some(43, 1)],
      [8, some(44, 2)],
      [MARKET, some(50, 12)],
    ],
  },
  {
    id: 15,
    title: '杭州第二筹委会',
    director: MAO,
    stage: 'launched',
    size: 8,
    days: 54,
    meeting: meetingBy(20),
    people: [
      [LECTURER, [KANG]],
      [3, [wang]],
      [MARKET, some(70, 6)],
    ],
  },
  {
    id: 25,
    title: '杭州第三筹委会',
    director: KANG,
    stage: 'taught',
    size: 8,
    days: 30,
    people: [
      [LECTURER, [MAO]],
      [MARKET, some(80, 5)],
    ],
  },
  {
    id: 12,
    title: '杭州第四筹委会',
    director: wang,
    stage: 'ended',
    size: 3,
    days: 460,
    meeting: meetingBy(81),
    people: [[LECTURER, [MAO]]],
  },
  { id: 13, title: '杭州第五筹委会', director: wang, stage: 'cancelled', size: 3, days: 620, people: [] },
  {
    id: 11,
    title: '杭州第六筹委会',
    director: KANG,
    stage: 'ended',
    size: 3,
    days: 400,
    meeting: meetingBy(78),
    people: [
      [4, [wang]],
      [6, [li]],
    ],
  },
]

/** 王芳's post with director 15 is 16; the others are numbered by committee and place. */
const idOf = (committee: number, place: number, member: Member) =>
  committee === 15 && member === wang ? 16 : committee * 1000 + place

for (const { director, days, people, ...known } of PAST) {
  const places = people.flatMap(([type_id, them]) => them.map((member) => ({ type_id, member })))
  committees.push({
    ...known,
    client_id: director.id,
    create_time: daysAgo(days, 10),
    confirm_time: daysAgo(days - 2, 9.5),
    places: places.map(({ type_id, member }, place) => ({
      id: idOf(known.id, place, member),
      client_id: member.id,
      type_id,
      create_time: daysAgo(days - 4 - place, 10 + (place % 8)),
    })),
  })
}
for (const { place, committee } of servedBy(wang).filter((served) => served.committee.stage === 'ended'))
  reward(committee, place)
