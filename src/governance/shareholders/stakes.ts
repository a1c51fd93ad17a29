/** Stakes in per cent, with at most four decimals. They are reckoned in whole ten-thousandths, so that sums are exact. */
import { numberSoFar } from '../../common/text/typed'

const WHOLE = 100_0000

const parts = (stake: unknown) => Math.round(Number(stake ?? 0) * 10_000) || 0
const percent = (tenThousandths: number) => `${tenThousandths / 10_000}`

const sumOf = (stakes: readonly unknown[]) => stakes.reduce<number>((sum, stake) => sum + parts(stake), 0)

/** "99.99" */
export const totalOf = (stakes: readonly unknown[]) => percent(sumOf(stakes))

/** Whether nothing is missing, and nothing too much. */
export const isWhole = (stakes: readonly unknown[]) => sumOf(stakes) === WHOLE

/** What the others leave. */
export const freeStake = (others: readonly unknown[]) => percent(WHOLE - sumOf(others))

/** What may stand in the field while a stake is typed: at most 100, and four decimals. */
export function asTyped(stake: string) {
  let text = numberSoFar(stake)
  while (Number(text) > 100) text = text.slice(0, text.indexOf('.') > 0 ? -2 : -1)
  return text.replace(/(\.\d{4})\d+$/, '$1')
}

/** With all four decimals, as the server wants it. */
export const toSend = (stake: string) => (parts(stake) / 10_000).toFixed(4)
