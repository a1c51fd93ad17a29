/** Turns a request of the app into a call of a subsystem, and what comes of it into a reply. */
import { Refusal, refuse } from '../basics/refusal'
import { companyBy } from '../world/companies/companies'
import { personBy } from '../world/companies/people'
import type { Calls, Changes, Sent } from './calls'
import { memberOf } from './sessions'

/** What comes before "Controller/action" in the names of company calls, which mean the same at each. */
const COMPANY_BASES = /^(sappUrl\/vbqwapp|common_url\/vbqwapp|vbqwDomain|website_url)\//

/** Who answers a call. What follows its action in the address are fields: ".../BaseMyCompany/update/tk/T208001". */
function find(calls: Calls, name: string) {
  const parts = name.split('/')
  for (let length = parts.length; length > 1; length -= 2) {
    const known = parts.slice(0, length).join('/')
    const call = [known, known.replace(COMPANY_BASES, '')].find((key) => Object.hasOwn(calls, key))
    if (!call) continue
    const pairs = parts.slice(length).flatMap((key, i, rest) => (i % 2 ? [] : [[key, rest[i + 1]]]))
    return { key: call, call: calls[call], inAddress: Object.fromEntries(pairs) as Record<string, string> }
  }
}

/** The person in a company who makes a call. Only the member who is that person may. Some uploads name no session. */
function personOf({ tk, public_tk }: Sent['fields']) {
  const member = public_tk === undefined ? undefined : memberOf(public_tk)
  const person = personBy(tk)
  if (member && member.id !== person.client_id) refuse('您不是该企业成员，请重新选择企业')
  return person
}

const SESSION = ['public_tk', 'uuid']
/** With these the website is told which call is meant. */
const ROUTE = ['m', 'c', 'a']

/** A field that a call which changes something doesn't know: a misspelt one would be lost without a word. */
function strangeField(name: string, known: string | undefined, fields: Sent['fields']) {
  const usual = name.startsWith('website_url/') ? [...SESSION, ...ROUTE] : SESSION
  const names = [...usual, ...(known?.replace(/^aside:/, '').split(' ') ?? [])]
  return known === undefined ? undefined : Object.keys(fields).find((name) => !names.includes(name))
}

export async function answer(calls: Calls, name: string, reading: Sent | Promise<Sent>, changes: Changes = {}) {
  const found = find(calls, name)
  if (!found) {
    const msg = `沙盒没有这个接口：${name}${elsewhere(calls, name)}`
    console.log(msg)
    return { err_code: 404, msg }
  }
  try {
    const sent = await reading
    const fields: Sent['fields'] = { ...found.inAddress, ...sent.fields }
    const strange = strangeField(name, changes[found.key], fields)
    if (strange !== undefined) refuse(`沙盒：${name} 没有字段 ${strange}`)
    const given = await found.call({
      ...sent,
      fields,
      get member() {
        return memberOf(fields.public_tk)
      },
      get visitor() {
        return fields.public_tk ? memberOf(fields.public_tk) : undefined
      },
      get person() {
        return personOf(fields)
      },
      get company() {
        return companyBy(personOf(fields).company_id)
      },
    })
    return { err_code: 0, msg: '', ...given }
  } catch (error) {
    if (error instanceof Refusal) return { ...error.more, err_code: error.err_code, msg: error.message }
    console.error(`${name} failed:`, error)
    return { err_code: 500, msg: `沙盒出错：${name}：${error}` }
  }
}

/** The same path under another base address is a likely slip. */
function elsewhere(calls: Calls, name: string) {
  const path = name.slice(name.indexOf('/'))
  const others = Object.keys(calls).filter(
    (other) => other.endsWith(path) && other.length - path.length === other.indexOf('/'),
  )
  return others.length ? `（有 ${others.join('、')}）` : ''
}
