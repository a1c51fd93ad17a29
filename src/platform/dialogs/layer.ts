/** What stands over a page or over all of them until it is answered. */
import './layer.css'
import type { Stay } from '../host'
import { choosesWord } from '../keys'
import { make } from '../make'
import { tellChange } from '../taps'

/** Draws a question; whoever shows it hears the answer, nothing when the member dismissed it. */
export type Draw<T> = (answer: (given?: T) => void) => HTMLElement

interface Look {
  role?: 'dialog' | 'alertdialog' | 'progressbar'
  name: string
  /** Default: a box in the middle. */
  place?: 'middle' | 'bottom' | 'whole'
}

/** Fills the phone and keeps the focus. Enter presses the button of the class "main". */
export function makeLayer({ role = 'dialog', name, place = 'middle' }: Look, ...children: Node[]): HTMLElement {
  return make(
    'div',
    {
      role,
      'aria-label': name,
      'aria-modal': 'true',
      tabindex: '-1',
      class: `phone-layer phone-${place}`,
      keydown: useKeys,
    },
    ...children,
  )
}

function useKeys(key: KeyboardEvent) {
  const layer = key.currentTarget as HTMLElement
  const isOnControl = key.target instanceof Element && key.target.matches('button, a, [role=button]')
  // A key that is still held down from the page underneath answers nothing, nor does one that chooses a word while
  // typing.
  if (key.key === 'Enter' && !isOnControl && !key.repeat && !choosesWord(key)) {
    key.preventDefault()
    layer.querySelector<HTMLElement>('.main')?.click()
  }
  if (key.key !== 'Tab') return
  const controls = [...layer.querySelectorAll<HTMLElement>('button, a, input, [tabindex="0"]')]
  const [first, last] = [controls.at(0), controls.at(-1)]
  const { activeElement } = document
  const next = key.shiftKey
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

/** Hands the phone over to a layer that has come to the front. */
export function faceLayer(layer: HTMLElement) {
  ;(layer.querySelector('input') ?? layer).focus({ preventScroll: true })
}

/**
 * Lays something over a page: nothing else there can be used until it is taken away by the function that this gives.
 * It goes with the page.
 */
export function layOver({ view, ended }: Stay, layer: HTMLElement): () => void {
  const page = view.element
  const focused = page.contains(document.activeElement) ? (document.activeElement as HTMLElement) : undefined
  page.append(layer)
  arrange(page)
  faceLayer(layer)
  tellChange()

  function leave() {
    ended.removeEventListener('abort', leave)
    const hadFocus = layer.contains(document.activeElement)
    layer.remove()
    arrange(page)
    tellChange()
    if (hadFocus) (focused ?? page.querySelector<HTMLElement>(':scope > [tabindex]'))?.focus({ preventScroll: true })
  }
  ended.addEventListener('abort', leave)
  return leave
}

/** Only the layer that came last can be used. */
function arrange(page: HTMLElement) {
  const front = [...page.children].findLast((child) => child.matches('.phone-layer'))
  for (const child of page.children) {
    // The picture that stands there during a reload never can.
    if (!child.matches('[data-still]')) child.toggleAttribute('inert', !!front && child !== front)
  }
}
