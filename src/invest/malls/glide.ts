import { onScopeDispose, type Ref, ref, watch } from 'vue'

/** How long a figure takes to its new value, in ms. */
const TIME = 500

/** A figure that glides to what the other one has become; at once for who wants less motion. */
export function gliding(target: Readonly<Ref<number>>): Readonly<Ref<number>> {
  const shown = ref(target.value)
  let frame = 0
  watch(target, (to) => {
    cancelAnimationFrame(frame)
    const [from, start] = [shown.value, performance.now()]
    const isCalm = matchMedia('(prefers-reduced-motion: reduce)').matches
    const step = (now: number) => {
      const share = isCalm ? 1 : Math.min(1, Math.max(0, (now - start) / TIME))
      shown.value = Math.round(from + (to - from) * share)
      if (share < 1) frame = requestAnimationFrame(step)
    }
    step(start)
  })
  onScopeDispose(() => cancelAnimationFrame(frame))
  return shown
}
