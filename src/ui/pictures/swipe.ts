/** What turns the slides of a `Carousel`, as a file of its own. */
import { Swipe, SwipeItem } from 'vant'

export { Swipe, SwipeItem }
