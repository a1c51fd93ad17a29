/**
 * No page shows these yet: the market's charts have no candles.
 *
 * Indicators of a price's course, for charts that show candles. Results are texts with fixed decimals, as a chart
 * writes them out, and each step goes on from what the last one wrote.
 */

/** What has changed since the last close, in per cent. */
export const changeInPercent = (price: number, lastClose: number) =>
  (((price - lastClose) / lastClose) * 100).toFixed(3)

/** A time, then open, close, lowest, highest and volume. */
type Candle = readonly [time: string, ...values: number[]]

/** Candles as a chart takes them: times, values and volumes apart. */
export function splitCandles(candles: readonly Candle[]) {
  const datas = candles.map(([, ...values]) => values)
  return { times: candles.map(([time]) => time), datas, vols: datas.map((values) => values[4]) }
}

/** The average close of so many days. There is none for the first of them. */
export const movingAverage = (days: number, { datas }: Pick<ReturnType<typeof splitCandles>, 'datas'>) =>
  datas.map((_, i) => {
    if (i < days) return '-'
    const closes = datas.slice(i - days + 1, i + 1).map((values) => values[1])
    return (closes.reduce((sum, close) => sum + close, 0) / days).toFixed(2)
  })

type Value = number | string
/** Values, or rows of which one field counts. */
type Series = readonly Value[] | readonly object[]

/** The exponential moving average. */
export function ema(n: number, data: Series, field?: string | number) {
  const weight = 2 / (n + 1)
  const values = (field ? data.map((row) => (row as Record<string | number, Value>)[field]) : data) as readonly Value[]
  const averages = [values[0]]
  for (const value of values.slice(1)) {
    const next = weight * Number(value) + (1 - weight) * Number(averages.at(-1))
    averages.push(next.toFixed(field ? 2 : 3))
  }
  return averages
}

/** A short average less a long one. */
export function dif(short: number, long: number, data: Series, field?: string | number) {
  const slow = ema(long, data, field)
  return ema(short, data, field).map((quick, i) => (Number(quick) - Number(slow[i])).toFixed(3))
}

/** Both lines, and twice the distance between them. */
export function macd(short: number, long: number, mid: number, data: Series, field?: string | number) {
  const line = dif(short, long, data, field)
  const dea = ema(mid, line)
  return { dif: line, dea, macd: line.map((value, i) => (2 * (Number(value) - Number(dea[i]))).toFixed(3)) }
}
