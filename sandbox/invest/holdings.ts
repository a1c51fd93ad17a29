/** Shares that members hold, by company and kind, and what can be made of them. */
import { inYuan } from '../../src/common/text/amounts'
import { escapeHtml } from '../pictures/drawings'
import { type Calls, type Changes, refuse } from '../server/calls'
import { send } from '../server/sending'
import type { Subsystem } from '../server/subsystem'
import { checkPayment } from '../wallet/password'
import { ACCOUNTS, accountOf, type Entry } from '../world/cash'
import { grantCoins, purseOf } from '../world/coins'
import { companyBy } from '../world/companies/companies'
import { type Member, memberById } from '../world/members'
import { convert, type Grant, grantBy, grantsOf, incomeRightsFor, redeem } from '../world/shares'

/**
 * The name is more than a label. It travels to the app and back inside stock_where and
 * dividend_where, so it must be unique and hold no space; isFrozen compares it, and its ending 收益权
 * sets the type of a holding.
 */
interface Kind {
  id: number
  name: string
  picture: string
  /** The agreement about them; 0 for none. */
  agreement: number
  fits: (grant: Grant) => boolean
}

const isStock = ({ kind }: Grant) => kind === 'stock'
const isRight = ({ kind }: Grant) => kind === 'income right'
/**
 * Where a lot came from is read from the wording of its source, so new wording where shares are
 * granted can move lots to another kind.
 */
const isBought = ({ source }: Grant) => source.startsWith('购买')
const isConverted = ({ source }: Grant) => source.startsWith('优先股转换')
const isExchanged = ({ source }: Grant) => source.includes('兑换')

/** Each lot of shares is of exactly one kind. */
const KINDS: Kind[] = [
  { id: 1, name: '购买优先收益权', picture: 'income_right', agreement: 6, fits: (it) => isRight(it) && isBought(it) },
  { id: 2, name: '购买优先股', picture: 'bought', agreement: 4, fits: (it) => isStock(it) && isBought(it) },
  {
    id: 3,
    name: '赠送股',
    picture: 'gift',
    agreement: 1,
    // This is what remains of the stock: a source that is neither a purchase nor an exchange lands
    // here.
    fits: (it) => isStock(it) && !isBought(it) && !isExchanged(it),
  },
  { id: 4, name: '兑换股', picture: 'original', agreement: 0, fits: (it) => isStock(it) && isExchanged(it) },
  {
    id: 5,
    name: '赠送收益权',
    picture: 'allotted',
    agreement: 0,
    // The same remainder for income rights: neither bought nor converted from preferred stock.
    fits: (it) => isRight(it) && !isBought(it) && !isConverted(it),
  },
  { id: 6, name: '转换收益权', picture: 'debt', agreement: 6, fits: (it) => isRight(it) && isConverted(it) },
]

/** Gift shares of this company wait for its new register. */
const isFrozen = (company_id: number, { name }: Kind) => company_id === 212 && name === '赠送股'

/**
 * Both flags are 1 for stock and 0 for income rights, in step with stockBy, which turns down
 * anything but stock.
 */
const grantRow = (it: Grant) => ({
  id: it.id,
  give_time: it.give_time.slice(0, 10),
  all_stock_number: it.all_stock_number,
  is_convert: Number(isStock(it)),
  exchange_warrant: Number(isStock(it)),
  zsg_type_name: it.source,
  pay_amount: incomeRightsFor(it),
})

/** What came into the member's accounts. A fifth was kept as tax. */
const dividendRow = ({ cents, create_time }: Entry) => {
  const paid = new Date(create_time.replace(' ', 'T'))
  // Dividends are for the month before they are paid. Date turns month -1 into December of the
  // year before, so a payment on 2024-01-10 counts for 2023-12. The 15th keeps clear of the ends
  // of months, and the Swedish locale writes the year first, so seven characters are year and
  // month.
  const month = new Date(paid.getFullYear(), paid.getMonth() - 1, 15).toLocaleDateString('sv').slice(0, 7)
  // The entry holds what was left after tax, so the gross amount is worked back: 8000 cents
  // received were 10000 before tax. Rounding returns the result of the division to whole cents.
  return {
    dividend_money: inYuan(Math.round(cents / 0.8)),
    available_overage: inYuan(cents),
    distribution_month: month,
    create_time,
  }
}

/** The company that pays them. */
const PAYS = 208
const dividendsOf = (member: Member, company_id: number, kind: Kind) => {
  // Dividends belong to the two bought kinds, numbers 1 and 2, of a single company; other holdings
  // get an empty list, which also sets is_dividend to 0.
  if (company_id !== PAYS || kind.id > 2) return []
  const about = kind.id === 1 ? ['income interest', 'income dividend'] : ['stock interest', 'stock dividend']
  // Entries are gathered from all accounts and then sorted as one list, newest first. Comparing
  // the times as text works because they run from year down to second.
  return ACCOUNTS.flatMap((account) => accountOf(member, account).entries)
    .filter((entry) => about.includes(entry.kind))
    .sort((a, b) => b.create_time.localeCompare(a.create_time))
}

const lotsOf = (member: Member, company_id: number, kind: Kind) =>
  grantsOf(member).filter((it) => it.company_id === company_id && kind.fits(it))

/** What stands on the page of a holding; all of it comes when it is asked for. */
const SHOWN = 5

/**
 * The total counts all lots, while the two records are cut to SHOWN: seven lots are added up, but
 * five are listed. The rest is fetched with the where texts.
 */
function holding(member: Member, company_id: number, kind: Kind) {
  const lots = lotsOf(member, company_id, kind)
  const dividends = dividendsOf(member, company_id, kind)
  const where = `${company_id} ${kind.name}`
  return {
    company_name: companyBy(company_id).company_name,
    all_stock: lots.reduce((sum, { all_stock_number }) => sum + all_stock_number, 0),
    type: kind.name.endsWith('收益权') ? 'yxsyq' : 'yxg',
    type_name: kind.name,
    is_abnormal: isFrozen(company_id, kind) ? 10 : 0,
    agreement_id: kind.agreement,
    is_dividend: Number(dividends.length > 0),
    stock_record: lots.slice(0, SHOWN).map(grantRow),
    dividend_record: dividends.slice(0, SHOWN).map(dividendRow),
    stock_where: where,
    dividend_where: where,
  }
}

const kindBy = (id: unknown) => KINDS.find((kind) => kind.id === Number(id)) ?? refuse('没有这种股权')
/**
 * Reverses the where text from holding: "208 购买优先股" becomes company 208 and that kind. An unknown
 * name is refused, but an unknown company simply matches no lots, since callers look among the
 * member's own.
 */
function placeBy(where: unknown): [company_id: number, kind: Kind] {
  const [company_id, name] = `${where}`.split(' ')
  return [Number(company_id), KINDS.find((kind) => kind.name === name) ?? refuse('没有这种股权')]
}

/** A lot that can become something else. */
function stockBy(member: Member, id: unknown) {
  // grantBy takes no member, so ownership has to be tested here before anything is done with the
  // lot. Both exchanges go through this function.
  const lot = grantBy(id)
  if (lot.client_id !== member.id || !isStock(lot)) refuse('没有该股份记录')
  const kind = KINDS.find(({ fits }) => fits(lot))
  if (kind && isFrozen(lot.company_id, kind)) refuse('该股份暂被冻结')
  return lot
}

const mine = 'sappUrl/tavoapp/NowMyStockInfoList'

export const calls: Calls = {
  [`${mine}/navigation`]: () => {
    const tiles = KINDS.map(({ id, name, picture }) => ({ id, stock_name: name, stock_img: `shares/${picture}.svg` }))
    // Tiles go out in rows of two. The last slice has no end, so a seventh kind would lengthen the
    // third row.
    return { data: [tiles.slice(0, 2), tiles.slice(2, 4), tiles.slice(4)] }
  },
  // Pages are counted in companies, not lots: the Set leaves one entry for a company in which the
  // member has several lots of this kind.
  [`${mine}/newestNewGetInfoList`]: ({ fields, member }) => {
    const kind = kindBy(fields.dh_id)
    const companies = [
      ...new Set(
        grantsOf(member)
          .filter(kind.fits)
          .map(({ company_id }) => company_id),
      ),
    ]
    // A page that is missing, zero, negative or not a number counts as the first. Page 2 starts at
    // index 5, and a page past the end is empty.
    const from = (Math.max(1, Number(fields.page) || 1) - 1) * SHOWN
    return { data: companies.slice(from, from + SHOWN).map((company_id) => holding(member, company_id, kind)) }
  },
  [`${mine}/newAllStockRecord`]: ({ fields, member }) => ({
    data: lotsOf(member, ...placeBy(fields.where)).map(grantRow),
  }),
  [`${mine}/newAllDividendRecord`]: ({ fields, member }) => ({
    data: dividendsOf(member, ...placeBy(fields.where)).map(dividendRow),
  }),
  'sappUrl/tavoapp/MyStockInfoList/stockCertificate': ({ fields, member }) => {
    const lot = grantBy(fields.id)
    if (lot.client_id !== member.id) refuse('没有该股份记录')
    return { data: `shares/certificate/${lot.id}.svg` }
  },

  'sappUrl/tavoapp/MyStockInfoList/exchangeCoin': (call) => {
    // The payment password comes before the lot is looked up, so nothing about the lot is told
    // without it.
    checkPayment(call)
    const { fields, member } = call
    const lot = stockBy(member, fields.id)
    // A lot is exchanged whole: the number sent must equal all of its shares, and a part is
    // refused.
    if (Number(fields.all_stock_number) !== lot.all_stock_number) refuse('股份数不正确')
    // The coins and the reply read the number of shares after this call, so redeem has to leave
    // that number on the lot.
    redeem(lot)
    grantCoins(purseOf(member), lot.all_stock_number, '优先股兑换', { remark: `${lot.all_stock_number}股` })
    return { msg: `兑换成功，获得${lot.all_stock_number}枚沐辰币` }
  },
  'sappUrl3/tavoapp/ExchangeDigitalWarrants/index': ({ fields, member }) => {
    const count = convert(stockBy(member, fields.id), 'warrant 1', '优先股换领')
    return { msg: `兑换成功，获得${count}份数字权证` }
  },
}

export const changes: Changes = {
  'sappUrl/tavoapp/MyStockInfoList/exchangeCoin': 'old_code need_code id all_stock_number',
  'sappUrl3/tavoapp/ExchangeDigitalWarrants/index': 'id dh_id',
}

/**
 * The drawings are loaded as text with the module. Their keys start with ./pictures/, and the
 * lookups below have to build the same form.
 */
const pictures = import.meta.glob<string>('./pictures/*.svg', { query: '?raw', import: 'default', eager: true })

/**
 * The number joins the year of the grant and its id padded to six digits: lot 42 given in 2024 is
 * GQ-2024-000042.
 */
function certificate({ id, client_id, company_id, all_stock_number, source, give_time }: Grant) {
  const words: Record<string, string | number> = {
    company: companyBy(company_id).company_name,
    count: all_stock_number,
    source,
    holder: memberById(client_id).true_name,
    number: `GQ-${give_time.slice(0, 4)}-${`${id}`.padStart(6, '0')}`,
    day: give_time.slice(0, 10),
  }
  // Names in braces in the drawing are replaced by escaped values. One that has no entry in words
  // would print as "undefined", so both must change together.
  return pictures['./pictures/certificate.svg'].replace(/\{(\w+)\}/g, (_, name) => escapeHtml(`${words[name]}`))
}

export const routes: Subsystem['routes'] = {
  /** The kinds of shares, and the certificate of a lot. */
  'img_url/shares/'(request, response, below) {
    // A path that is not a certificate leaves id undefined and is looked up among the drawings,
    // which is how the tiles get theirs.
    const [, id] = /^certificate\/(\d+)\.svg$/.exec(below) ?? []
    return send(request, response, below, id ? certificate(grantBy(id)) : pictures[`./pictures/${below}`])
  },
}
