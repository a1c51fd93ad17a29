/** The pages of the seven cash accounts. */
import { accepted, silent } from '../../common/flow'
import type { Page } from '../../common/page'
import type { Reply } from '../../common/reply'
import { settings } from '../../common/settings'
import { type Sums, useSums } from '../../common/sums'
import { orDash, sumOf } from '../../common/text/amounts'
import { family } from '../../ui/family'
import type { Entry } from '../../ui/menus/block'
import { every } from '../../ui/menus/entry'
import AccountPage from './AccountPage.vue'
import { type AccountName, type AllData, type CashAccount, fetchBalances } from './balances'

/**
 * Every account below passes a function that does its set-up once (listeners, requests, fixed
 * blocks) and returns a second function for the props. Balances are read in that second function,
 * because `sums.value` can still be undefined during the set-up.
 */
const account = family(AccountPage)
/**
 * The result has the form of the keys in pages.ts: `money('bill')` gives `html/common/money/bill`.
 */
const money = (path: string) => `html/common/money/${path}`

/**
 * The balance of an account: what the hub handed over, and the server's own where it had none or as soon as money has
 * moved. A refusal shows in its place.
 */
const balanceOf = (page: Page, name: AccountName) =>
  useSums(
    page,
    async () => (await fetchBalances(page, silent))?.[name],
    page.extras<{ all_data?: AllData }>().all_data?.[name],
  )

/**
 * Picked from the props of the component, so a prop that is renamed or retyped there fails to
 * compile here.
 */
type Card = Pick<InstanceType<typeof AccountPage>['$props'], 'balance' | 'notes' | 'isMissed' | 'refresh'>

/** What the card of an account says of its balance. */
const cardOf = (label: string, { sums, isMissed, refresh }: Sums<CashAccount>): Card => ({
  balance: [label, sums.value?.usable_assets],
  notes: [`冻结金额（元） ${orDash(sums.value?.unusable_assets)}`],
  isMissed: isMissed.value,
  refresh,
})
const AVAILABLE = '可用金额（元）'
const TOTAL = '总金额（元）'

/** Whoever leaves an account makes the hub fetch the balances again. */
function tellsWhenLeft({ closePage, fire, on, onBack }: Page, { refresh }: Sums<CashAccount>) {
  // A withdrawal leaves this page open, so it has to ask for its own balance again.
  on('draw_money', refresh)
  onBack(() => {
    // Passes on the same event that this page listens for, and does so before the page closes. It
    // is sent on every way back, whether or not money has moved.
    fire('opener', 'draw_money')
    closePage()
    return true
  })
}

/** After a withdrawal the account closes as well, and the hub shows the new balances. */
function closesWithWithdrawal({ closePage, fire, on }: Page) {
  // Unlike `tellsWhenLeft`, this neither refreshes the account, which is about to close, nor
  // touches the way back: going back without a withdrawal sends the opener nothing.
  on('draw_money', () => {
    fire('opener', 'draw_money')
    closePage()
  })
}

export const formerAccount = account((page) => {
  // `msg` is not one of the names in ACCOUNTS: `snapshot` fills it from the `assets` field of the
  // reply and leaves it out of both totals.
  const assets = balanceOf(page, 'msg')
  tellsWhenLeft(page, assets)
  const blocks = [
    { entries: [{ text: '账单明细', icon: 'orders-o', to: money('bill'), wait: true, needs: [every(1700)] }] },
  ]
  return () => ({ title: '现金资产', ...cardOf(AVAILABLE, assets), blocks })
})

/** The three tiles and the row of the exam service-fee account, each with where it leads. */
const feeBlocks = (more: Partial<Entry>, [draw, fails, bill]: Partial<Entry>[]) => [
  {
    tiles: true,
    entries: [
      { text: '提现', icon: 'cash-back-record-o', extras: { old: 1 }, ...more, ...draw },
      { text: '提现失败', icon: 'failure', ...more, ...fails },
      { text: '银行卡管理', icon: 'credit-pay', to: money('exam_fwf_card'), ...more },
    ],
  },
  { entries: [{ text: '账单明细', icon: 'orders-o', ...more, ...bill }] },
]

export const serviceFees = account((page) => {
  const assets = balanceOf(page, 'adapay_assets')
  tellsWhenLeft(page, assets)
  // The three parts are taken by position: withdrawal, failed withdrawals, bill. Each is spread
  // last, so it wins over the shared part. The tile for bank cards has its own path and gets the
  // shared part alone.
  const blocks = feeBlocks({ wait: true, needs: [every(700)] }, [
    { to: money('adapay_draw') },
    { to: money('service_assets_draw_fails') },
    { to: money('service_assets_detail') },
  ])
  return () => ({ title: '考试服务费', ...cardOf(AVAILABLE, assets), blocks })
})

/** The older page of the same account. The hub hands it nothing, and it leads to the older pages. */
export const olderServiceFees = account((page) => {
  const assets = balanceOf(page, 'adapay_assets')
  tellsWhenLeft(page, assets)
  // Its `id` and full address join the `extras` of the tile, which stay `{ old: 1 }` because
  // neither this object nor the shared part has any.
  const draw = {
    to: `${settings.sappUrl3}/tavoapp/PageAssets/adapay_draw`,
    id: 'webpage-tavoapp-PageAssets-adapay_draw',
  }
  const blocks = feeBlocks({ needs: [every(1700)] }, [draw, { to: money('fail') }, { to: money('exam_fwf_bill') }])
  return () => ({ title: '考试服务费', ...cardOf(AVAILABLE, assets), blocks })
})

/** The figures of a reply by their names, whatever its code is. */
function figuresOf(page: Page, url: string) {
  // A null from `ask` becomes undefined, so a lost reply looks the same to `useSums` as a balance
  // that did not come.
  const { sums, isMissed, refresh } = useSums<Reply>(page, async () => (await page.ask(url)) ?? undefined)
  return {
    // Looks the name up at the time of the call, so it belongs inside the function that returns
    // the props. It gives undefined until a reply is there, and for a name that the reply lacks.
    figure: (name: string): string | number | undefined => sums.value?.[name],
    /** The card of the account, which tells of the figures below it as well. */
    with: (card: Card): Card => ({
      ...card,
      isMissed: card.isMissed || isMissed.value,
      // Starts both requests without waiting for the first. The result is an array of what the two
      // calls return, not a single promise.
      refresh: () => [card.refresh?.(), refresh()],
    }),
  }
}

export const transactionFees = account((page) => {
  closesWithWithdrawal(page)
  const assets = balanceOf(page, 'qnpay_assets')
  // A second request beside the one for the balance. Either can be missed alone, and `parts.with`
  // then marks the whole card as missed.
  const parts = figuresOf(page, `${settings.sappUrl3}/tavoapp/QNPayDeal/qnpay_bill`)
  // Called anew each time the props are built, as it reads the figures right away. Called once in
  // the set-up, it would keep the undefined values from before the reply.
  const source = (text: string, figures: [string, string][]) => ({
    entry: { text, to: money('cash_assets/qnpay_deal_bill'), wait: true },
    figures: figures.map(([label, name]): [string, string | number | undefined] => [label, parts.figure(name)]),
  })
  return () => ({
    title: '交易服务费',
    ...parts.with(cardOf(TOTAL, assets)),
    sources: [
      source('交易服务费', [
        ['优先股可用金额(元)', 'yxg_available_overage'],
        ['优先股冻结金额(元)', 'yxg_unavailable_overage'],
        ['收益权可用金额(元)', 'yxsyq_available_overage'],
        ['收益权冻结金额(元)', 'yxsyq_unavailable_overage'],
      ]),
      source('会务津贴', [
        ['可用金额(元)', 'hwjt_available_overage'],
        ['冻结金额(元)', 'hwjt_unavailable_overage'],
      ]),
      source('晋升奖励', [
        ['可用金额(元)', 'js_available_overage'],
        ['冻结金额(元)', 'js_unavailable_overage'],
      ]),
    ],
    buttons: [
      {
        text: '线下提现',
        to: money('cash_assets/apply_draw'),
        extras: { type: 2, money: assets.sums.value?.usable_assets, type_name: '交易服务费账户提现' },
        wait: true,
      },
    ],
  })
})

export const dividends = account((page) => {
  closesWithWithdrawal(page)
  const assets = balanceOf(page, 'qnpay_kfb_assets')
  const parts = figuresOf(page, `${settings.sappUrl3}/tavoapp/QNPayBonusDeal/qnpay_bonus_bill`)
  // Builds both field names from one stem: `pair('优先股', 'yxg_gx')` reads
  // `yxg_gx_available_overage` and `yxg_gx_unavailable_overage`. A wrong stem raises no error and
  // merely gives undefined.
  const pair = (label: string, name: string): [string, string | number | undefined][] => [
    [`${label}可用金额(元)`, parts.figure(`${name}_available_overage`)],
    [`${label}冻结金额(元)`, parts.figure(`${name}_unavailable_overage`)],
  ]
  const entry = (text: string) => ({ text, to: money('cash_assets/qnpay_bonus_bill'), wait: true })
  // The `money` that the withdrawal button hands on is read here too, so it is the balance as last
  // fetched, and undefined while there is none.
  return () => ({
    title: '股息 分红 返税',
    ...parts.with(cardOf(TOTAL, assets)),
    sources: [
      { entry: entry('股息'), figures: [...pair('优先股', 'yxg_gx'), ...pair('收益权', 'yxsyq_gx')] },
      {
        entry: entry('分红'),
        figures: [...pair('优先股', 'yxg_bonus'), ...pair('收益权', 'yxsyq_bonus'), ...pair('客服部', 'kfb_bonus')],
      },
    ],
    buttons: [
      {
        text: '线下提现',
        to: money('cash_assets/apply_draw'),
        extras: { type: 4, money: assets.sums.value?.usable_assets, type_name: '股息 分红 返税提现' },
        wait: true,
      },
    ],
  })
})

export const reportFees = account((page) => {
  const assets = balanceOf(page, 'qnpay_rep_assets')
  const blocks = [{ entries: [{ text: '账单', icon: 'orders-o' }] }]
  return () => ({ title: '报告服务费', ...cardOf(TOTAL, assets), blocks, buttons: [{ text: '提现' }] })
})

/** The account that pays for the member's buying in the coin market. */
export const recharges = account((page) => {
  closesWithWithdrawal(page)
  // This account has its own request and takes nothing from the hub's snapshot, so it starts
  // without figures. If `accepted` yields nothing, the figures are undefined.
  const { sums, isMissed, refresh } = useSums<Record<string, string | number>>(
    page,
    async () =>
      (await accepted(page.ask(`${settings.new_lanqi}mcb/McbTrade/index_new`), page.toast, silent))?.assert_data,
  )
  const bill = {
    text: '账单',
    icon: 'orders-o',
    to: money('cash_assets/qnpay_rec_bill'),
    id: 'html-common-money-qnpay_rec_bill',
    wait: true,
  }
  return () => {
    // Before the first reply all four are undefined, and the `&&` below keeps the balance
    // undefined as well instead of adding up nothing. With 100 usable, 20 frozen and a bond of 30
    // the total is 150; `mcb_sale` is shown but not counted.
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
      refresh,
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
        { text: '提现', to: money('page_draw_create_order'), wait: true },
        { text: '充值', to: money('page_create_order'), wait: true },
      ],
    }
  }
})
