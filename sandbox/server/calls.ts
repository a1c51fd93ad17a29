/** What a subsystem's file writes: its calls, and the helpers to answer them with. */
import type { Company } from '../world/companies/companies'
import type { Person } from '../world/companies/people'
import type { Member } from '../world/members'
import type { Upload } from './uploads'

export { refuse } from '../basics/refusal'

/**
 * Calls by the setting that names their base address, and their path:
 *
 *     export const calls: Calls = {
 *       'sappUrl/tavoapp/Wallet/index': ({ member }) => ({ data: walletOf(member) }),
 *     }
 *
 * `err_code` 0 and `msg` "" are added to what a call gives back.
 *
 * Calls for a company stand at four addresses and mean the same at each, so they are named without one:
 * `'BaseMyCompany/index': ({ company }) => ({ data: profileOf(company) })`. One that differs is named in full:
 * 'sappUrl/vbqwapp/...', 'common_url/vbqwapp/...', 'vbqwDomain/...', 'website_url/...'.
 */
export type Calls = Record<string, (call: Call) => Answer | Promise<Answer>>

/**
 * The calls that change something, each with the fields that it may bring beside the session's own; any other is refused:
 *
 *     export const changes: Changes = {
 *       'sappUrl/tavoapp/Wallet/withdraw': 'money card_id remark',
 *       'sappUrl/tavoapp/Video/like': 'aside: video_id',
 *     }
 *
 * What is done `aside` doesn't hold up the member: a like, or a picture in a chat. A record or a list (`a[0][b]`) is one
 * field, `a`. Files aren't listed.
 */
export type Changes = Record<string, string>

// biome-ignore lint/suspicious/noConfusingVoidType: a call that only does something gives nothing back
type Answer = object | void

/** What a request brings. */
export interface Sent {
  /** What was sent; names in brackets (`a[0][b]`) have become records and lists. All leaves are text. */
  // biome-ignore lint/suspicious/noExplicitAny: each call knows its own fields
  fields: Record<string, any>
  /** Uploaded files. They are kept, and served at `img_url` followed by their `path`. */
  files: Upload[]
  /** The host name that the app was opened under. Each is a phone of its own. */
  phone: string
  /** Where this server was reached, for the few records that hold whole addresses. */
  origin: string
}

export interface Call extends Sent {
  /**
   * The signed-in member. Whoever takes this from a call requires one: without, the app gets the reply that ends or
   * renews its session.
   */
  readonly member: Member
  /** The same for calls that visitors may make too. */
  readonly visitor: Member | undefined
  /** The person in a company whom the token `tk` stands for, and that company. */
  readonly person: Person
  readonly company: Company
}

/**
 * What a subsystem keeps for each member, made when it is first asked for:
 * `const walletOf = each(() => ({ balance: 100 }))`.
 */
export function each<T>(make: (member: Member) => T) {
  const kept = new Map<Member, T>()
  return (member: Member) => {
    if (!kept.has(member)) kept.set(member, make(member))
    return kept.get(member) as T
  }
}

/** One page of a list, counted from 1, as most lists of the app ask for it. */
export const pageOf = <T>(list: T[], page: unknown, size = 10) =>
  list.slice((Math.max(1, Number(page) || 1) - 1) * size).slice(0, size)
