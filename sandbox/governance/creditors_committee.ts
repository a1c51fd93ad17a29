/** The creditors recommend who sits on their committee, and sign what it agrees on. */
import { type Calls, type Changes, refuse } from '../server/calls'
import { confirmRecommendations, recommend, recommendationsOf, seatsOf } from '../world/companies/creditors_committee'
import { isIn } from '../world/companies/offices'
import { membersOf, type Person, peopleOf, personIn } from '../world/companies/people'
import { named } from './boards'
import { rightsOf } from './creditors'
import { asStaff } from './names'

/**
 * Narrows a person to four fields and renames head_portrait to avatar_img, the key used in the
 * committee's lists.
 */
const asPerson = (person: Person) => {
  const { id, staff_name, mobile, head_portrait } = asStaff(person)
  return { id, staff_name, mobile, avatar_img: head_portrait }
}

export const calls: Calls = {
  ...named('EnterpriseCreditor', {
    // The seats come in two groups with the votes as sure_number. Creditors also show their claim,
    // which rightsOf takes from claimOf; workers have none to show here.
    creditorMemberList: ({ company }) => ({
      data_zqr: seatsOf(company, 'creditor').map(({ person, votes }) => ({
        ...asPerson(person),
        creditor_rights: rightsOf(person),
        sure_number: votes,
      })),
      data_zg: seatsOf(company, 'worker').map(({ person, votes }) => ({ ...asPerson(person), sure_number: votes })),
    }),
    creditorList: ({ company }) => ({ data: membersOf(company, 'creditors').map(asPerson) }),
    // The same search finds creditors and staff.
    getStaffByMobile: ({ company, fields }) => ({
      data: peopleOf(company)
        .toSorted((a, b) => Number(isIn(b, 'creditors')) - Number(isIn(a, 'creditors')))
        .map(asPerson)
        .filter(({ staff_name, mobile }) => `${staff_name}\n${mobile}`.includes(fields.mobile?.trim() ?? '')),
    }),
    membersRecommend: ({ person, company, fields }) => {
      // All ids are looked up before anything is recommended, so one that personIn refuses stops
      // the whole choice. A single id is treated as a list of one, and missing data as an empty
      // list.
      const chosen = [fields.data ?? []].flat().map((id) => personIn(company, id))
      recommend(person, chosen, 'creditor')
      return { msg: '推荐成功' }
    },
    worker: ({ person, company, fields }) => {
      // recommend takes a list, so the one worker is wrapped in one. The third argument keeps this
      // recommendation apart from those for creditors.
      recommend(person, [personIn(company, fields.staff_id)], 'worker')
      return { msg: '推荐成功' }
    },
    // Both kinds come in one list and are told apart by type: 0 for a creditor, 1 for a worker.
    myRecommend: ({ person, company }) => ({
      data: recommendationsOf(person).map(({ staff_id, as }) => ({
        ...asPerson(personIn(company, staff_id)),
        type: as === 'creditor' ? 0 : 1,
      })),
    }),
    memberSure: ({ person }) => {
      confirmRecommendations(person)
      return { msg: '确认完成' }
    },
  }),

  'sappUrl/tavoapp/PublicInfo/autograph': ({ member, fields }) => {
    // The template turns a missing field into the text "undefined", which fails the test like any
    // other wrong prefix instead of throwing. The call uses the member, not a person in a company.
    if (!`${fields.data}`.startsWith('data:image/png;base64,')) refuse('请签名后再提交')
    return { msg: `${member.true_name}，您的签名已提交` }
  },
}

export const changes: Changes = {
  'EnterpriseCreditor/membersRecommend': 'data tk',
  'EnterpriseCreditor/worker': 'staff_id tk',
  'EnterpriseCreditor/memberSure': 'tk',
  'sappUrl/tavoapp/PublicInfo/autograph': 'data',
}
