/** The people of a committee: their director adds them, gives them posts and rewards; they see what they have. */
import { inYuan } from '../../src/common/text/amounts'
import { daysAgo } from '../basics/times'
import { type Call, type Calls, type Changes, pageOf, refuse } from '../server/calls'
import {
  assign,
  type Committee,
  committeeBy,
  dismiss,
  doing,
  endOf,
  isMarket,
  join,
  MARKET,
  obstacle,
  ownCommittee,
  type Place,
  placeBy,
  reward,
  servedBy,
  WORK,
  workBy,
} from '../world/committees'
import { findByMobile, memberById } from '../world/members'
import { companyName, trueName } from './records'

/** In the order of the pictures that the app has for them. */
const MARKET_WORK = [1, 2]
/**
 * `workType` maps this list as it stands, so its order is the order of the answer. Each number has
 * to be a key of `WORK`, or `workOf` fails on the title.
 */
const POSTS = [3, 8, 5, 4, 7, 6]

/** Their director changes them, nobody else. */
function ownBy(id: unknown, member: Call['member']) {
  // The id comes with the request, so the committee is handed on only if the calling member is its
  // director. Some callers need the committee, others only the check.
  const committee = committeeBy(id)
  return committee.client_id === member.id ? committee : refuse('您不是该筹委会主任')
}

/**
 * Takes the committee first, so that the result can be given to `map` over a list of work numbers.
 * The target for the market is the committee's size, that of other work stands in `WORK`.
 */
const workOf = (committee: Committee) => (id: number) => ({
  id,
  title: WORK[id].title,
  count: doing(committee, id).length,
  all_count: id === MARKET ? committee.size : WORK[id].count,
})
const personOf = ({ client_id, create_time }: Place) => {
  const { true_name, mobile, avatar_img } = memberById(client_id)
  return { client_id, true_name, mobile, avatar_img, create_time }
}
/**
 * A reward is unset, the word 'refused', or what was given. The first two come out as undefined,
 * so that callers can fall back to zero.
 */
const earned = ({ reward: given }: Place) => (given && given !== 'refused' ? given : undefined)

const candidate = ({ fields }: Call) => findByMobile(fields.mobile) ?? refuse('该手机号未注册')

/**
 * Settles the rewards of several people at once. All checks stand before the first change, so one
 * wrong person or one place already settled stops the whole batch with nothing written. The checks
 * call `refuse` without `return` and rely on it not coming back.
 */
function distribute({ fields, member }: Call) {
  const committee = ownBy(fields.director_id, member)
  // Takes a list as well as an object with numbered keys. Without `client_data` the list is empty,
  // which is refused below.
  const people: { client_id: string; type_id: string }[] = Object.values(fields.client_data ?? {})
  // Looks only among those doing the work named, so a person listed under another post is refused.
  // Ids arrive as text, hence `Number` before the strict comparison.
  const places = people.map(
    ({ client_id, type_id }) =>
      doing(committee, type_id).find((place) => place.client_id === Number(client_id)) ??
      refuse('该会员不在您的筹委会'),
  )
  if (!places.length) refuse('请先选择组员')
  // 'refused' counts here too: a refusal is as final as a reward.
  if (places.some((place) => place.reward)) refuse('该组员的奖励已处理')
  if (Number(fields.status) === 1) {
    for (const place of places) reward(committee, place)
    return { msg: `已为${places.length}名组员发放奖励` }
  }
  if (!fields.advise) refuse('请填写拒绝理由')
  // Being a non-empty text, this takes the place off the `is_send` list of `teamInfo`, while
  // `earned` still reads it as nothing.
  for (const place of places) place.reward = 'refused'
  return { msg: '已拒绝发放' }
}

export const calls: Calls = {
  'sappUrl/mczjapp/MczjDirectorConfirm/workType': ({ fields }) => {
    const committee = committeeBy(fields.director_id)
    return { data: { mall: MARKET_WORK.map(workOf(committee)), work: POSTS.map(workOf(committee)) } }
  },
  'sappUrl/mczjapp/MczjDirectorConfirm/teamInfo': ({ fields: { id, type_id, page, is_send } }) => {
    const places = doing(committeeBy(id), type_id)
    // With `is_send` come all whose reward is still open, not paged, as the director chooses among
    // them. A missing or zero `is_send` falls through to the paged list of everybody.
    if (Number(is_send)) return { data: places.filter((place) => !place.reward).map(personOf) }
    return { data: pageOf(places, page).map(personOf) }
  },
  'sappUrl/mczjapp/MczjDirectorConfirm/getUserInfo': (call) => {
    const found = candidate(call)
    // Asks about the same committee, person and post as `addWorkMember`, but nobody joins: the
    // director sees who it is, or the reason against it.
    const reason = obstacle(ownCommittee(call.member), found, Number(call.fields.type_id))
    const { true_name, mobile, avatar_img } = found
    return reason ? refuse(reason) : { data: { true_name, mobile, avatar_img } }
  },
  'sappUrl/mczjapp/MczjDirectorConfirm/addWorkMember': (call) => {
    // The committee is found through the caller, not through a field, so `ownBy` isn't needed
    // here.
    join(ownCommittee(call.member), candidate(call), Number(call.fields.type_id))
    return { msg: '添加成功' }
  },
  'sappUrl/mczjapp/MczjDirectorConfirm/delTeam': ({ fields, member }) => {
    dismiss(ownCommittee(member), fields.id)
    return { msg: '已撤销' }
  },
  'sappUrl/mczjapp/NewMczjDirectorConfirm/teamInfo': ({ fields }) => ({
    data: doing(committeeBy(fields.id), fields.type_id).map((place) => ({ ...personOf(place), id: place.id })),
  }),
  'sappUrl/mczjapp/NewMczjDirectorConfirm/selectMember': ({ fields, member }) => {
    const { committee, place } = placeBy(fields.id)
    // Called for its refusal alone; it has to come before `assign`, since the place was found by
    // an id from the request.
    ownBy(committee.id, member)
    assign(committee, place, Number(fields.type_id))
    // Names the post that the place holds after `assign`, not the number that was sent.
    return { msg: `${trueName(place.client_id)}已分配到${workBy(place.type_id).title}小组` }
  },
  'sappUrl/mczjapp/MczjDirectorConfirm/directorSeeTeam': ({ fields }) => {
    const place = committeeBy(fields.director_id).places.find(({ client_id }) => client_id === Number(fields.client_id))
    if (!place) return refuse('该会员不在您的筹委会')
    // Nothing given yet and a refused reward look the same here: 0 shares and 0 cents.
    const { shares = 0, cents = 0 } = earned(place) ?? {}
    return { data: { stock_num: shares, money: inYuan(cents), date: place.create_time } }
  },
  'sappUrl/mczjapp/MczjDirectorConfirm/distributionAward': distribute,

  'sappUrl/mczjapp/MczjDirectorConfirm/workMemberList': ({ member }) => {
    // One row for each place, so a member who serves on two committees gets two. Name and mobile
    // in it are the director's, not the member's own.
    const data = servedBy(member).map(({ committee, place }) => {
      const { true_name, mobile } = memberById(committee.client_id)
      const end_time = endOf(committee)
      const { id, type_id, create_time: confirm_time } = place
      const post = { id, type_id, title: workBy(type_id).title, title_name: committee.title }
      // `iden_status` is 2 once the end lies before `daysAgo(0)`, and 1 until then.
      return { ...post, true_name, mobile, confirm_time, end_time, iden_status: end_time < daysAgo(0) ? 2 : 1 }
    })
    return data.length ? { data } : refuse('您还没有加入筹委会')
  },
  'sappUrl/mczjapp/MczjDirectorConfirm/teamSeeTeam': ({ fields }) => {
    const { committee, place } = placeBy(fields.id)
    // A committee may have no meeting. Then `meet_id` is 0, and `companyName` gives an empty text
    // if no company has the id 0.
    return {
      data: {
        mall_status: Number(isMarket(place.type_id)),
        type_name: workBy(place.type_id).title,
        true_name: trueName(committee.client_id),
        company_name: companyName(committee.meeting?.company_id ?? 0),
        confirm_time: place.create_time,
        end_time: endOf(committee),
        meet_id: committee.meeting?.id ?? 0,
        money: inYuan(earned(place)?.cents ?? 0),
      },
    }
  },
  'sappUrl/mczjapp/MczjDirectorConfirm/getDuty': ({ fields }) => ({
    data: `documents/${workBy(fields.type_id).title}岗位职责.pdf`,
  }),
}

/**
 * Paths and field names repeat what the calls above read, parted by spaces. Rename a field there
 * and it has to be renamed here.
 */
export const changes: Changes = {
  'sappUrl/mczjapp/MczjDirectorConfirm/addWorkMember': 'mobile type_id',
  'sappUrl/mczjapp/MczjDirectorConfirm/delTeam': 'id',
  'sappUrl/mczjapp/NewMczjDirectorConfirm/selectMember': 'id type_id',
  'sappUrl/mczjapp/MczjDirectorConfirm/distributionAward': 'client_data status advise director_id',
}
