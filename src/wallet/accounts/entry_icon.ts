import { toned } from '../../platform/tone'
import type { Shown } from '../../ui/look/rows'

/** By the words in the name of an entry's type; the first that fits. */
const ICONS: [names: RegExp, icon: string][] = [
  [/提现|卡/, 'credit-pay'],
  [/股息|分红|返税/, 'gold-coin-o'],
  [/转|售币/, 'exchange'],
  [/津贴|奖励/, 'medal-o'],
  [/缴费|支付|手续费/, 'bill-o'],
]

/** The icon of what moved a balance: grey for money that went out. */
export const entryIcon = (type: string, isExpense: boolean): Shown =>
  toned(ICONS.find(([names]) => names.test(type))?.[1] ?? 'balance-o', isExpense ? 'grey' : 'green')
