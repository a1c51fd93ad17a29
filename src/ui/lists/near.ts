import { onMounted, onScopeDispose, onUpdated, type Ref, shallowReactive } from 'vue'
import { scrollerOf } from './pull'

const EVENT = 'contentvisibilityautostatechange'

/**
 * The parts of a long list that are drawn: the first ones, and those that came near. `elements` are the parts, each with
 * `content-visibility: auto`; give `draw` their event `contentvisibilityautostatechange`.
 */
export function useNear<Part>(elements: Readonly<Ref<HTMLElement[] | null>>, ...first: Part[]) {
  const near = shallowReactive(new Set(first))
  if (!('ContentVisibilityAutoStateChangeEvent' in globalThis)) tellNear(elements)
  return {
    isNear: (part: Part) => near.has(part),
    draw(change: Event, part: Part) {
      if (!(change as ContentVisibilityAutoStateChangeEvent).skipped) near.add(part)
    },
  }
}

/** In place of a browser that doesn't, such as Safari before 18: there all parts at once would take seconds. */
function tellNear(elements: Readonly<Ref<HTMLElement[] | null>>) {
  let observer: IntersectionObserver | undefined
  function observe() {
    const [some] = elements.value ?? []
    if (!some) return
    observer ??= new IntersectionObserver(tell, { root: scrollerOf(some), rootMargin: '100% 0px' })
    // Those that it knows already it doesn't tell of again.
    for (const element of elements.value ?? []) observer.observe(element)
  }
  function tell(changes: IntersectionObserverEntry[]) {
    for (const { isIntersecting, target } of changes)
      target.dispatchEvent(Object.assign(new Event(EVENT), { skipped: !isIntersecting }))
  }
  onMounted(observe)
  onUpdated(observe)
  onScopeDispose(() => observer?.disconnect())
}
