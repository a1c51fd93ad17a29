/** The slides of a feed that are drawn: the shown one and those beside it. */
import { computed, ref, watch } from 'vue'
import { usePage } from '../../common/page'
import type { Feed } from './feed'

/** How many there are on each side: two quick swipes need the second. */
const BESIDE = 2
/** In ms: the next one is drawn when the last one has come to rest. */
const AT_REST = 400

export function useNear(feed: () => Feed) {
  const { after } = usePage()
  const middle = ref(feed().place)
  let callOff = () => {}

  watch([feed, () => feed().place], ([now, place], [before]) => {
    callOff()
    const follow = () => {
      middle.value = place
    }
    if (now !== before || Math.abs(place - middle.value) >= BESIDE) follow()
    else callOff = after(AT_REST, follow)
  })

  return computed(() => {
    const first = Math.max(0, middle.value - BESIDE)
    return feed()
      .videos.slice(first, middle.value + BESIDE + 1)
      .map((video, i) => ({
        video,
        place: first + i,
        // A slide that has gone shows the next one that comes: to draw a new one would hold up the finger.
        key: (first + i) % (2 * BESIDE + 1),
      }))
  })
}
