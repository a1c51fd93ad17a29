/** The time until the grab begins. */
import { ref } from 'vue'
import type { Page } from '../../common/page'
import { timeOf } from '../../common/text/server_time'

const UNITS: [name: string, ms: number][] = [
  ['天', 86_400_000],
  ['时', 3_600_000],
  ['分', 60_000],
]

/** "还有1天2时5秒": what is 0 is left out, but for the seconds. */
export function leftText(ms: number) {
  let rest = ms
  let text = '还有'
  for (const [name, unit] of UNITS) {
    const count = Math.floor(rest / unit)
    rest -= count * unit
    if (count >= 1) text += count + name
  }
  return `${text}${Math.round(rest / 1000)}秒`
}

/** Counts seconds from the server's time on. */
export function useTimeToGrab({ countSeconds }: Page, ended: () => unknown) {
  const text = ref('')
  function start(now: unknown, begins: unknown) {
    const whole = timeOf(begins) - timeOf(now)
    if (Number.isNaN(whole)) return
    const stop = countSeconds((passed) => {
      const left = whole - passed * 1000
      text.value = left < 100 ? '' : leftText(left)
      if (left >= 100) return
      stop()
      ended()
    })
  }
  return { text, start }
}
