import { type Component, defineAsyncComponent } from 'vue'
import { usePage } from '../common/page'
import { nextPicture } from '../platform/browser/in_turn'

/** The pause before the code is asked for again grows by so many ms each time, up to the longest. */
const PAUSE = 2000
const LONGEST = 30_000

/**
 * A part of a screen that comes once the rest has been painted: `const Robot = later(() => import('./Robot.vue'))`.
 * Code that didn't come is asked for again until it is there; `missed` hears of the first time.
 */
export const later = <C extends Component>(load: () => Promise<{ default: C }>, missed?: () => unknown) => {
  const { after } = usePage()
  return defineAsyncComponent({
    async loader() {
      await nextPicture()
      return (await load()).default
    },
    onError(_error, retry, _fail, attempts) {
      if (attempts === 1) missed?.()
      after(Math.min(attempts * PAUSE, LONGEST), retry)
    },
  })
}
