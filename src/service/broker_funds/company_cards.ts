/** Bank cards of the brokers' company. They look like those of the member, but show less of their number. */
import { lastFour } from '../../common/text/masks'
import { family } from '../../ui/family'
import type { BankCard } from '../../wallet/cards/bank_card'
import CardList from '../../wallet/cards/CardList.vue'
import { fundsCall, fundsPage } from './funds_call'

export interface CompanyCard {
  id: number | string
  bank_name?: string
  cardtype?: string
  card_no?: string
  logo?: string
  background_logo?: string
}

export const faceOf = ({ background_logo, card_no, logo, ...card }: CompanyCard): BankCard => ({
  ...card,
  b_logo: logo,
  b_background_logo: background_logo,
  card_no: `**** **** **** ${lastFour(card_no)}`,
})

export const companyCards = family(CardList)(({ openPage }) => ({
  url: fundsCall('bankManage'),
  detail: fundsPage('bank_card_detail'),
  face: faceOf,
  add: () => openPage(fundsPage('add_card')),
}))
