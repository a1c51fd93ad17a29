/** Withdrawals to a card: to a bank card by the older page, or through the payout service. */
import { silent } from '../../common/change'
import { orTell } from '../../common/flow'
import type { Page } from '../../common/page'
import { entriesOf } from '../../common/server/reply'
import { settings } from '../../common/shared/settings'
import { lastFour } from '../../common/text/masks'
import { family } from '../../ui/family'
import { orEmpty } from '../accounts/balances'
import type { BankCard } from '../cards/bank_card'
import { inWallet } from '../in_wallet'
import * as pads from '../password/pads'
import WithdrawalPage, { type Withdrawal } from './WithdrawalPage.vue'

const withdrawal = family(WithdrawalPage)

const pictureOf = ({ logo }: BankCard) => logo && `${settings.img_url}/${logo}`

/** Without its cards the page is of no use: a refusal closes it. */
const askForCards = ({ ask, closePage, showAlert }: Page, url: string) =>
  orTell(ask(url), async (msg) => {
    await showAlert(msg)
    closePage()
  })

/** The member's bank cards. Both pages write the bank's name out of another field. */
async function toBankCards(page: Page, name: 'b_bank_name' | 'bank_name'): Promise<Withdrawal | undefined> {
  const reply = await askForCards(page, `${settings.sappUrl}/tavoapp/MyFunds/cashWithdrawal`)
  if (!reply) return
  const cards = entriesOf<BankCard>(reply.data).map((card) => ({
    id: card.id,
    name: `${card[name] ?? ''}(${card.card_mowei ?? ''})`,
    logo: pictureOf(card),
  }))
  return { cards, balance: `${reply.usable_assets ?? ''}` }
}

/** The settlement cards of the payout service, and the balance of the account that it pays out. */
async function toSettlementCards(page: Page): Promise<Withdrawal | undefined> {
  const assets = await orTell(page.ask(`${settings.sappUrl3}/tavoapp/UserAssets/index`), silent)
  const reply = await askForCards(page, `${settings.sappUrl3}/tavoapp/UserAssets/adapay_bank_card_index`)
  if (!reply) return
  const cards = entriesOf<BankCard>(reply.data).map((card) => ({
    id: card.id,
    name: `${card.bank_name ?? ''}(${lastFour(card.card_id)})`,
    logo: pictureOf(card),
  }))
  return { cards, balance: `${orEmpty(assets?.adapay_assets, { usable_assets: '0.00' })?.usable_assets ?? ''}` }
}

export const toBankCard = withdrawal((page) => ({
  note: '预计2小时到账',
  newCard: inWallet('add_card'),
  load: () => toBankCards(page, 'b_bank_name'),
  pad: pads.toBankCard,
}))

/** `old` 1 chooses the payout service; otherwise it pays to a bank card as well. */
export const throughPayoutService = withdrawal((page) => {
  const isPayout = Number(page.extras<{ old?: number }>().old) === 1
  return {
    note: '预计到账时间为一个工作日',
    newCard: inWallet(isPayout ? 'adapay_add_bank_card' : 'add_card'),
    load: async () => {
      if (isPayout) return toSettlementCards(page)
      const found = await toBankCards(page, 'bank_name')
      return found && { ...found, balance: found.balance.replaceAll(',', '') }
    },
    pad: isPayout ? pads.toSettlementCard : pads.toBankCard,
  }
})
