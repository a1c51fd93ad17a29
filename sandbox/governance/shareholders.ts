/** Named and hidden shareholders with their stakes, and the objections to these. */
import { type Call, type Calls, type Changes, refuse } from '../server/calls'
import type { Company } from '../world/companies/companies'
import { answerObjections, type Objection, object, openObjectionsTo } from '../world/companies/objections'
import { organIn } from '../world/companies/organs'
import { companyOf, may, type Person, personIn } from '../world/companies/people'
import {
  changeStake,
  confirmShareholders,
  findStake,
  freeFor,
  isOpen,
  percentOf,
  proveStake,
  type Stake,
  stakeOf,
  stakesOf,
} from '../world/companies/stakes'
import { asStaff } from './names'

/**
 * The states of the meeting as numbers. `asShareholder` hands them out for named stakes only;
 * hidden ones get 0.
 */
const FINISHED = { 'being formed': 0, confirmed: 1, established: 2 }
/** How far the shareholders' meeting is: `is_btn`, `stockholder_finish`. */
const finishOf = (company: Company) => FINISHED[organIn(company, 'shareholders').state]

/**
 * At most four decimals and no zeros at the end: 33.333333 becomes "33.3333", and 25 goes through
 * "25.0000" back to "25".
 */
const text = (percent: number) => `${Number(percent.toFixed(4))}`

/** Somebody can hold one stake under their name and a hidden one: that one's id begins with "y". */
const idOf = ({ kind, staff_id }: Stake) => (kind === 'hidden' ? `y${staff_id}` : staff_id)
function stakeBy(company: Company, id: unknown) {
  // Undoes `idOf`: "y12" gives the hidden stake of person 12, "12" the named one. The pattern
  // covers the whole id, so "12a" matches nothing and leaves `staff_id` undefined.
  const [, hidden, staff_id] = /^(y?)(\d+)$/.exec(`${id}`) ?? []
  return stakeOf(personIn(company, staff_id), hidden ? 'hidden' : 'named')
}

/** Objections are to a person: who holds two stakes answers them at the named one. */
const disputedOf = (owner: Person) => findStake(owner) ?? stakeOf(owner, 'hidden')

/** A stake as one who looks at it is told. */
export function asShareholder(stake: Stake, viewer: Person) {
  const owner = personIn(companyOf(viewer), stake.staff_id)
  // Objections belong to the person, so they are shown at one stake only. Somebody with a named
  // and a hidden stake has them at the named one, and the hidden one shows none.
  const doubts = disputedOf(owner) === stake ? openObjectionsTo(owner, 'stake') : []
  const isNamed = stake.kind === 'named'
  // Compared as objects, not by `staff_id`: a hidden stake isn't in this list, and a named one
  // leaves out just itself.
  const others = stakesOf(companyOf(viewer)).filter((other) => other !== stake)
  // `id` has to follow the spread, because `asStaff` sets it to the plain `staff_id` and a hidden
  // stake would lose its "y". `is_doubt` tells whether there is any open objection,
  // `is_propose_doubt` whether the viewer raised one of them.
  return {
    ...asStaff(owner),
    id: idOf(stake),
    stock_percent: text(stake.stock_percent),
    invest_money: `${stake.invest_money}`,
    stock_number: `${stake.stock_number}`,
    stockholder_type: isNamed ? 0 : 1,
    is_doubt: doubts.length ? 1 : 0,
    doubt_text: doubts.map((one) => one.text).join('\n'),
    is_propose_doubt: doubts.some(({ by }) => by === viewer.staff_id) ? 1 : 0,
    stockholder_finish: isNamed ? finishOf(companyOf(viewer)) : 0,
    is_edit: isOpen(stake) ? 1 : 0,
    arrs: isNamed ? others.map(({ stock_percent }) => ({ parent_stock_percent: text(stock_percent) })) : [],
    login_number: 3 + (stake.staff_id % 90),
    stockholder_agreement: stake.proofs.join(','),
  }
}

/**
 * Name and picture are those of whoever objects, while `shareholder_id` leads to the stake
 * objected to. `id` comes after the spread, so that it is the objection's and not the person's.
 */
const asObjection = (company: Company, { id, staff_id, by, text, create_time }: Objection) => ({
  ...asStaff(personIn(company, by)),
  id,
  shareholder_id: idOf(disputedOf(personIn(company, staff_id))),
  doubt_text: text,
  create_time,
})

const doubtsOf = (company: Company, person: Person) =>
  openObjectionsTo(person, 'stake').map((one) => asObjection(company, one))

/**
 * Makes the call that shows one person's stake of the given kind, with the open objections to that
 * person beside it.
 */
const show =
  (kind: Stake['kind']) =>
  ({ person, company, fields }: Call) => {
    const owner = personIn(company, fields.staff_id)
    return { data: [asShareholder(stakeOf(owner, kind), person)], doubt: doubtsOf(company, owner) }
  }

/**
 * Makes the call by which people change their own stake: it goes by the caller and ignores any
 * `id` in the fields.
 */
const edit =
  (kind: Stake['kind']) =>
  ({ person, fields }: Call) => {
    // `Number('')` would be 0, so an empty field is turned into NaN instead. A typed "0" is a text
    // that isn't empty and stays 0.
    const [invest_money, stock_number, stock_percent] = [
      fields.invest_money,
      fields.stock_number,
      fields.stock_percent,
    ].map((typed) => (typed ? Number(typed) : Number.NaN)) // nothing is no figure, not even 0
    changeStake(stakeOf(person, kind), { invest_money, stock_number, stock_percent })
    return { msg: '修改成功' }
  }

const prove =
  (...kinds: Stake['kind'][]) =>
  ({ person, files }: Call) => {
    // Tries the kinds in the order given and stops at the first stake found. With `prove('named',
    // 'hidden')`, somebody who holds both adds the files to the named one.
    const stake = kinds.map((kind) => findStake(person, kind)).find(Boolean) ?? refuse('您不是该企业的股东')
    proveStake(
      stake,
      files.map(({ path }) => path),
    )
    return { msg: '上传成功' }
  }

export const calls: Calls = {
  'BaseShareholder/index': ({ person, company }) => {
    const named = stakesOf(company).map((stake) => asShareholder(stake, person))
    // The sum for the whole company. In the rows under `data` the same name holds the percentage
    // of the single shareholder.
    const right_percent = percentOf(stakesOf(company))
    return {
      shareholder: named,
      sharehiddenholder: stakesOf(company, 'hidden').map((stake) => asShareholder(stake, person)),
      is_btn: finishOf(company),
      // The older page reads the same call in its own way.
      data: named.map((it) => ({ ...it, right_percent: it.stock_percent })),
      staff_id: person.staff_id,
      right_percent,
    }
  },
  // What that page asks for under its other tabs.
  'BaseShareholder/': () => ({}),
  'BaseShareholder/sureStockholder': ({ person }) => {
    confirmShareholders(person)
    return { msg: '确定成功' }
  },
  'BaseShareholder/editStock': ({ person, company, fields }) => {
    may(person, 'shareholders')
    // Unlike `edit`, this reaches the stake of anybody in the company through its id, and only its
    // percentage. That is why the right is checked first.
    changeStake(stakeBy(company, fields.id), { stock_percent: Number(fields.stock) })
    return { msg: '修改成功' }
  },
  'BaseShareholder/shareholderedit': ({ person, company, fields }) => {
    const stake = stakeOf(person)
    // One call both for opening the form and for saving it: "sub" saves, anything else returns the
    // figures to fill in. `edit` reads just `person` and `fields`, which is why the cast to `Call`
    // holds.
    if (fields.act === 'sub') return edit('named')({ person, fields } as Call)
    return {
      stock: freeFor(company, stake),
      stock_percent: percentOf(stakesOf(company)),
      data: asShareholder(stake, person),
    }
  },

  'EnterpriseHiddenShareholder/index': ({ person, company }) => {
    const own = findStake(person, 'hidden')
    // The caller's own stake is taken out here and put in front below, so it comes first and isn't
    // listed twice.
    const others = stakesOf(company, 'hidden').filter((stake) => stake !== own)
    return {
      is_shareholder: own ? 1 : 0,
      data: [...(own ? [own] : []), ...others].map((stake) => asShareholder(stake, person)),
    }
  },

  'BaseShareholder/getShareholderAllInfo': show('named'),
  'EnterpriseHiddenShareholder/show': show('hidden'),
  'BaseShareholder/editShareholderInfo': edit('named'),
  'EnterpriseHiddenShareholder/editShareholderInfo': edit('hidden'),
  'BaseShareholder/addStockHolder': prove('named'),
  'EnterpriseHiddenShareholder/addStockHolder': prove('hidden'),
  'BaseStaff/addStockHolder': prove('named', 'hidden'),

  'BaseShareholder/doubtCreate': ({ person, company, fields }) => {
    may(person, 'shareholders')
    // The id names a stake, but the objection is made to its holder: "12" and "y12" both end at
    // person 12.
    const { staff_id } = stakeBy(company, fields.id)
    object(person, personIn(company, staff_id), 'stake', fields.doubt ?? '')
    return { msg: '异议已提交' }
  },
  'BaseShareholder/dealDoubt': ({ person, company }) => ({ data: doubtsOf(company, person) }),
  'BaseShareholder/dealCreate': ({ person, files }) => {
    // No objection is named. The files answer for the caller, whose open ones `dealDoubt` lists.
    answerObjections(
      person,
      'stake',
      files.map(({ path }) => path),
    )
    return { msg: '提交成功' }
  },
}

export const changes: Changes = {
  'BaseShareholder/sureStockholder': 'tk',
  'BaseShareholder/editStock': 'id stock tk',
  'BaseShareholder/shareholderedit': 'act id invest_money stock_number stock_percent tk',
  'BaseShareholder/editShareholderInfo': 'invest_money stock_number stock_percent tk',
  'EnterpriseHiddenShareholder/editShareholderInfo': 'invest_money stock_number stock_percent tk',
  'BaseShareholder/addStockHolder': 'uid tk',
  'EnterpriseHiddenShareholder/addStockHolder': 'uid tk',
  'BaseStaff/addStockHolder': 'uid tk',
  'BaseShareholder/doubtCreate': 'id doubt tk',
  'BaseShareholder/dealCreate': 'tk',
}
