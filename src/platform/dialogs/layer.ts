/** What stands over a page or over all of them until it is answered. */
import './layer.css'
import { focusOf, giveBack, giveFocus } from '../focus'
import type { Stay } from '../host'
import { choosesWord } from '../keys'
import { make } from '../make'
import { tellChange } from '../taps'

/** Draws a question; whoever shows it hears the answer, nothing when the member dismissed it. */
export type Draw<T> = (answer: (given?: T) => void) => HTMLElement

interface Look {
  role?: 'dialog' | 'alertdialog' | 'progressbar'
  name: string
  /** Told after the name to members who hear the screen. */
  says?: string
  /** Default: a box in the middle. "free": what lies on it has its own place and looks. */
  place?: 'middle' | 'bottom' | 'whole' | 'free'
}

/** Fills the phone and keeps the focus. Enter presses the button of the class "main". */
export function makeLayer({ role = 'dialog', name, says, place = 'middle' }: Look, ...children: Node[]): HTMLElement {
  return make(
    'div',
    {
      role,
      'aria-label': name,
      ...(says && { 'aria-description': says }),
      'aria-modal': 'true',
      tabindex: '-1',
      class: `phone-layer phone-${place}`,
      keydown: keepKeys,
    },
    ...children,
  )
}

/** For a box that keeps the focus while its page can still be touched: `@keydown="keepKeys"`. */
export function keepKeys(key: KeyboardEvent) {
  const layer = key.currentTarget as HTMLElement
  const isOnControl =
    key.target instanceof Element && key.target.matches('button, a, textarea, [role=button], [role=menuitem]')
  // A key that is still held down from the page underneath answers nothing, nor does one that chooses a word while
  // typing.
  if (key.key === 'Enter' && !isOnControl && !key.repeat && !choosesWord(key)) {
    key.preventDefault()
    layer.querySelector<HTMLElement>('.main')?.click()
  }
  const isStep = layer.matches('[role=menu]') && /^Arrow(Up|Down)$/.test(key.key)
  if (key.key !== 'Tab' && !isStep) return
  const controls = [...layer.querySelectorAll<HTMLElement>('button, a, input, textarea, [tabindex="0"]')].filter(
    (control) => !control.matches(':disabled, [tabindex="-1"]') && !control.closest('[inert]'),
  )
  const [first, last] = [controls.at(0), controls.at(-1)]
  const { activeElement } = document
  const at = controls.indexOf(activeElement as HTMLElement)
  const next = isStep
    ? controls.at((at + (key.key === 'ArrowDown' ? 1 : -1)) % controls.length)
    : key.shiftKey
      ? (activeElement === first || activeElement === layer) && last
      : activeElement === last && first
  if (!next) return
  key.preventDefault()
  next.focus()
}

/** What stands at the bottom is dismissed by a tap above it. */
export function closeBeside(layer: HTMLElement, dismiss: () => void) {
  layer.addEventListener('click', (tap) => {
    if (tap.target === layer) dismiss()
  })
  return layer
}

/** What gets the focus of a layer that has come to the front. */
const faceOf = (layer: HTMLElement) =>
  layer.querySelector<HTMLElement>('input, [role=toolbar], :is([role=listbox], [role=option])[tabindex="0"]') ?? layer

/** Hands the phone over to a layer that has come to the front. */
export const faceLayer = (layer: HTMLElement) => faceOf(layer).focus({ preventScroll: true })

/**
 * Lays something over a page: nothing else there can be used until it is taken away by the function that this gives.
 * It goes with the page.
 */
export function layOver({ view, ended }: Stay, layer: HTMLElement): () => void {
  const page = view.element
  const focused = focusOf(view)
  page.append(layer)
  arrange(page)
  giveFocus(view, faceOf(layer))
  tellChange()

  function leave() {
    ended.removeEventListener('abort', leave)
    // Nobody has it where what had it was taken away before.
    const last = focusOf(view)
    const isFree = !last?.isConnected || layer.contains(last)
    layer.remove()
    const front = arrange(page)
    tellChange()
    if (isFree) giveBack(view, focused && front?.contains(focused) ? focused : front)
  }
  ended.addEventListener('abort', leave)
  return leave
}

/** Only the layer that came last can be used. Gives what can be: that, or the page's own part. */
function arrange(page: HTMLElement) {
  const parts = [...page.children] as HTMLElement[]
  const front = parts.findLast((part) => part.matches('.phone-layer'))
  for (const part of parts) {
    // The picture that stands there during a reload never can.
    if (!part.matches('[data-still]')) part.toggleAttribute('inert', !!front && part !== front)
  }
  return front ?? parts.find((part) => part.matches('[tabindex]'))
}
