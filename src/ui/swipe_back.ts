import { usePage } from '../common/page'
import { phone } from '../platform/current'
import { hearSwipes } from './swipe'

/** A finger that swipes to the right over the page does what the back key does. */
export function useSwipeBack() {
  const { ended, view } = usePage()
  hearSwipes(view.element, (way) => way > 0 && phone.pages.back(), ended)
}
