/** The roles that a member can hold, a card each, and who stands below them there. */
import { settings } from '../../common/shared/settings'
import { LEVELS } from '../../org/tree/roles'
import type { Tone } from '../../platform/tone'
import { family } from '../../ui/family'
import type { Entry } from '../../ui/menus/block'
import type { Slot } from '../customers/slots'
import RoleCards from './RoleCards.vue'

/**
 * `standing` and `ways` are functions because what they tell depends on the slot, which comes with
 * the server's reply.
 */
export interface RoleCard {
  /** Where the server tells of it. */
  slot: string
  name: string
  icon: string
  tone: Tone
  /** How far the member has come in it. */
  standing?: (slot: Slot) => string | undefined
  /** Stands there for members without the role too. */
  isAlways?: boolean
  ways?: (slot: Slot) => Entry[]
}

/**
 * A missing level becomes -1. Without that, null would turn into 0 and read as whatever level
 * stands there.
 */
const levelOf = ({ level }: Slot) => LEVELS[Number(level ?? -1)]

/** Those below the member, page by page. `type` is the role listed. */
const listed = (text: string, type: number, platform_id: number, { count, oid }: Slot): Entry => ({
  text: `${text}(${count || 0})`,
  to: 'html/common/service_system/c_member',
  extras: { type, platform_id, oid },
})

/**
 * Takes the role and platform when the tables are built and the slot later. `customers(4, 1)` with
 * a count and oid of 15 gives 客户数量(15), opening the list with type 4, platform 1 and oid 15.
 */
const customers = (type: number, platform_id: number) => (slot: Slot) => [listed('客户数量', type, platform_id, slot)]

const certificate: Entry = { text: '任命书', to: 'html/common/service_system/certificate' }

const PLANNERS: RoleCard[] = [
  {
    slot: 'id1',
    name: '投资人：',
    icon: 'user-o',
    tone: 'green',
    // No id gives no text at all; 1, as number or text, is 合格, and another id such as 0 is 意向.
    standing: ({ id }) => (id === undefined ? undefined : Number(id) === 1 ? '合格' : '意向'),
    isAlways: true,
  },
  { slot: 'id2', name: '理财师：', icon: 'manager-o', tone: 'green', standing: levelOf, ways: customers(1, 1) },
  { slot: 'id3', name: '合伙人', icon: 'friends-o', tone: 'green', ways: customers(2, 1) },
  { slot: 'id4', name: '发起人', icon: 'flag-o', tone: 'gold', ways: customers(3, 1) },
  {
    slot: 'id5',
    name: '委员',
    icon: 'award-o',
    tone: 'gold',
    ways: (slot) => [...customers(4, 1)(slot), certificate],
  },
  { slot: 'id6', name: '常务委员', icon: 'medal-o', tone: 'gold', ways: customers(5, 1) },
]

/**
 * The first card of both broker tables, which differ in its name. It needs `isAlways` because
 * members without the role see it too.
 */
const broker = (name: string): RoleCard => ({
  slot: 'id1',
  name,
  icon: 'manager-o',
  tone: 'blue',
  standing: levelOf,
  isAlways: true,
})

/**
 * The types here equal the number in the slot's name, `id2` asking for 2, while the planners'
 * `id2` asks for 1. Don't copy rows between the tables unchanged.
 */
const BROKERS: RoleCard[] = [
  broker('经纪人：'),
  { slot: 'id2', name: '经理', icon: 'friends-o', tone: 'blue', ways: customers(2, 2) },
  { slot: 'id3', name: '领筹人', icon: 'award-o', tone: 'gold', ways: customers(3, 2) },
]

/** `is_depart` 1 lists all brokers of a company, whoever leads them. */
const brokers = (text: string, type: number, is_depart: 0 | 1, { count, oid }: Slot): Entry => ({
  text: `${text}(${count || 0})`,
  to: 'html/common/customer_service/jjr_subordinate',
  extras: { type, platform_id: 2, oid, is_depart },
  wait: true,
})

const COMPANY: RoleCard[] = [
  { ...broker('经纪人'), ways: () => [{ text: '服务企业数量' }] },
  {
    slot: 'id2',
    name: '经理',
    icon: 'friends-o',
    tone: 'blue',
    ways: (slot) => [brokers('经纪人数量', 2, 0, slot)],
  },
  {
    slot: 'id3',
    name: '经纪公司',
    icon: 'hotel-o',
    tone: 'gold',
    // Two of these lists belong to the same oid but have counts of their own. With a count of 20
    // and a `jjr_count` of 9 they read 经理数量(20) and 经纪人数量(9); the copy of the slot swaps the count
    // and keeps the oid.
    ways: (slot) => [
      brokers('经理数量', 3, 0, slot),
      { text: '经纪公司账户' },
      brokers('经纪人数量', 2, 1, { ...slot, count: slot.jjr_count }),
    ],
  },
]

const roles = family(RoleCards)

/** Opened without a platform it shows the planners' side. */
const scored = (tone: 'green' | 'blue', cards: RoleCard[], platform: number) =>
  roles(({ ask, extras }) => ({
    tone,
    cards,
    hasStars: platform === 1,
    // A `type` from the opener replaces the platform in the request alone: cards, tone and stars
    // stay those given to `scored`.
    load: () =>
      ask(
        `${settings.sappUrl}/servicesys/Index/customerScore`,
        { platform_id: extras<{ type?: number | string }>().type ?? platform },
        { wait: true },
      ),
  }))

export const plannerRoles = scored('green', PLANNERS, 1)
export const brokerRoles = scored('blue', BROKERS, 2)
/**
 * Not made by `scored`, as its call goes to another server and takes no platform.
 */
export const companyRoles = roles(({ ask }) => ({
  tone: 'blue',
  cards: COMPANY,
  load: () => ask(`${settings.sappUrl3}/tavoapp/CustomerService/jjr_service`, {}, { wait: true }),
}))
