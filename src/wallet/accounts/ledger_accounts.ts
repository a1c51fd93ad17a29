/** The two accounts that keep a ledger: the former cash account, and that of exam service fees with its two pages. */
import { settings } from '../../common/shared/settings'
import type { Block, Entry } from '../../ui/menus/block'
import { every } from '../../ui/menus/entry'
import { inWallet } from '../in_wallet'
import { account, balanceOf, cardOf } from './account'
import type { AccountName } from './balances'

/** Whoever leaves such an account makes the hub fetch the balances again. */
const withLedger = (title: string, name: AccountName, write: () => Block[]) =>
  account((page) => {
    const assets = balanceOf(page, name)
    const { closePage, fire, on, onBack } = page
    on('draw_money', assets.askAgain)
    onBack(() => {
      fire('opener', 'draw_money')
      closePage()
      return true
    })
    const blocks = write()
    return () => ({ title, ...cardOf('可用金额（元）', assets), blocks })
  })

export const formerAccount = withLedger('现金资产', 'msg', () => [
  { entries: [{ text: '账单明细', icon: 'orders-o', to: inWallet('bill'), wait: true, needs: [every(1700)] }] },
])

/** Three tiles and a row, each with where it leads. */
const feeBlocks = (more: Partial<Entry>, [draw, fails, bill]: Partial<Entry>[]) => [
  {
    tiles: true,
    entries: [
      { text: '提现', icon: 'cash-back-record-o', extras: { old: 1 }, ...more, ...draw },
      { text: '提现失败', icon: 'failure', ...more, ...fails },
      { text: '银行卡管理', icon: 'credit-pay', to: inWallet('exam_fwf_card'), ...more },
    ],
  },
  { entries: [{ text: '账单明细', icon: 'orders-o', ...more, ...bill }] },
]

export const serviceFees = withLedger('考试服务费', 'adapay_assets', () =>
  feeBlocks({ wait: true, needs: [every(700)] }, [
    { to: inWallet('adapay_draw') },
    { to: inWallet('service_assets_draw_fails') },
    { to: inWallet('service_assets_detail') },
  ]),
)

/** The older page of the same account. The hub hands it nothing, and it leads to the older pages. */
export const olderServiceFees = withLedger('考试服务费', 'adapay_assets', () =>
  feeBlocks({ needs: [every(1700)] }, [
    {
      to: `${settings.sappUrl3}/tavoapp/PageAssets/adapay_draw`,
      id: 'webpage-tavoapp-PageAssets-adapay_draw',
    },
    { to: inWallet('fail') },
    { to: inWallet('exam_fwf_bill') },
  ]),
)
