/*
 * Builds a strip of slides side by side and hands it to a layer, which closes through `answer`.
 * The index `shown` links the parts: arrow buttons and scrolling change it, while zoom, hold and
 * save act on the picture it points to. Taps, pinches and holds arrive at the same strip, so
 * timers and flags keep one gesture from being taken for another.
 */
import './picture_preview.css'
import { make } from '../make'
import { type Draw, makeLayer } from './layer'

const LARGEST = 4
const DOUBLE_TAP = 250
/** A finger that lies still for so many ms holds the picture. */
const HOLD = 600

interface Finger {
  clientX: number
  clientY: number
}

/** Pictures on the whole screen. Swipe to the next, zoom with two fingers or two taps, close with one. */
export const picturePreview =
  (
    addresses: string[],
    start: number,
    held?: (address: string) => unknown,
    save?: (address: string) => unknown,
  ): Draw<void> =>
  (answer) => {
    let shown = start
    let tap: ReturnType<typeof setTimeout> | undefined
    let pinch = { distance: 0, zoom: 1 }

    const slides = addresses.map((src, index) =>
      make('div', {}, make('img', { src, alt: `图片${index + 1}`, draggable: 'false' })),
    )
    const strip = make(
      'div',
      {
        class: 'strip',
        click: tapped,
        scroll: followScroll,
        touchstart: startPinch,
        touchmove: movePinch,
        pointerdown: press,
        pointermove: slide,
        pointerup: lift,
        pointercancel: lift,
      },
      ...slides,
    )
    const count = make('p')
    const step = (name: string, by: number) =>
      make('button', {
        class: by < 0 ? 'before' : 'after',
        'aria-label': name,
        click: () => swipe(shown + by, 'smooth'),
      })
    // A single picture gets neither arrows nor count; `tell` then writes to a paragraph that
    // stands nowhere.
    const steps = addresses.length > 1 ? [count, step('上一张', -1), step('下一张', 1)] : []

    function swipe(to: number, behavior: ScrollBehavior) {
      const index = Math.min(Math.max(to, 0), slides.length - 1)
      strip.scrollTo({ left: index * strip.clientWidth, behavior })
      tell(index)
    }

    function tell(index: number) {
      shown = index
      count.textContent = `${index + 1} / ${slides.length}`
    }

    function followScroll() {
      // The nearer slide counts: with a width of 400, a scroll of 620 gives 1.55 and so index 2.
      const index = Math.round(strip.scrollLeft / strip.clientWidth)
      if (index === shown) return
      // Must come before `tell`, while `shown` still names the slide that is being left.
      zoom(slides[shown], 1, { clientX: 0, clientY: 0 })
      tell(index)
    }

    const zoomOf = (slide: HTMLElement) => Number(slide.style.getPropertyValue('--zoom') || 1)

    /** The point under the finger stays there. */
    function zoom(slide: HTMLElement, wanted: number, { clientX, clientY }: Finger) {
      const size = Math.min(Math.max(wanted, 1), LARGEST)
      const growth = size / zoomOf(slide)
      const { left, top } = slide.getBoundingClientRect()
      const [x, y] = [clientX - left, clientY - top]
      // Scales the point's place in the content, then takes off its place on screen. From zoom 1
      // to 2.5 with no scroll, a tap at x = 100 gives 100 * 2.5 - 100 = 150.
      const [toLeft, toTop] = [(slide.scrollLeft + x) * growth - x, (slide.scrollTop + y) * growth - y]
      slide.style.setProperty('--zoom', `${size}`)
      slide.scrollTo({ left: toLeft, top: toTop })
    }

    let pressed: { at: Finger; timer: ReturnType<typeof setTimeout> } | undefined
    let isHeld = false

    function press(finger: PointerEvent) {
      // A second finger also ends the wait of the first, so a pinch doesn't turn into a hold.
      lift()
      isHeld = false
      if (!held || !finger.isPrimary) return
      const timer = setTimeout(() => {
        isHeld = true
        held(addresses[shown])
      }, HOLD)
      pressed = { at: finger, timer }
    }
    function lift() {
      // Does no harm when no timer runs or it has already fired, so every way out of a press may
      // call it.
      clearTimeout(pressed?.timer)
    }
    function slide(finger: PointerEvent) {
      // A finger is never quite still: up to 10 px from where it came down still counts as
      // holding.
      if (pressed && distance([pressed.at, finger]) > 10) lift()
    }

    function tapped(point: MouseEvent) {
      // The click that follows a hold would otherwise close the picture.
      if (isHeld) return
      if (!tap) {
        // Closing waits until no second tap can follow.
        tap = setTimeout(() => answer(), DOUBLE_TAP)
        return
      }
      clearTimeout(tap)
      tap = undefined
      zoom(slides[shown], zoomOf(slides[shown]) > 1 ? 1 : 2.5, point)
    }

    const distance = ([one, other]: Finger[]) => Math.hypot(one.clientX - other.clientX, one.clientY - other.clientY)

    function startPinch({ touches }: TouchEvent) {
      if (touches.length === 2) pinch = { distance: distance([...touches]), zoom: zoomOf(slides[shown]) }
    }

    function movePinch(move: TouchEvent) {
      if (move.touches.length !== 2) return
      move.preventDefault()
      const [one, other] = [...move.touches]
      const middle = { clientX: (one.clientX + other.clientX) / 2, clientY: (one.clientY + other.clientY) / 2 }
      // Measured from the start of the pinch, not from the last move: begun at zoom 2 with fingers
      // 100 px apart, 150 px gives 3.
      zoom(slides[shown], (pinch.zoom * distance([one, other])) / pinch.distance, middle)
    }

    tell(start)
    // There is nothing to scroll before it stands in the document, which is right after this.
    queueMicrotask(() => swipe(start, 'instant'))
    return makeLayer(
      { name: '图片预览', place: 'whole' },
      strip,
      ...steps,
      ...(save ? [make('button', { class: 'save', click: () => save(addresses[shown]) }, '保存')] : []),
      make('button', { class: 'phone-close', 'aria-label': '关闭', click: () => answer() }),
    )
  }
