import { onMounted, type Ref } from 'vue'

/**
 * Whoever types with two thumbs has the next one down before the last is up again. Browsers make a click of neither then,
 * and both digits would be lost.
 */
export function useTwoThumbs(keys: Readonly<Ref<HTMLElement | null>>) {
  /** Keys that are held down, by the finger. Each is typed as the next finger comes, so that their order is kept. */
  const held = new Map<number, HTMLElement>()
  /** Should a browser make a click of one all the same, that is no second digit. */
  const typed = new Set<HTMLElement>()
  const keyOf = ({ target }: Event) => (target as Element).closest('button')

  function type(finger: number) {
    const key = held.get(finger)
    held.delete(finger)
    if (!key) return
    typed.add(key)
    key.click()
  }

  function press(event: PointerEvent) {
    if (event.isPrimary) held.clear()
    for (const finger of [...held.keys()]) type(finger)
    const key = keyOf(event)
    if (!key) return
    typed.delete(key)
    held.set(event.pointerId, key)
  }

  /** The first finger's click comes by itself, unless another one has come meanwhile. */
  function release({ clientX, clientY, isPrimary, pointerId }: PointerEvent) {
    const isOnKey = held.get(pointerId)?.contains(document.elementFromPoint(clientX, clientY))
    if (!isPrimary && isOnKey) type(pointerId)
    held.delete(pointerId)
  }

  onMounted(() => {
    const pad = keys.value
    pad?.addEventListener('pointerdown', press)
    pad?.addEventListener('pointerup', release)
    pad?.addEventListener('pointercancel', ({ pointerId }) => held.delete(pointerId))
    pad?.addEventListener(
      'click',
      (click) => {
        const key = click.isTrusted && keyOf(click)
        if (key && typed.delete(key)) click.stopPropagation()
      },
      true,
    )
  })
}
