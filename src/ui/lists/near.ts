import { shallowReactive } from 'vue'

/**
 * The parts of a long list that are drawn: the first ones, and those that came near. Give `draw` the event
 * `contentvisibilityautostatechange` of each part. Browsers without it, such as Safari before 18, draw all parts at
 * once.
 */
export function useNear<Part>(...first: Part[]) {
  const near = shallowReactive(new Set(first))
  const isTold = 'ContentVisibilityAutoStateChangeEvent' in globalThis
  return {
    isNear: (part: Part) => !isTold || near.has(part),
    draw(change: Event, part: Part) {
      if (!(change as ContentVisibilityAutoStateChangeEvent).skipped) near.add(part)
    },
  }
}
