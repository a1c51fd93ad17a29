/** The accounts of transaction fees, dividends, report fees and recharges. */
import { orTell } from '../../common/flow'
import type { Page } from '../../common/page'
import type { Reply } from '../../common/server/reply'
import { settings } from '../../common/shared/settings'
import { useSums } from '../../common/sums'
import { orDash, sumOf } from '../../common/text/amounts'
import { inWallet } from '../in_wallet'
import { account, balanceOf, cardOf } from './account'
import { type AccountName, orEmpty } from './balances'

/** Of a member without a fund account. */
const NO_RECHARGES = { usable_assets: '0.00', unusable_assets: '0.00', bond: '0.00', mcb_sale: '0.00' }

const TOTAL = '总金额（元）'

/** After a withdrawal the account closes as well, and the hub shows the new balances. */
function closesWithWithdrawal({ closePage, fire, on }: Page) {
  on('draw_money', () => {
    fire('opener', 'draw_money')
    closePage()
  })
}

interface Earnings {
  title: string
  name: AccountName
  /** The call that tells what came from where. */
  call: string
  /** The page with the single entries. */
  bill: string
  /** By its heading, what a source consists of: each with the start of the names of its two figures. */
  sources: Record<string, [label: string, name: string][]>
  /** What the application for a withdrawal gets. */
  withdrawal: { type: number; type_name: string }
}

/** An account that earns from several sources. Money leaves it by an application. */
const earnings = ({ title, name, call, bill, sources, withdrawal }: Earnings) =>
  account((page) => {
    closesWithWithdrawal(page)
    const assets = balanceOf(page, name)
    // Its code says nothing: whatever figures there are, are shown.
    const parts = useSums<Reply>(page, async () => (await page.ask(settings.sappUrl3 + call)) ?? undefined)
    const pair = ([label, start]: [string, string]): [string, string | number | undefined][] => [
      [`${label}可用金额(元)`, parts.sums.value?.[`${start}_available_overage`]],
      [`${label}冻结金额(元)`, parts.sums.value?.[`${start}_unavailable_overage`]],
    ]
    return () => ({
      title,
      ...cardOf(TOTAL, assets),
      isMissed: assets.isMissed.value || parts.isMissed.value,
      askAgain: () => [assets.askAgain(), parts.askAgain()],
      sources: Object.entries(sources).map(([text, pairs]) => ({
        entry: { text, to: inWallet(bill), wait: true },
        figures: pairs.flatMap(pair),
      })),
      buttons: [
        {
          text: '线下提现',
          to: inWallet('cash_assets/apply_draw'),
          extras: { ...withdrawal, money: assets.sums.value?.usable_assets },
          wait: true,
        },
      ],
    })
  })

export const transactionFees = earnings({
  title: '交易服务费',
  name: 'qnpay_assets',
  call: '/tavoapp/QNPayDeal/qnpay_bill',
  bill: 'cash_assets/qnpay_deal_bill',
  sources: {
    交易服务费: [
      ['优先股', 'yxg'],
      ['收益权', 'yxsyq'],
    ],
    会务津贴: [['', 'hwjt']],
    晋升奖励: [['', 'js']],
  },
  withdrawal: { type: 2, type_name: '交易服务费账户提现' },
})

export const dividends = earnings({
  title: '股息 分红 返税',
  name: 'qnpay_kfb_assets',
  call: '/tavoapp/QNPayBonusDeal/qnpay_bonus_bill',
  bill: 'cash_assets/qnpay_bonus_bill',
  sources: {
    股息: [
      ['优先股', 'yxg_gx'],
      ['收益权', 'yxsyq_gx'],
    ],
    分红: [
      ['优先股', 'yxg_bonus'],
      ['收益权', 'yxsyq_bonus'],
      ['客服部', 'kfb_bonus'],
    ],
  },
  withdrawal: { type: 4, type_name: '股息 分红 返税提现' },
})

export const reportFees = account((page) => {
  const assets = balanceOf(page, 'qnpay_rep_assets')
  const blocks = [{ entries: [{ text: '账单', icon: 'orders-o' }] }]
  return () => ({ title: '报告服务费', ...cardOf(TOTAL, assets), blocks, buttons: [{ text: '提现' }] })
})

/** The account that pays for the member's buying in the coin market. */
export const recharges = account((page) => {
  closesWithWithdrawal(page)
  const { sums, isMissed, askAgain } = useSums<Record<string, string | number>>(page, async () => {
    const reply = await orTell(page.ask(`${settings.new_lanqi}mcb/McbTrade/index_new`), page.toast)
    return orEmpty(reply?.assert_data ?? undefined, NO_RECHARGES)
  })
  const bill = {
    text: '账单',
    icon: 'orders-o',
    to: inWallet('cash_assets/qnpay_rec_bill'),
    id: 'html-common-money-qnpay_rec_bill',
    wait: true,
  }
  return () => {
    const { usable_assets, unusable_assets, bond, mcb_sale } = sums.value ?? {}
    return {
      title: '充值 保证金 售币账户',
      balance: [TOTAL, sums.value && sumOf(usable_assets, unusable_assets, bond)],
      notes: [
        `可用金额（元） ${orDash(usable_assets)}`,
        `挂买冻结金额（元） ${orDash(unusable_assets)}`,
        '总金额包含可用金额、挂买冻结金额、保证金额。',
      ],
      isMissed: isMissed.value,
      askAgain,
      sources: [
        {
          entry: bill,
          figures: [
            ['借币卖出金额(元)', mcb_sale],
            ['保证金额(元)', bond],
          ],
        },
      ],
      buttons: [
        { text: '提现', to: inWallet('page_draw_create_order'), wait: true },
        { text: '充值', to: inWallet('page_create_order'), wait: true },
      ],
    }
  }
})
