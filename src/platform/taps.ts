/**
 * Judges each tap by the moment when the finger came down: what has only just come to lie there can't have been meant.
 * Keys and screen readers, which tap without a finger, are never judged.
 */

/** So long, in ms, nobody has seen what has come. */
const UNSEEN = 300
/** So soon after a tap, in ms, and so near to it, in px, another one is its second half. */
const SOON = 900
const NEAR = 30
/** So soon, in ms, after a second half that didn't count, the finger is only going on. */
const ON_AND_ON = 400

const CHANGE = 'phone-change'

/** Whoever brings a page or a box, or takes it away, says so here. A waiting dialog is neither: it only holds taps up. */
export const tellChange = () => dispatchEvent(new Event(CHANGE))

interface Tap {
  at: number
  x: number
  y: number
  control: Element
  text: string
}

const CONTROLS =
  'button, a, label, input, textarea, [role=button], [role=tab], [role=radio], [role=checkbox], [role=switch], [role=option]'
/** What a control belongs to: the next record can take over its place, and even its element. */
const RECORDS = 'li, [role=listitem], .van-cell, .van-swipe-cell'
/** Its own figure changes with each tap on it. */
const STEPPER = '.van-stepper'

function what({ target }: Event) {
  const hit = target as Element
  const control = hit.closest(CONTROLS)
  if (!control) return { control: hit, text: '' }
  const told = control.closest(STEPPER) ? control : (control.closest(RECORDS) ?? control)
  return { control, text: told.textContent ?? '' }
}

const isBackArrow = (control: Element) => control.ariaLabel === '返回'

export function judgeTaps() {
  /** When a page or a box came or went. */
  let changed = Number.NEGATIVE_INFINITY
  /** The finger that is down, or has just been lifted. */
  let finger: PointerEvent | undefined
  /** The last tap that counted. */
  let last: Tap | undefined
  /** When a second half last didn't. */
  let ignored = Number.NEGATIVE_INFINITY
  /** When something was last typed: the next tap follows from that. */
  let typed = Number.NEGATIVE_INFINITY

  const hasChanged = () => {
    changed = performance.now()
  }
  addEventListener(CHANGE, hasChanged)
  // The component library's boxes come and go with a movement.
  for (const movement of ['animationstart', 'transitionrun'])
    addEventListener(movement, ({ target }) => (target as Element).matches?.('.van-popup') && hasChanged())

  function isMeant({ timeStamp, clientX, clientY }: PointerEvent, { control, text }: Pick<Tap, 'control' | 'text'>) {
    if (last && isBackArrow(control) && isBackArrow(last.control)) return true
    if (timeStamp < changed + UNSEEN) return false
    if (!last || typed > last.at || Math.hypot(clientX - last.x, clientY - last.y) > NEAR) return true
    if (timeStamp >= Math.max(last.at + SOON, ignored + ON_AND_ON)) return true
    if (changed < last.at && control === last.control && text === last.text) return true
    ignored = timeStamp
    return false
  }

  addEventListener(
    'input',
    (event) => {
      if (event instanceof InputEvent) typed = event.timeStamp
    },
    true,
  )
  addEventListener(
    'pointerdown',
    (pointer) => {
      finger = pointer
    },
    true,
  )
  // With `mousedown` a field gets the focus.
  for (const kind of ['mousedown', 'click'] as const)
    addEventListener(
      kind,
      (event) => {
        if (!event.isTrusted || !event.detail || !finger) return
        const hit = what(event)
        if (!isMeant(finger, hit)) {
          event.preventDefault()
          event.stopImmediatePropagation()
        } else if (kind === 'click') last = { at: finger.timeStamp, x: finger.clientX, y: finger.clientY, ...hit }
        // What follows from it, such as the click of a label on its field, is no tap of its own.
        if (kind === 'click') finger = undefined
      },
      true,
    )
}
