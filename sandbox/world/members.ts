/**
 * Members. One holds who somebody is: `id`, the chat key `friends_tk`, mobile, names, portrait, address, and how they
 * sign in and pay. Three are played by whoever tries the app; all others are drawn from their id.
 */
import { between, drawn, oneOf } from '../basics/draws'
import { refuse } from '../basics/refusal'
import { daysAgo, written } from '../basics/times'
import { man, woman } from '../pictures/drawings'
import { AREAS, NAMES, NICKNAMES, STREETS, SURNAMES } from './words'

export interface Member {
  /** Also called `client_id` and `friends_client_id`. */
  id: number
  /** Also called `ftk`, `stk` and `b_card`. */
  friends_tk: string
  mobile: string
  /** Empty until the name is verified. */
  true_name: string
  isVerified: boolean
  nick_name: string
  /** After `img_url`; empty when there is none. */
  avatar_img: string
  sex: 'woman' | 'man'
  id_card: string
  card_photo: string
  card_photo_back: string
  province: string
  city: string
  district: string
  address: string
  email: string
  /** When they joined. */
  create_time: string
  password: string
  /** The six digits that payments ask for; empty until they are set. */
  payPassword: string
  /** The WeChat account bound to this one. */
  openid?: string
}

const LAST = 2000
/** Those before this one stand above the planners. */
const PLANNERS = 1067
/** From this one on, nobody has a verified name or a role. */
const NEWCOMERS = 1951

/** 王芳 reaches nearly every screen, with contents. */
export const wang: Member = {
  ...draw(1001),
  true_name: '王芳',
  nick_name: '芳芳',
  sex: 'woman',
  avatar_img: woman(1029),
  id_card: '330106199003071226',
  province: '浙江省',
  city: '杭州市',
  district: '西湖区',
  address: '文三路 120 号',
  email: 'wangfang@example.com',
  create_time: '2016-01-08 10:12:00',
  openid: 'wechat-wangfang',
}

/** 李强 has every application and first step before him. */
export const li: Member = {
  ...draw(1002),
  true_name: '李强',
  nick_name: '大强',
  sex: 'man',
  avatar_img: man(1018),
  id_card: '310104198811052317',
  province: '上海市',
  city: '上海市',
  district: '徐汇区',
  address: '漕溪北路 88 号',
  email: 'liqiang@example.com',
  create_time: '2024-05-20 15:40:00',
}

/** Whoever has just signed up: no verified name, no payment password. */
const newcomer = {
  true_name: '',
  isVerified: false,
  avatar_img: '',
  id_card: '',
  province: '',
  city: '',
  district: '',
  address: '',
  payPassword: '',
  create_time: daysAgo(0),
}

/** 周宁 is new: nobody and nothing. */
export const zhou: Member = { ...draw(1003), ...newcomer, nick_name: '周宁', sex: 'woman' }

/** Those whom somebody plays. */
export const played = [wang, li, zhou]
export const members: Member[] = [...played]
for (let id = 1004; id <= LAST; id++) members.push(draw(id))
/** All others that the world begins with. */
export const generated = members.slice(played.length)
/** Those of them who have a verified name, and with it roles, offices and friends. */
export const settled = generated.filter(({ isVerified }) => isVerified)

const byId = new Map(members.map((member) => [member.id, member]))

/** The member with this `id`, which records call `client_id`; a refusal when there is none. */
export const memberById = (id: unknown) => byId.get(Number(id)) ?? refuse('该会员不存在')
/** The member with this `friends_tk`, which records call `ftk`; a refusal when there is none. */
export const memberByTk = (ftk: unknown) =>
  members.find(({ friends_tk }) => friends_tk === ftk) ?? refuse('该会员不存在')
export const findByMobile = (mobile: unknown) => members.find((member) => member.mobile === `${mobile}`)

/** "浙江省杭州市", as lists of people show it. */
export const areaOf = ({ province, city }: Pick<Member, 'province' | 'city'>) =>
  province === city ? city : province + city

/** Somebody new signs up. They have no verified name yet. */
export function signUp(mobile: string, password: string): Member {
  if (findByMobile(mobile)) refuse('该手机号已注册')
  const id = members[members.length - 1].id + 1
  const member: Member = { ...draw(id), ...newcomer, mobile, password, nick_name: `会员${id}` }
  member.create_time = daysAgo(0)
  members.push(member)
  byId.set(id, member)
  return member
}

function draw(id: number): Member {
  const sex = drawn(id, 'sex') < 0.5 ? 'woman' : 'man'
  const surname = oneOf(SURNAMES, id, 'surname')
  const given = oneOf(NAMES[sex], id, 'name')
  const [province, city, ...districts] = drawn(id, 'home') < 0.45 ? AREAS[0] : oneOf(AREAS, id, 'area')
  const isVerified = id < NEWCOMERS
  return {
    id,
    friends_tk: `F${id}`,
    mobile: `${13_800_000_000 + id - 1000}`,
    true_name: isVerified ? surname + given : '',
    isVerified,
    nick_name: oneOf(
      [given.length > 1 ? given : `阿${given}`, `${surname}老师`, oneOf(NICKNAMES, id, 'word')],
      id,
      'nick_name',
    ),
    avatar_img: drawn(id, 'avatar_img') < 0.1 ? '' : sex === 'woman' ? woman(id) : man(id),
    sex,
    id_card: isVerified
      ? `330106${between(1960, 2003, id, 'born')}0${between(1, 9, id, 'month')}15${1000 + (id % 9000)}`
      : '',
    card_photo: '',
    card_photo_back: '',
    province,
    city,
    district: oneOf(districts, id, 'district'),
    address: `${oneOf(STREETS, id, 'street')} ${between(1, 300, id, 'house')} 号`,
    email: '',
    create_time: joined(id),
    password: 'demo123',
    payPassword: '123456',
  }
}

/**
 * Half came in the last two years, some on each of the last 40 days; the others since 2016, some in every month. Who
 * leads the organisation came first.
 */
function joined(id: number) {
  const place = Math.floor(id / 2)
  const minute = between(8 * 60, 22 * 60, id, 'minute')
  if (id < PLANNERS)
    return written(new Date(2016 + (id % 3), between(0, 11, id, 'month'), between(1, 28, id, 'day'), 0, minute))
  const days = place % 5 ? between(1, 730, id, 'days') : Math.floor(place / 5) % 40
  if (id % 2) return daysAgo(days, days ? minute / 60 : undefined)
  const months = (new Date().getFullYear() - 2016) * 12 + new Date().getMonth()
  return written(new Date(2016, place % months, between(1, 28, id, 'day'), 0, minute))
}
