/** Withdrawals that did not arrive: their lists, and a page for each that sends the money once more. */
import { orTell } from '../../common/flow'
import type { Page } from '../../common/page'
import { entriesOf, type Reply } from '../../common/server/reply'
import { settings } from '../../common/shared/settings'
import { lastFour, starCard } from '../../common/text/masks'
import { toned } from '../../platform/tone'
import { recordPage } from '../../ui/details/record_page'
import { listPage } from '../../ui/list_pages/list_page'
import { noMore } from '../../ui/lists/list'
import { line } from '../../ui/look/rows'
import { addFirstCard } from '../cards/first_card'
import { inWallet } from '../in_wallet'
import { moveMoney } from '../move_money'

interface FailedWithdrawal {
  id: number
  inout_money: string
  create_time: string
  /** The card that it was sent to. */
  card_no: string
  pay_sn: string
}

interface Card {
  id: number
  bank_name: string
  /** The number of a bank card. */
  card_no: string
  /** The number of a settlement card. */
  card_id: string
}

/** Who pays out: to the member's bank cards, or the payout service to its settlement cards. */
const payers = {
  bank: {
    controller: 'DrawPay',
    cards: () => `${settings.sappUrl}/tavoapp/MyFunds/cashWithdrawal`,
    name: ({ bank_name, card_no }: Card) => `${bank_name ?? ''}${card_no ?? ''}`,
    field: 'card_id',
  },
  service: {
    controller: 'AdaPayDraw',
    cards: () => `${settings.sappUrl3}/tavoapp/UserAssets/adapay_bank_card_index`,
    name: ({ bank_name, card_id }: Card) => `${bank_name ?? ''}${lastFour(card_id)}`,
    field: 'c_id',
  },
}
type Payer = (typeof payers)['bank']

const calls = ({ controller }: Payer) => `${settings.sappUrl3}/tavoapp/${controller}`

const failures = (payer: Payer, detail: string) =>
  listPage<FailedWithdrawal>(({ ask, extras, openPage }) => ({
    title: '提现失败',
    fullPage: 6,
    ask: (page) => ask(`${calls(payer)}/draw_fails`, { page }),
    says: ({ refused, msg, last }) => (refused ? msg : last && noMore),
    row: (it) => ({ title: '提现未到账', side: toned(it.inout_money, 'red'), lines: [it.create_time] }),
    tap: (data) => openPage(detail, { data, old: extras<{ old?: number }>().old }),
    reloadsOn: ['reload'],
  }))

export const bankFailures = failures(payers.bank, inWallet('fail_details'))
export const serviceFailures = failures(payers.service, inWallet('service_assets_draw_fails_detail'))

interface Again {
  payer: Payer
  /** The cards of the member that are offered. */
  offered: (cards: Card[]) => Card[]
  /** The page that adds a card. */
  newCard: string
}

/** One of them. The member sends the same money once more, to a chosen card. */
const failure = (choose: (page: Page) => Again) =>
  recordPage<FailedWithdrawal>((page) => {
    const { ask, closePage, extras, fire, showSheet, toast } = page
    const { payer, offered, newCard } = choose(page)
    const { data: failed } = extras<{ data: FailedWithdrawal }>()

    async function load() {
      const reply = await orTell(ask(payer.cards()), toast)
      return reply && entriesOf<Card>(reply.data)
    }
    const loaded = load()

    /** The list tells what has become of it. A refusal may mean that it was sent before, or only the wrong card. */
    function changed(reply?: Reply) {
      fire('opener', 'reload')
      if (!reply || reply.ok) closePage()
    }

    async function sendAgain() {
      const cards = (await loaded) ?? (await load())
      if (!cards) return
      if (!cards.length) {
        addFirstCard(page, newCard)
        return closePage({ after: 1000 })
      }
      const choice = offered(cards)
      const card = choice[await showSheet(choice.map(payer.name), { title: '选择银行卡' })]
      const url = `${calls(payer)}/fails_redraw`
      // To another card it is the same money.
      const how = { rereads: true, about: `failed withdrawal ${failed.id}`, what: '重新提现' }
      if (card) await moveMoney(page, url, { [payer.field]: card.id, id: failed.id }, changed, how)
    }

    return {
      title: '失败详情',
      load: () => failed,
      blocks: (it) => [
        {
          lines: [
            line('提现金额', it.inout_money),
            line('提现状态', toned('失败', 'red')),
            line('到账卡号', starCard(it.card_no)),
            line('提现时间', it.create_time),
            line('流水帐号', it.pay_sn),
          ],
        },
      ],
      buttons: () => [{ text: '重新提现', tap: sendAgain }],
    }
  })

/** The older page serves both payers: `old` 1 stands for the payout service. */
export const bankFailure = failure(({ extras }) => ({
  payer: Number(extras<{ old?: number }>().old) === 1 ? payers.service : payers.bank,
  offered: ([first]) => [first],
  newCard: inWallet('add_card'),
}))

export const serviceFailure = failure(() => ({
  payer: payers.service,
  offered: (all) => all,
  newCard: inWallet('adapay_add_bank_card'),
}))
