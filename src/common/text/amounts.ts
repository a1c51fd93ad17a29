/** Money in whole cents, so that sums and limits are exact. Add and compare cents as plain numbers. */

/** How a small number reads in JavaScript, "1e-8", and in the text of some servers, "1.0E-8". */
const SMALL = /^-?\d(\.\d+)?e-\d+$/i
/** Such a number as people write it: "0.00000001". All else stays as it is. */
export const inDigits = <T>(amount: T) =>
  SMALL.test(`${amount}`)
    ? Number(amount).toLocaleString('en', { useGrouping: false, maximumFractionDigits: 20 })
    : amount

/** The cents of "1,280.50", to the nearest one; NaN for what is no amount, which no comparison holds for. */
export function toCents(amount: unknown): number {
  const parts = /^([+-]?)(\d*)\.?(\d*)$/.exec(`${inDigits(amount) ?? ''}`.replace(/[,\s]/g, ''))
  if (!parts || !(parts[2] + parts[3])) return Number.NaN
  const [, sign, yuan, decimals] = parts
  const cents = Number(yuan + decimals.slice(0, 2).padEnd(2, '0')) + Number(decimals[2] >= '5')
  return sign === '-' && cents ? -cents : cents
}

/** Cents as yuan with two decimals; "—" for an unknown amount. */
export function inYuan(cents: number): string {
  if (Number.isNaN(cents)) return '—'
  const digits = `${BigInt(Math.abs(cents))}`.padStart(3, '0') // as a number, a huge one would read 1e+21
  return `${cents < 0 ? '-' : ''}${digits.slice(0, -2)}.${digits.slice(-2)}`
}

/** What a reckoning comes to, without the noise of binary fractions: 0.7 % of 10000 are 70, not 69.999999999998. */
export const exact = (result: number) => Number(result.toPrecision(14))

/** The whole part of an amount or a count, such as 10000 of "10,000.00"; 0 where the server left it out. */
export const whole = (amount: unknown) => Math.trunc(Number(`${amount ?? ''}`.replace(/[,\s]/g, ''))) || 0

/** What the server doesn't know it sends as null, as "" or not at all. */
type Sent = string | number | null | undefined
export const isUnknown = (amount: Sent) => amount == null || amount === ''

/** An amount as the server wrote it; "—" where it doesn't know it. */
export const orDash = (amount?: Sent) => (isUnknown(amount) ? '—' : inDigits(amount))

/** "12人"; nothing where the server doesn't know the count. */
export const withUnit = (count: Sent, unit: string) => (isUnknown(count) ? '' : `${inDigits(count)}${unit}`)

/** How many digits would be as wide: units like "元" take two. */
export const digitsWide = (amount: unknown) => `${amount}`.replace(/[^ -~]/g, '00').length

/** The sum of amounts as the server writes them, with two decimals. */
export const sumOf = (...amounts: unknown[]) =>
  inYuan(amounts.reduce((sum: number, amount) => sum + toCents(amount), 0))
