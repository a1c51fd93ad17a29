/** A chart that shows one year, or one week, and any other that the member chooses. */
import { computed, ref, shallowRef } from 'vue'
import { usePage } from '../common/page'
import type { Asked, Reply } from '../common/server/reply'
import { todaysParts } from '../common/text/server_time'
import { countsIn } from './counts'

/** A line of a chart: its name, and the field of the reply that holds its values. */
export type Series = readonly [name: string, field: string]

/** The lines as a chart takes them, up to the place where the future begins. */
export const linesIn = (reply: Partial<Reply> | undefined, series: readonly Series[], passed?: number) =>
  series.map(([name, field]) => ({ name, values: countsIn(reply?.[field]).slice(0, passed) }))

interface Source {
  /** As the member reads them. The first one is shown at first. */
  options: readonly string[]
  ask: (option: string) => Asked
  /** The first answer, where it comes with that of another call. Default: `ask` for the first option. */
  start?: () => Asked
  /**
   * Replies are read whatever their code, and only a first call that is lost ends the choice. Default: a refusal is told,
   * and any lost call ends it.
   */
  isLenient?: boolean
}

export type Periods = ReturnType<typeof usePeriods>

/** "2026年" and those before it, back to `first`. */
export function yearsSince(first: number) {
  const [last] = todaysParts()
  return Array.from({ length: last - first + 1 }, (_, past) => `${last - past}年`)
}
/** What the server calls them. */
export const yearOf = (option: string) => Number.parseInt(option, 10)

export function usePeriods({ options, ask, start, isLenient }: Source) {
  const { reload, showAlert, toast } = usePage()
  const chosen = ref(options[0])
  /** What the chart shows: the last answer that came, and what it is for. */
  const shown = shallowRef<{ period: string; reply?: Reply }>({ period: options[0] })
  /** What the page began with. */
  const started = shallowRef<Reply>()
  const busy = ref(true)
  const isAnswered = ref(false)
  const isLost = ref(false)
  /** No answer came for what is chosen. */
  const isMissed = ref(false)
  const isStarting = computed(() => !isAnswered.value && !isLost.value)

  /** The call that counts: what was chosen before it no longer matters. */
  let current: Asked

  async function load(period: string, asked: Asked) {
    current = asked
    busy.value = true
    isMissed.value = false
    const reply = await asked
    if (current !== asked) return
    isMissed.value = !reply
    if (reply === undefined && !(isLenient && isAnswered.value)) {
      isLost.value = true
      busy.value = false
    }
    if (!reply) return
    isAnswered.value = true
    busy.value = false
    if (!reply.ok && !isLenient) return void showAlert(reply.msg)
    shown.value = { period, reply }
    return reply
  }
  void load(options[0], start ? start() : ask(options[0])).then((reply) => {
    started.value = reply
  })

  /** Says why nothing can be chosen. */
  function may() {
    if (isLost.value) toast('后台数据异常，请稍后重试')
    else if (!isAnswered.value) toast('数据加载中，请稍等')
    return isAnswered.value && !isLost.value
  }

  function choose(option: string) {
    if (option === chosen.value) return
    chosen.value = option
    void load(option, ask(option))
  }

  /** Asks again for what didn't come. For its first answer the whole page waits, so that begins anew. */
  function retry() {
    if (!isAnswered.value) return reload()
    isLost.value = false
    void load(chosen.value, ask(chosen.value))
  }

  return { options, chosen, shown, busy, started, isStarting, isMissed, may, choose, retry }
}
