/** Companies issue shares, and sign the agreements that go with them. */
import { paper } from '../pictures/drawings'
import { type Calls, type Changes, refuse } from '../server/calls'
import { inform } from '../world/articles'
import { type Company, companyBy } from '../world/companies/companies'
import { type Issue, issueBy, issueShares, issuesOf } from '../world/companies/issues'
import { holdersOf, may, memberBehind } from '../world/companies/people'
import { review } from '../world/reviews'

/**
 * The place in this list is the number that goes out as `is_verify` or `status`: waiting 0, passed
 * 1, refused 2. Reordering it would change what the lists report.
 */
const STATES: Issue['review'][] = ['waiting', 'passed', 'refused']

/**
 * Changed in place, since `cases` and the open review hold the same object.
 */
interface Agreement {
  id: number
  name: string
  state: Issue['review']
  /** After `img_url`. */
  pictures: string[]
}

/**
 * The place of a name makes its agreement's id: company 208 has 2080 to 2083. Ten ids fit before
 * the next company's begin, so an eleventh name would clash with them.
 */
const NAMES = ['优先股投资协议', '资金监管协议', '信息披露承诺函', '股权登记确认书']
/** Is drawn up for each company, and can't be downloaded before. */
const LAST = NAMES.length - 1

/**
 * Filled by `agreementsOf` when a company is first asked for.
 */
const agreements = new Map<Company, Agreement[]>()
/** What the organisation looks at. */
const cases = new Set<Agreement>()

/**
 * Opens a review unless one is open for this agreement. Pictures uploaded in the meantime are
 * covered by the open one.
 */
function examine(company: Company, agreement: Agreement) {
  if (cases.has(agreement)) return
  cases.add(agreement)
  const member = memberBehind(holdersOf(company, 'legal representative')[0])
  // Both outcomes pass through here. Without the delete, an agreement that was refused and
  // uploaded again would stop at the check above and never be reviewed.
  const decide = (state: Issue['review']) => {
    agreement.state = state
    cases.delete(agreement)
  }
  const facts = { 企业: company.company_name, 协议: agreement.name }
  review(member, '投资协议', facts, {
    pass: () => decide('passed'),
    sendBack: (reason) => {
      decide('refused')
      inform(member, '投资协议', `${agreement.name}未通过：${reason}`)
    },
  })
}

/** Whoever has issued shares before has signed some. */
function agreementsOf(company: Company): Agreement[] {
  const known = agreements.get(company)
  if (known) return known
  // With issues, the first three names start as passed, refused and waiting, and the fourth has no
  // entry, so it waits without pictures. Without issues all four do.
  const signed: Issue['review'][] = issuesOf(company).length ? ['passed', 'refused', 'waiting'] : []
  const made = NAMES.map((name, place) => ({
    id: company.id * 10 + place,
    name,
    state: signed[place] ?? 'waiting',
    pictures: signed[place] ? [paper(name), paper(`${name}（续）`)] : [],
  }))
  agreements.set(company, made)
  // "waiting" also stands for agreements that nobody has uploaded yet; the pictures tell the two
  // apart.
  for (const one of made) if (one.state === 'waiting' && one.pictures.length) examine(company, one)
  return made
}
// Called for its effect: a review that this company starts with is open before anybody looks at
// the agreements.
agreementsOf(companyBy(208))

/** Names and numbers are kept as plain text, whatever their fields bring. */
const plain = (markup = '') =>
  markup.replace(/<br>/g, ' ').replace(/&lt;/g, '<').replace(/&gt;/g, '>').replace(/&amp;/g, '&').trim()

export const calls: Calls = {
  'FinancingProjectDetail/issueFirstStock': ({ fields, files, person }) => {
    const { account_number, bank, company_intro, development_history, enterprise_planning, payee, plan_amount } = fields
    // A missing field becomes "". `&amp;` is undone last, so `&amp;lt;` ends as `&lt;` and not as
    // `<`.
    const account = { payee: plain(payee), account_number: plain(account_number), bank: plain(bank) }
    // Checked after cleaning, so a field with nothing but blanks or `<br>` counts as empty.
    if (Object.values(account).includes('')) refuse('请填写收款信息')
    issueShares(person, {
      ...account,
      company_intro,
      development_history,
      enterprise_planning,
      plan_amount: Number(plan_amount),
      project_img: files[0]?.path ?? '',
    })
    return { msg: '项目发行成功,等待审核' }
  },
  'FinancingProjectDetail/ProjectList': ({ company }) => ({
    data: issuesOf(company).map(({ create_time, id, project_name, review: state }) => ({
      id,
      project_name,
      create_time,
      is_verify: STATES.indexOf(state),
    })),
  }),
  /** The newest one unless one is named. */
  'FinancingProjectDetail/noPassFile': ({ company, fields: { id } }) => {
    const issue = id ? issueBy(id) : issuesOf(company)[0]
    // Catches a company without issues as well as an id that belongs to another company.
    if (issue?.company_id !== company.id) refuse('项目不存在')
    const { create_time, pay_start_time, plan_amount, verify_advice, verify_time } = issue
    return {
      data: {
        create_time,
        update_time: verify_time || create_time,
        verify_time,
        verify_advice,
        plan_amount: plan_amount.toLocaleString('en'),
        stock_number: plan_amount.toLocaleString('en'),
        pay_start_time,
      },
      status: STATES.indexOf(issue.review),
    }
  },
  'FinancingProjectDetail/getInvestmentAgreement': ({ company }) => ({
    data: agreementsOf(company).map(({ id, name, pictures, state }, place) => ({
      id,
      type_name: name,
      download: place === LAST ? '' : `documents/${name}.pdf`,
      is_verify: STATES.indexOf(state),
      finish_agreement_url: pictures,
    })),
  }),
  'FinancingProjectDetail/protocolUpload': ({ company, fields, files, person }) => {
    may(person, 'legal representative')
    // Searched among the company's own agreements, so another company's id isn't found.
    const agreement = agreementsOf(company).find(({ id }) => id === Number(fields.id)) ?? refuse('协议不存在')
    // Passing is final; a refused or waiting agreement can be uploaded again.
    if (agreement.state === 'passed') refuse('该协议已通过审核')
    if (!files.length) refuse('请选择图片再上传')
    // The new pictures replace the old ones, and a refused agreement waits again.
    Object.assign(agreement, { state: 'waiting', pictures: files.map(({ path }) => path) })
    examine(company, agreement)
    return { msg: '上传成功，请等待审核' }
  },
}

export const changes: Changes = {
  'FinancingProjectDetail/issueFirstStock':
    'tk account_number payee bank company_intro development_history enterprise_planning plan_amount',
  'FinancingProjectDetail/protocolUpload': 'tk id',
}
