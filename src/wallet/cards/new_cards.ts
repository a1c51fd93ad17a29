/** The forms that add a card. */
import { settings } from '../../common/shared/settings'
import { family } from '../../ui/family'
import RegionField from '../../ui/forms/RegionField.vue'
import CardForm, { type CardCall, type NewCard } from './CardForm.vue'
import CityField from './CityField.vue'

const form = family(CardForm)
const payoutBanks = () => `${settings.sappUrl3}/tavoapp/UserAssets/adapay_get_bank`
const addBankCard = () => `${settings.sappUrl2}/tavoapp/BankManage/add_new_bank_tl`

const asBankCard = ({ number, bank, branch, region, mobile }: NewCard) => ({
  card_no: number,
  bank_type: bank,
  open_bank: branch,
  bank_province: region.province,
  bank_city: region.city,
  card_mobile: mobile,
})

export const newBankCard = form(() => ({
  banks: `${settings.sappUrl2}/tavoapp/BankManage/add_bank_start_data`,
  region: RegionField,
  call: (card: NewCard): CardCall => [addBankCard(), { ...asBankCard(card), bank_area: card.region.district }],
}))

export const newSettlementCard = form(() => ({
  banks: payoutBanks(),
  // The payout service knows a bank by its place in the list.
  bankKey: (_, place) => place,
  region: CityField,
  hasBranch: false,
  call: ({ bank, mobile, number, region: { prov_code, area_code } }: NewCard): CardCall => [
    `${settings.sappUrl3}/tavoapp/UserAssets/adapay_add_bank_card`,
    { bid: bank, tel_no: mobile, prov_code, area_code, card_id: number },
  ],
}))

/** The older form chooses bank and region as the payout service has them, but adds a bank card. */
export const olderNewSettlementCard = form(() => ({
  banks: payoutBanks(),
  region: CityField,
  call: (card: NewCard): CardCall => [addBankCard(), asBankCard(card)],
}))
