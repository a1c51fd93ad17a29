/** Whom a company owes money, what they say it is, and what others say against it. */
import { type Call, type Calls, type Changes, refuse } from '../server/calls'
import { inform } from '../world/articles'
import { dismiss } from '../world/companies/appointments'
import { claim, claimOf, debtsOf, proveClaim, voteOnDebts } from '../world/companies/claims'
import { answerObjections, object, openObjectionsTo } from '../world/companies/objections'
import { isIn } from '../world/companies/offices'
import { confirmOrgan, hasConfirmed, organIn } from '../world/companies/organs'
import { companyOf, may, memberBehind, membersOf, type Person, personIn } from '../world/companies/people'
import { named } from './boards'
import { asStaff } from './names'

/** What the company owes somebody, in yuan. */
export const rightsOf = (person: Person) => (claimOf(person).cents / 100).toFixed(2)

/**
 * The viewer is compared by identity, so both must be the same object, not a copy. The marks
 * differ in type: is_doubt is a string, is_my a number.
 */
const asCreditor = (person: Person, viewer: Person) => ({
  ...asStaff(person),
  is_doubt: openObjectionsTo(person, 'claim').length ? '1' : '0',
  is_my: person === viewer ? 1 : 0,
  creditor_rights: rightsOf(person),
})

const creditorsFor = ({ person, company }: Pick<Call, 'person' | 'company'>) =>
  membersOf(company, 'creditors').map((creditor) => asCreditor(creditor, person))

/**
 * Closed is meant from one person's side: either the creditors are established for all, or this
 * person has confirmed them already.
 */
const isClosed = (person: Person) =>
  organIn(companyOf(person), 'creditors').state === 'established' || hasConfirmed(person, 'creditors')

/** Why somebody can't confirm the creditors now. */
function hindrance(person: Person) {
  // The first reason that applies is the one shown, so the order decides the message. The
  // established state must be tested before isClosed, which is true in that case too and would
  // tell people to wait for others who have all confirmed.
  if (!isIn(person, 'shareholders')) return '债权人由股东确认'
  if (organIn(companyOf(person), 'creditors').state === 'established') return '债权人已由全体股东确认'
  // After the line above, what can still make this true is the person's own confirmation.
  if (isClosed(person)) return '您已确认，请等待其他股东确认'
  return organIn(companyOf(person), 'shareholders').state === 'being formed' ? '股东成员到齐后才能确认债权人' : ''
}

/**
 * The position is the number that getDebtInfo sends as res: none is 0, right is 1, uncertain is 2.
 * creditorRightsVote also reads 2 as uncertain, so the order must stay.
 */
const VOTES = ['none', 'right', 'uncertain'] as const

export const calls: Calls = {
  ...named('EnterpriseCompanyCreditor', {
    index: ({ person, company, fields }) => {
      const { search = '' } = fields
      const data = creditorsFor({ person, company }).filter(({ staff_name, mobile }) =>
        `${staff_name}\n${mobile}`.includes(search.trim()),
      )
      // The refusal is for a search without a match. A company that has no creditors still gets
      // its empty list when nothing is searched for.
      if (search && !data.length) refuse('没有找到该债权人')
      // One list feeds both values: if it is [5, 9], stock_number is 2 and sure_staff_ids is
      // "5,9".
      const { confirmed_by } = organIn(company, 'creditors')
      // The button follows from the message: a reason from hindrance switches it off and is sent
      // along as the explanation.
      const is_btn_msg = hindrance(person)
      return {
        data,
        stock_number: confirmed_by.length,
        sure_staff_ids: confirmed_by.join(','),
        is_btn: is_btn_msg ? '0' : '1',
        is_btn_msg,
      }
    },
    sure: ({ person, company }) => {
      // Confirming comes before reading the state, so whoever completes the confirmation is told
      // that the creditors are confirmed.
      confirmOrgan(person, 'creditors')
      return { msg: organIn(company, 'creditors').state === 'established' ? '债权人已确认' : '确认成功' }
    },
    // Who has confirmed the creditors has nothing more against them.
    show: ({ person }) => ({ is_confirm: isClosed(person) ? 1 : 0 }),
    message: ({ person, company, fields }) => {
      may(person, 'shareholders')
      const text = `${company.company_name}的股东认为您所持债权有误或未上传债权凭证，请完善债权信息。`
      // The notice goes to the member behind the creditor, not to their place in this company.
      inform(memberBehind(personIn(company, fields.id)), '债权异议', text)
      return { msg: '消息已发送' }
    },
    create: ({ person, company, fields }) => {
      may(person, 'shareholders')
      // Filed under 'claim', the kind that openObjectionsTo is asked for throughout these calls:
      // it drives is_doubt, code 2 in EnterpriseCreditor/index and the way vouchers are handled.
      object(person, personIn(company, fields.id), 'claim', fields.doubt_explain ?? '')
      return { msg: '异议已提交' }
    },
    invitationShow: (call) => ({ data: creditorsFor(call).reverse() }),
    del: ({ person, company, fields }) => {
      may(person, 'shareholders')
      // Names the creditor office alone, so it isn't a removal from the company as a whole.
      dismiss(personIn(company, fields.id), 'creditor')
      return { msg: '删除成功' }
    },
  }),

  ...named('EnterpriseCreditor', {
    // Its code tells how far somebody may go.
    index: ({ person, company }) => {
      // The first obstacle decides the code: a creditor with an open objection in a company whose
      // creditors aren't confirmed gets 2, not 3. Somebody whom nothing holds up gets through
      // without any data.
      if (!isIn(person, 'creditors')) refuse('您不是该企业的债权人', 1)
      if (openObjectionsTo(person, 'claim').length) refuse('您的债权存在异议，请先处理异议', 2)
      if (organIn(company, 'creditors').state !== 'established') refuse('债权人尚未由全体股东确认', 3)
    },
    myCreditorInfo: ({ person, company }) => {
      const { vouchers } = claimOf(person)
      // Several objections can be open at once. Names are joined with 、 and texts with line
      // breaks, both in the same order, so the first name belongs to the first text. Without
      // objections both are null.
      const doubts = openObjectionsTo(person, 'claim')
      return {
        data: {
          creditor_rights: rightsOf(person),
          is_doubt: doubts.length ? 1 : 0,
          staff_name: doubts.map(({ by }) => asStaff(personIn(company, by)).staff_name).join('、') || null,
          doubt_explain: doubts.map(({ text }) => text).join('\n') || null,
          voucher_url: vouchers,
        },
      }
    },
    edit: ({ person, fields }) => {
      claimOf(person)
      // Yuan become whole cents, and rounding removes the floating-point error: 19.99 * 100 is
      // 1998.9999999999998 and becomes 1999. A missing or blank amount turns into NaN, because
      // Number('') would pass it off as a claim of 0; a typed "0" stays 0.
      claim(person, Math.round(Number(fields.creditor_rights || Number.NaN) * 100))
      return { msg: '编辑成功' }
    },
    addCreditorVoucher: ({ person, files }) => {
      const pictures = files.map(({ path }) => path)
      // Who is objected to has to prove the claim; anybody else may also take vouchers back.
      if (openObjectionsTo(person, 'claim').length) answerObjections(person, 'claim', pictures)
      // This runs in both cases, so pictures that answer an objection are handed over as vouchers,
      // too. It comes second: if answering is refused, the claim isn't touched.
      proveClaim(claimOf(person), pictures)
      return { msg: '上传成功' }
    },
    creditorRightsVote: ({ person, fields }) => {
      // A vote other than 2, even a missing one, counts as 'right'. Vote and remark go with the
      // claim, where getDebtInfo reads them again.
      voteOnDebts(claimOf(person), Number(fields.vote) === 2 ? 'uncertain' : 'right', fields.remark)
      return { msg: '提交成功' }
    },
  }),

  'Invitation/getDebtInfo': ({ person, company }) => {
    const { vote, remark } = claimOf(person)
    return {
      res: VOTES.indexOf(vote),
      detail: remark,
      creditor_rights: rightsOf(person),
      data: { creditor_debt_img: debtsOf(company)?.pictures ?? [] },
    }
  },
}

/**
 * Some calls send more than is used: sure lists stock_number and sure_staff_ids, but its handler
 * takes neither. The vouchers arrive as files and so don't appear among the fields.
 */
export const changes: Changes = {
  'EnterpriseCompanyCreditor/sure': 'stock_number sure_staff_ids tk',
  'EnterpriseCompanyCreditor/message': 'id tk',
  'EnterpriseCompanyCreditor/create': 'id doubt_explain tk',
  'EnterpriseCompanyCreditor/del': 'id tk',
  'EnterpriseCreditor/edit': 'creditor_rights tk',
  'EnterpriseCreditor/addCreditorVoucher': 'tk',
  'EnterpriseCreditor/creditorRightsVote': 'vote remark tk',
}
