/** Which roles and offices a member has. */
import type { Calls } from '../server/calls'
import { type Member, wang } from '../world/members'
import { codeOf, nodeOf, nodesOf } from '../world/tree'
import { starsOf } from './ratings'

/** 王芳 keeps the figures of the platform, sees the market, and sits on both district councils. */
export const hasOffices = (member: Member) => Number(member === wang)

export const calls: Calls = {
  'new_lanqi/user/CustomerService/lcs_service': ({ member }) => {
    // Places on other platforms count neither for the slots nor for the grade.
    const own = nodesOf(member).filter(({ platform_id }) => platform_id === 1)
    // The answer has `id1` to `id6` for everyone, with an empty text where the member lacks the
    // role.
    const slots = [1, 2, 3, 4, 5, 6].map((code) => {
      const node = own.find((node) => codeOf(node) === code)
      return [`id${code}`, node ? { id: 1, oid: node.oid, sid: node.sid } : '']
    })
    // The grade is that of the first place found, and 0 for a member without one.
    return { data: own.length ? starsOf(own[0])[0].grade : 0, identify: Object.fromEntries(slots) }
  },
  'new_lanqi/user/CustomerService/user_identify': ({ member }) => {
    const department = nodeOf(member, 'department')
    // Only a department makes this 1; without one, `oid` and `sid` are 0 too. The offices don't
    // depend on it.
    const level = department ? 1 : 0
    const isOfficer = hasOffices(member)
    return { level, oid: department?.oid ?? 0, sid: department?.sid ?? 0, sc_level: isOfficer, sj_level: isOfficer }
  },
  'new_lanqi/user/UserOffice/ls_cwls': ({ member }) => ({ is_ls: hasOffices(member), is_cwls: hasOffices(member) }),
}
