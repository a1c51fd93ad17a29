import './date_wheels.css'
import type { DatePicker } from '../host'
import { make } from '../make'
import { closeBeside, type Draw, makeLayer } from './layer'

const UNITS = ['年', '月', '日', '时', '分']
/** How many of them each kind asks for. */
const WHEELS = { month: 2, day: 3, minute: 5 }

const numbers = (date: string) => date.split(/\D/).map(Number)
const now = () => {
  const date = new Date()
  return [date.getFullYear(), date.getMonth() + 1, date.getDate(), date.getHours(), date.getMinutes()]
}

/** The first part that differs tells; one that is left out doesn't. */
function isBefore(date: number[], other: number[]) {
  const place = date.findIndex((part, index) => part !== (other[index] ?? part))
  return date[place] < other[place]
}

/** Wheels for year, month, day and time. Answers with what was chosen as text. */
export const dateWheels =
  ({
    title = '',
    kind = 'day',
    start,
    min = '1900-01-01',
    max = '2100-12-31',
    yes = '确认',
    no = '取消',
    resets,
  }: DatePicker): Draw<string> =>
  (answer) => {
    const low = numbers(min)
    const high = numbers(max)
    const asked = start ? numbers(start) : now()
    const limit = (isBefore(asked, low) && low) || (isBefore(high, asked) && high)
    // Each wheel by itself keeps to its own limits only: from January to March, a December would begin in March.
    const chosen = [...(limit || asked)]
    const wheels = UNITS.slice(0, WHEELS[kind]).map((unit, place) =>
      make('div', { role: 'listbox', 'aria-label': unit, tabindex: '0', scroll: () => followScroll(place) }),
    )

    /** The first and the last value that a wheel offers, after what stands on those before it. */
    function range(place: number): [number, number] {
      const isAt = (limit: number[]) => limit.slice(0, place).every((part, index) => part === chosen[index])
      const last = [0, 12, new Date(chosen[0], chosen[1], 0).getDate(), 23, 59][place]
      const first = place < 3 ? 1 : 0
      return [(isAt(low) ? low[place] : undefined) ?? first, (isAt(high) ? high[place] : undefined) ?? last]
    }

    /** Fills a wheel and those after it, which depend on it. */
    function fill(place: number) {
      const wheel = wheels[place]
      if (!wheel) return
      const [from, to] = range(place)
      chosen[place] = Math.min(Math.max(chosen[place] ?? from, from), to)
      if (wheel.dataset.range !== `${from}-${to}`) {
        wheel.dataset.range = `${from}-${to}`
        const options = Array.from({ length: to - from + 1 }, (_, index) =>
          make('div', { role: 'option', click: () => turn(place, from + index) }, `${from + index}${UNITS[place]}`),
        )
        wheel.replaceChildren(...options)
      }
      turn(place, chosen[place])
    }

    function turn(place: number, value: number) {
      choose(place, value)
      const option = wheels[place].querySelector<HTMLElement>('[aria-selected=true]')
      if (option) wheels[place].scrollTop = (value - range(place)[0]) * option.offsetHeight
    }

    function choose(place: number, value: number) {
      chosen[place] = value
      const [from] = range(place)
      for (const [index, option] of [...wheels[place].children].entries())
        option.setAttribute('aria-selected', `${from + index === value}`)
      fill(place + 1)
    }

    function followScroll(place: number) {
      const wheel = wheels[place]
      const value =
        range(place)[0] + Math.round(wheel.scrollTop / (wheel.firstElementChild as HTMLElement).offsetHeight)
      if (value !== chosen[place]) choose(place, value)
    }

    // Wheels can only be turned once they stand in the document, which is right after this.
    queueMicrotask(() => fill(0))

    function result() {
      const parts = wheels.map((_, place) => `${chosen[place]}`.padStart(2, '0'))
      return [parts.slice(0, 3).join('-'), parts.slice(3).join(':')].filter(Boolean).join(' ')
    }
    const head = make(
      'header',
      {},
      make('button', { click: () => answer(resets ? '' : undefined) }, no),
      make('h2', {}, title),
      make('button', { class: 'main', click: () => answer(result()) }, yes),
    )
    const sheet = make('section', { class: 'phone-dates' }, head, make('div', { class: `wheels ${kind}` }, ...wheels))
    return closeBeside(makeLayer({ name: title || '选择日期', place: 'bottom' }, sheet), answer)
  }
