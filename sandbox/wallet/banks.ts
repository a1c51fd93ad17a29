/** Bank cards: those that withdrawals go to, and the settlement card of the payout service. */
import { newId } from '../basics/draws'
import { cardGround, logo } from '../pictures/drawings'
import { type Call, type Calls, type Changes, each, refuse } from '../server/calls'
import { accountOf, book } from '../world/cash'
import { li, type Member, wang } from '../world/members'

/**
 * The ids follow from the position: 11 for the first bank, 14 for 招商银行, 17 for the last. Code
 * below also picks banks by position, so a new bank belongs at the end; moving one would change
 * ids and starting cards.
 */
export const BANKS = [
  '中国工商银行',
  '中国建设银行',
  '中国农业银行',
  '招商银行',
  '中国光大银行',
  '中信银行',
  '中国邮政储蓄银行',
].map((bank_name, i) => ({ id: 11 + i, bank_name }))

/** Every withdrawal to a card, and every check of one, costs this much. */
export const FEE = 200

/**
 * Bank name and logo each stand under two names with the same value, and the flags are numbers
 * rather than booleans.
 */
interface BankCard {
  id: number
  b_bank_name: string
  bank_name: string
  b_logo: string
  logo: string
  b_background_logo: string
  cardtype: string
  card_no: string
  card_mowei: string
  card_mobile: string
  open_bank: string
  bank_province: string
  bank_city: string
  bank_area: string
  is_mobile: number
  is_addr: number
  is_use: number
}

/**
 * A new card begins with is_use 0, and verify_bank_card sets it to 1. card_mowei is the end of the
 * number: 7788 for 6222020200155667788.
 */
const bankCard = (bank_name: string, card_no: string, branch: ReturnType<typeof branchOf>): BankCard => ({
  id: newId(),
  b_bank_name: bank_name,
  bank_name,
  b_logo: logo(bank_name),
  logo: logo(bank_name),
  b_background_logo: cardGround(bank_name),
  cardtype: '储蓄卡',
  card_no,
  card_mowei: card_no.slice(-4),
  ...branch,
  is_mobile: 0,
  is_addr: 0,
  is_use: 0,
})

/** What a new bank card and a changed one have in common. */
const branchOf = ({ open_bank, bank_province, bank_city, bank_area = '', card_mobile }: Call['fields']) => ({
  open_bank: `${open_bank}`,
  bank_province: `${bank_province}`,
  bank_city: `${bank_city}`,
  bank_area: `${bank_area}`,
  card_mobile: `${card_mobile}`,
})

/**
 * Holds the card's number as card_id, where a BankCard has card_no; id is the one to look it up
 * by.
 */
const settlementCard = (id: number, bank_name: string, card_id: string) => ({
  id,
  bank_name,
  card_id,
  logo: logo(bank_name),
  is_mobile: 0,
  is_addr: 0,
})

/**
 * Handlers push to and splice the returned array itself, so each has to hand out the same array
 * for a member every time; with a fresh copy, their changes would be lost.
 */
export const cardsOf = each((member): BankCard[] => {
  // Takes the banks at positions 0 and 3.
  const [icbc, , , merchants] = BANKS
  const branch = {
    open_bank: '杭州西湖支行',
    bank_province: '浙江省',
    bank_city: '杭州市',
    bank_area: '西湖区',
    card_mobile: member.mobile,
  }
  // The fixed id and is_use have to come after the spread, or the drawn id and the 0 from bankCard
  // would win.
  const first = (id: number, card_no: string) => ({ ...bankCard(icbc.bank_name, card_no, branch), id, is_use: 1 })
  if (member === li) return [first(10_021, '6222020200155667788')]
  if (member !== wang) return []
  // Keeps is_use 0, so this member has one card that is ready and one that still has to be
  // checked.
  const second = bankCard(merchants.bank_name, '6214835512345678', { ...branch, open_bank: '杭州高新支行' })
  return [first(10_011, '6222020200112233445'), { ...second, id: 10_012, is_mobile: 2, is_addr: 1 }]
})

/**
 * Has the same need for a lasting array as cardsOf. Since wang starts with a card, adding one is
 * refused until that card is deleted.
 */
const settlementCardsOf = each((member) =>
  member === wang ? [settlementCard(10_013, BANKS[1].bank_name, '6217001210012345678')] : [],
)

/**
 * Number lets the text of a field match the numeric id. A missing id becomes NaN, which equals no
 * id, so it is refused.
 */
export const findCard = (member: Member, id: unknown) =>
  cardsOf(member).find((card) => card.id === Number(id)) ?? refuse('请选择银行卡')
export const findSettlementCard = (member: Member, id: unknown) =>
  settlementCardsOf(member).find((card) => card.id === Number(id)) ?? refuse('请选择银行卡')

const PROVINCES = { 浙江省: ['杭州市', '宁波市', '温州市'], 上海市: ['上海市'], 四川省: ['成都市', '绵阳市'] }
/**
 * Gives 0011, 0012 and 0013, in the order of the keys in PROVINCES.
 */
const provs = Object.keys(PROVINCES).map((title, i) => ({ value: `00${i + 11}`, title }))
const citysOf = (prov_no: unknown) => {
  // An unknown province gives -1, for which there is no entry, so the list of cities is empty
  // rather than an error.
  const province = provs.findIndex(({ value }) => value === prov_no)
  const cities = Object.values(PROVINCES)[province] ?? []
  // Province position plus 11, a 0, then the city counted from 1: 绵阳市, second in the third
  // province, is 1302.
  return cities.map((title, i) => ({ value: `${province + 11}0${i + 1}`, title }))
}

/**
 * For type_id 2, add_bank_start_data leaves out positions 1 to 3, so the ids 11, 15, 16 and 17
 * remain.
 */
export const calls: Calls = {
  'sappUrl2/tavoapp/BankManage/bank_new_manage': ({ member }) => ({ data: cardsOf(member) }),
  'sappUrl2/tavoapp/BankManage/add_bank_start_data': ({ fields }) => ({
    data: fields.type_id === '2' ? BANKS.filter((_, i) => i !== 1 && i !== 2 && i !== 3) : BANKS,
  }),
  'sappUrl2/tavoapp/BankManage/add_new_bank_tl': ({ fields, member }) => {
    // bank_type is the bank's id, such as 14, unlike bid in adapay_add_bank_card, which is a
    // position.
    const bank = BANKS.find(({ id }) => id === Number(fields.bank_type)) ?? refuse('请选择银行')
    const cards = cardsOf(member)
    if (!/^\d{15,19}$/.test(fields.card_no)) refuse('银行卡号不正确')
    // Looks among the member's own cards only; another member may have the same number.
    if (cards.some(({ card_no }) => card_no === fields.card_no)) refuse('该银行卡已绑定')
    cards.push(bankCard(bank.bank_name, fields.card_no, branchOf(fields)))
  },
  'sappUrl2/tavoapp/BankManage/edit_card': ({ fields, member }) => {
    // The array is new but the cards in it are not, so the assignment below changes the stored
    // ones. It touches the branch and the mobile number; bank, card number and flags stay.
    const cards = [...cardsOf(member), ...settlementCardsOf(member)]
    Object.assign(cards.find(({ id }) => id === Number(fields.card_id)) ?? refuse('请选择银行卡'), branchOf(fields))
    return { msg: '保存成功' }
  },
  'sappUrl/tavoapp/MyFunds/relieveBankCard': ({ fields, member }) => {
    const cards = cardsOf(member)
    // findCard refuses an unknown id before the splice; an index of -1 would remove the last card
    // instead.
    cards.splice(cards.indexOf(findCard(member, fields.id)), 1)
  },
  'sappUrl3/tavoapp/DrawPay/verify_bank_card': ({ fields, member }) => {
    const card = findCard(member, fields.card_id)
    // Booked before the card is marked, so that a refusal here leaves the card unchecked.
    book(accountOf(member), -FEE, 'card check', { remark: '银行卡验证', card })
    card.is_use = 1
    return { msg: '验证成功' }
  },

  'sappUrl3/tavoapp/UserAssets/adapay_bank_card_index': ({ member }) => ({ data: settlementCardsOf(member) }),
  'sappUrl3/tavoapp/UserAssets/adapay_get_bank': () => ({ data: BANKS }),
  'sappUrl3/tavoapp/UserAssets/adapay_prov_city': ({ fields }) =>
    fields.prov_no ? { citys: citysOf(fields.prov_no) } : { provs, citys: citysOf(provs[0].value) },
  'sappUrl3/tavoapp/UserAssets/adapay_del_bank_card': ({ fields, member }) => {
    const cards = settlementCardsOf(member)
    cards.splice(cards.indexOf(findSettlementCard(member, fields.cid)), 1)
  },
  'sappUrl3/tavoapp/UserAssets/adapay_add_bank_card': ({ fields, member }) => {
    // A position counted from 0: 3 is 招商银行, and 7 is refused.
    const { bank_name } = BANKS[Number(fields.bid)] ?? refuse('请选择银行')
    const cards = settlementCardsOf(member)
    if (cards.length) refuse('只能绑定一张结算卡')
    // The city has to lie in the chosen province: with 0012 only 1201 passes, and 1101 is refused.
    if (!citysOf(fields.prov_code).some(({ value }) => value === fields.area_code)) refuse('开户行所在地不正确')
    cards.push(settlementCard(newId(), bank_name, fields.card_id))
  },
}

export const changes: Changes = {
  'sappUrl2/tavoapp/BankManage/add_new_bank_tl':
    'card_no bank_type open_bank bank_province bank_city bank_area card_mobile',
  'sappUrl2/tavoapp/BankManage/edit_card': 'card_mobile card_id open_bank bank_province bank_city bank_area',
  'sappUrl/tavoapp/MyFunds/relieveBankCard': 'id',
  'sappUrl3/tavoapp/DrawPay/verify_bank_card': 'card_id',
  'sappUrl3/tavoapp/UserAssets/adapay_del_bank_card': 'cid',
  'sappUrl3/tavoapp/UserAssets/adapay_add_bank_card': 'bid tel_no prov_code area_code card_id',
}
