/** The daily check-in, which earns coins. A week begins on Monday. */
import { computed, ref, shallowRef } from 'vue'
import { silent, unlessYes } from '../../common/change'
import type { Page } from '../../common/page'
import { entriesOf, type Reply } from '../../common/server/reply'
import { settings } from '../../common/shared/settings'
import { isSureOfTime, today, weekday } from '../../common/text/server_time'

export const rules = [
  '1、以周为签到周期；',
  '2、每周首次签到可得1枚沐辰币；',
  '3、本次签到可获得上次签到所得沐辰币数+1，直至本周签到结束；',
]

export interface Reward {
  create_time: string
  coin_num: number | string
}

const calls = () => `${settings.sappUrl}/tavoapp/DaySign`

/** Their first page is asked for without a number. */
export const rewardsOf =
  ({ ask }: Page) =>
  (page: number) =>
    ask(`${calls()}/signList`, page > 1 ? { page } : {}, { wait: true })

export function useCheckIn(
  { ask, change, ended, extras, onAskAgain, quietly, reload, toast }: Page,
  { keepsBalance = false } = {},
) {
  /** The server's date at the last reply. */
  const date = ref(today())
  const day = computed(() => weekday(date.value))
  // Left open overnight, it would go on saying that today is done.
  document.addEventListener('visibilitychange', () => today() !== date.value && reload(), { signal: ended })
  const balance = ref(extras<{ coin?: number | string }>().coin)
  /** The days with a check-in, 1 to 7; nothing before the first reply. */
  const signed = shallowRef<number[]>()
  const isMissed = ref(false)
  /** What the check-in that has just been made has earned. */
  const earned = ref<number | string>()

  function take(reply: Reply) {
    date.value = today() // this answer may have told
    if (reply.ok || !keepsBalance) balance.value = reply.coin_num
    const checkIns = reply.ok ? entriesOf<{ day?: unknown }>(reply.data) : []
    signed.value = checkIns.map(({ day }) => Number.parseInt(`${day}`, 10))
    if (!reply.ok) toast(reply.msg)
  }
  async function load() {
    isMissed.value = false
    const reply = await quietly(() => ask(`${calls()}/index`, {}, { wait: true }))
    if (reply) take(reply)
    else isMissed.value = true
  }
  onAskAgain(load)

  return {
    today: day,
    balance,
    signed,
    isMissed,
    earned,
    /** A phone whose clock may be wrong keeps nobody from it: the server knows. */
    isDone: computed(() => isSureOfTime() && signed.value?.includes(day.value)),
    load,
    async checkIn() {
      if (earned.value !== undefined) return false // the box that tells so doesn't cover the button
      const changed = unlessYes(load)
      // The server takes one a day: whoever sends it again needn't wonder, nor be asked about it tomorrow.
      const how = { changed, rereads: true, done: silent, repeatable: true, lost: '网络中断，请查看是否已签到' }
      const reply = await change(`${calls()}/sign`, {}, how)
      if (reply) earned.value = reply.data ?? ''
      return !!reply
    },
  }
}
