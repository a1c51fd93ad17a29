import { settings } from '../../common/shared/settings'
import coins from './pictures/coins.svg'
import mound from './pictures/mound.svg'
import nothing from './pictures/nothing.svg'
import people from './pictures/people.svg'
import pouch from './pictures/pouch.svg'
import runner from './pictures/runner.svg'
import won from './pictures/won.svg'

export interface GrabPictures {
  /** Behind everything, over the page's own colours. */
  ground?: string
  /** What the bag stands on, who cheers, and coins before them. */
  mound: string
  people: string
  coins?: string
  /** What the member taps. */
  bag: string
  /** Default: a glow. */
  light?: string
  live?: string
  running: string
  /** Behind a result; one that won, and one that didn't. */
  box?: string
  won: string
  nothing: string
}

export const ownPictures: GrabPictures = { mound, people, coins, bag: pouch, running: runner, won, nothing }

/** For `@error`: where the web host's picture doesn't come, the app's own stands. */
export const takeOwn =
  (name: 'bag' | 'mound' | 'people') =>
  ({ target }: Event) => {
    const picture = target as HTMLImageElement
    if (picture.getAttribute('src') !== ownPictures[name]) picture.src = ownPictures[name]
  }

export function hostedPictures(): GrabPictures {
  const at = (name: string) => settings.rob_img_url + name
  return {
    ground: at('mcb_bj.jpg'),
    mound: at('mcb_bag.png'),
    people: at('people.png'),
    bag: at('moni.png'),
    light: at('guang.png'),
    live: at('live.png'),
    running: at('run.gif'),
    box: at('bag.png'),
    won: at('yes.png'),
    nothing: at('no.png'),
  }
}
