import { usePage } from '../common/page'
import { phone } from '../platform/current'
import { hearSwipes } from './swipe'

/** A finger that swipes to the right over the page does what the back key does, unless that would lose something. */
export function useSwipeBack(wouldLose = () => false) {
  const { ended, view } = usePage()
  hearSwipes(view.element, (way) => way > 0 && !wouldLose() && phone.pages.back(), ended)
}
