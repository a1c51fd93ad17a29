/** A chart that shows one year, and any other that the member chooses. */
import { computed, ref, shallowRef } from 'vue'
import { usePage } from '../common/page'
import type { Asked, Reply } from '../common/reply'

/** A line of a chart: its name, and the field of the reply that holds its values. */
export type Series = readonly [name: string, field: string]

interface Source {
  /** The list of years goes back to this one. */
  since: number
  ask: (year: number) => Asked
  /** The first answer, where it comes with that of another call. Default: `ask` for this year. */
  start?: () => Asked
  /** Replies are read whatever their code, and only a first call that is lost ends the choice. Default: a refusal is told, and any lost call ends it. */
  isLenient?: boolean
}

export type Years = ReturnType<typeof useYears>

export function useYears({ since, ask, start, isLenient }: Source) {
  const { showAlert, toast } = usePage()
  const thisYear = new Date().getFullYear()
  const named = (year: number) => `${year}年`
  const options = Array.from({ length: thisYear - since + 1 }, (_, past) => named(thisYear - past))

  const chosen = ref(options[0])
  /** What the chart shows: the last answer that came, and its year. */
  const shown = shallowRef<{ year: string; reply?: Reply }>({ year: options[0] })
  const busy = ref(true)
  const isAnswered = ref(false)
  const isLost = ref(false)

  const isStarting = computed(() => !isAnswered.value && !isLost.value)
  /** What the page began with. */
  const started = shallowRef<Reply>()

  async function load(year: string, asked: Asked) {
    busy.value = true
    const reply = await asked
    if (reply === undefined && !(isLenient && isAnswered.value)) {
      isLost.value = true
      busy.value = false
    }
    if (!reply) return
    isAnswered.value = true
    busy.value = false
    if (!reply.ok && !isLenient) return void showAlert(reply.msg)
    shown.value = { year, reply }
    return reply
  }
  void load(options[0], start ? start() : ask(thisYear)).then((reply) => {
    started.value = reply
  })

  /** Says why nothing can be chosen. */
  function may() {
    if (isLost.value) toast('后台数据异常，请稍后重试')
    else if (!isAnswered.value) toast('数据加载中，请稍等')
    return isAnswered.value && !isLost.value
  }

  function choose(year: string) {
    chosen.value = year
    void load(year, ask(Number.parseInt(year, 10)))
  }

  return { options, chosen, shown, busy, started, isStarting, may, choose }
}
