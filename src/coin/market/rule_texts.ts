/** The texts of the market. Each opener calls them as it likes. */
import { fixed } from '../../ui/menus/fixed_page'
import { borrowing } from './texts/borrowing'
import { contract } from './texts/contract'
import { notice } from './texts/notice'
import { rules } from './texts/rules'

/** By the number that openers know them by. */
const TEXTS = [contract, borrowing, [...rules, ...notice]]

export const ruleTexts = fixed(({ extras }) => {
  const { type, type_name } = extras()
  return { title: `${type_name ?? '交易规则与须知'}`, blocks: TEXTS[Number.parseInt(`${type}`, 10)] ?? TEXTS[2] }
})
