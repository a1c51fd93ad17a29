/** The member's cards: bank cards, and the one settlement card of the payout service. */
import { settings } from '../../common/shared/settings'
import { family } from '../../ui/family'
import { inWallet } from '../in_wallet'
import type { BankCard } from './bank_card'
import CardDetail from './CardDetail.vue'
import CardList from './CardList.vue'

const list = family(CardList)
const detail = family(CardDetail)

/**
 * Any number of bank cards may be added, so `add` takes no notice of the count. The `type_id` the
 * list was opened with goes on to the form.
 */
export const bankCards = list(({ extras, openPage }) => ({
  url: `${settings.sappUrl2}/tavoapp/BankManage/bank_new_manage`,
  detail: inWallet('bank_card_detail'),
  add: () => openPage(inWallet('add_card'), { type_id: extras().type_id }),
}))

export const settlementCards = list(({ extras, openPage, toast }) => ({
  url: `${settings.sappUrl3}/tavoapp/UserAssets/adapay_bank_card_index`,
  detail: inWallet('exam_fwf_card_detail'),
  // A count of 0 opens the form. From 1 on there is only the toast, since the old card has to be
  // unbound first.
  add(count) {
    if (count) return toast('服务费账户只可有1张银行卡，若想更换请先点击上方银行卡去解除绑定')
    openPage(inWallet('adapay_add_bank_card'), { type_id: extras().type_id }, { wait: true })
  },
}))

/**
 * The card comes from the list through `datas`; nothing is fetched here, so it is as old as that
 * list.
 */
export const bankCard = detail(({ extras }) => {
  const { datas: card } = extras<{ datas: BankCard }>()
  return {
    card,
    /** The fee is booked with the call. */
    verification: [`${settings.sappUrl3}/tavoapp/DrawPay/verify_bank_card`, { card_id: card.id }],
    unbinding: [`${settings.sappUrl}/tavoapp/MyFunds/relieveBankCard`, { id: card.id }],
  }
})

/**
 * Has no `verification`, and its call expects the id as `cid` instead of `id`.
 */
export const settlementCard = detail(({ extras }) => {
  const { datas: card } = extras<{ datas: BankCard }>()
  return { card, unbinding: [`${settings.sappUrl3}/tavoapp/UserAssets/adapay_del_bank_card`, { cid: card.id }] }
})
