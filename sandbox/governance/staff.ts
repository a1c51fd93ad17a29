/** Everybody in a company, as its executives look them up. */
import { type Calls, type Changes, pageOf } from '../server/calls'
import { remove } from '../world/companies/appointments'
import { may, memberBehind, peopleOf, personIn } from '../world/companies/people'
import { areaOf } from '../world/members'
import { asStaff } from './names'

export const calls: Calls = {
  // What is searched for comes whole.
  'BaseStaff/getStaffInfo': ({ company, fields }) => {
    // Turned into rows before searching, because the search goes by `staff_name`, which is the
    // true name or, without one, the nickname.
    const staff = peopleOf(company).map(asStaff)
    const { name } = fields
    return { data: name ? staff.filter((it) => it.staff_name.includes(name)) : pageOf(staff, fields.page) }
  },
  'BaseStaff/staffShow': ({ company, fields }) => {
    const person = personIn(company, fields.id)
    const member = memberBehind(person)
    // Anything but "woman" gives 1 for `sex`. The address is joined from area, district and street
    // without anything between them.
    return {
      data: {
        ...asStaff(person),
        sex: member.sex === 'woman' ? 0 : 1,
        email: member.email,
        nation: '',
        live_addr: areaOf(member) + member.district + member.address,
        is_real_name: member.isVerified ? 1 : 0,
      },
    }
  },
  'BaseStaff/del': ({ person, company, fields }) => {
    // Looking people up asks for no right in this table, removing them does: only executives may.
    may(person, 'executives')
    // The id is looked up in the caller's own company before anything is removed.
    remove(personIn(company, fields.id))
    return { msg: '删除成功' }
  },
}

export const changes: Changes = {
  'BaseStaff/del': 'id tk',
}
