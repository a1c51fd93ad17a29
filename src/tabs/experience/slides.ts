/** What the first tab shows on top. */
import { settings } from '../../common/shared/settings'
import type { Entry, Need } from '../../ui/menus/block'
import dandelions from '../pictures/dandelions.webp'
import peaks from '../pictures/peaks.webp'
import sunrise from '../pictures/sunrise.webp'

interface Slide {
  title: string
  note?: string
  picture: string
  /** Where a tap leads. Without it, what it announces is still to come. */
  entry?: Entry
}

export const slides = (online: Need, signedIn: Need): Slide[] => [
  {
    title: '加入理事会',
    note: '和同行一起做决定',
    picture: sunrise,
    entry: {
      text: '加入理事会',
      to: `${settings.sappUrl3}/tavoapp/PageAddCouncil/index`,
      needs: [signedIn, online],
      wait: true,
    },
  },
  {
    title: '明星发起人',
    note: '看看他们的故事',
    picture: peaks,
    entry: { text: '明星发起人', to: 'html/common/lcs_star/fqr_star', needs: [online], wait: true },
  },
  { title: '敬请期待', picture: dandelions },
]
