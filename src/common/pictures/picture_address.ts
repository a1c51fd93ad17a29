/** Where pictures lie whose path the server sends. */
import { settings } from '../shared/settings'

const isWhole = (path: string) => path.startsWith('http')

/** The address of a stored picture; nothing when there is none. What members send each other may be anything. */
export function pictureUrl(path?: string | null) {
  if (!path || typeof path !== 'string') return ''
  return isWhole(path) ? path : settings.img_url + path
}

const underSecond = (path: string) => `${settings.img_urls}${path.startsWith('/') ? '' : '/'}${path}`

/** What isn't a text leads to no picture. */
const ofText = (rule: (source: string) => string) => (source: string) =>
  typeof source === 'string' ? rule(source) : ''

/** How articles complete the addresses of their pictures: each kind of article has its rule. Whole addresses stay. */
export const rootedPicture = {
  /** Only uploaded pictures lie on the file server. */
  uploads: ofText((source) => (source.startsWith('/upload') ? underSecond(source) : source)),
  /** Every path belongs under the second base address. */
  all: ofText((source) => (!source || isWhole(source) ? source : underSecond(source))),
  /** Paths from the root belong under the second base address, others under the first. */
  byRoot: ofText((source) => (source.startsWith('/') ? underSecond(source) : pictureUrl(source))),
}
