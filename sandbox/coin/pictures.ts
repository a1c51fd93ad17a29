/** Pictures of the coins and of what they become, below `img_url`/coin. */
import { draw, photo, svg, words } from '../pictures/drawings'
import { send } from '../server/sending'
import type { Subsystem } from '../server/subsystem'

/**
 * Draws SVG pictures and serves them under two paths. For img_url/coin/ the name asked for is
 * taken apart by picture, which puts a coin drawing into a larger one, makes a sign or a photo, or
 * gives the bare coin. For img_url/rob/ a fixed name leads to a glow made here or to a drawing out
 * of the app's own source. Both sets of drawing files are read in eagerly as text, so a request
 * only looks up strings.
 */
const files = import.meta.glob<string>('./pictures/*.svg', { query: '?raw', import: 'default', eager: true })
/**
 * Undefined for a kind that has no drawing file; picture passes that on to send as it is.
 */
const coin = (kind: string) => files[`./pictures/${kind}.svg`]

/** A coin that came in or went out. */
const moved = (kind: string, isIncome: boolean) =>
  svg(
    48,
    48,
    `${coin(kind)}<circle cx="38" cy="38" r="9" fill="#fff"/><circle cx="38" cy="38" r="7.5" fill="${isIncome ? '#c43737' : '#0f766e'}"/>
    <path d="M34 38h8${isIncome ? 'M38 34v8' : ''}" stroke="#fff" stroke-width="2" stroke-linecap="round"/>`,
  )

const PHOTOS: Record<string, string> = { warrant_1: '数字权证一', warrant_2: '数字权证二' }
/** What coins become, as buttons: a coin, and the word. */
const SIGNS: Record<string, [text: string, colour: string]> = {
  stock: ['优先股', '#0f766e'],
  ticket: ['电子入场券', '#2f5479'],
}
const sign = ([text, colour]: [string, string]) =>
  svg(
    320,
    200,
    `<rect width="320" height="200" fill="${colour}"/><g transform="translate(190 90) scale(3.4)" opacity=".35">${coin('gold')}</g>${words(text, 160, 100, 40)}`,
  )

/**
 * The income and expenditure names are tried first: gold_income gives kind gold and way income, so
 * the gold coin with a red dot and a plus. A name that doesn't match makes exec return null, and
 * the empty array then leaves kind undefined.
 */
function picture(name: string) {
  const [, kind, way] = /^(gold|silver)_(income|expenditure)$/.exec(name) ?? []
  if (kind) return moved(kind, way === 'income')
  // The own-key test keeps names that every object inherits, such as constructor, from counting as
  // a sign.
  if (Object.hasOwn(SIGNS, name)) return sign(SIGNS[name])
  return Object.hasOwn(PHOTOS, name) ? draw(photo(PHOTOS[name])) : coin(name)
}

/**
 * The keys are the relative paths just as written in this pattern. The route below builds the same
 * path to look a drawing up, so the two must change together.
 */
const drawings = import.meta.glob<string>('../../src/coin/grab/pictures/*.svg', {
  query: '?raw',
  import: 'default',
  eager: true,
})

/** The coin grab's pictures on the web host, under the names that it has for them. */
const GRAB: Record<string, string> = {
  'mcb_bag.png': 'mound',
  'people.png': 'people',
  'moni.png': 'pouch',
  'run.gif': 'runner',
  'yes.png': 'won',
  'no.png': 'nothing',
}
/**
 * The gradient is always called g, so a shape has to fill itself with url(#g) to show the colours.
 */
const glow = (colours: string, shape: string) =>
  svg(64, 64, `<defs><radialGradient id="g">${colours}</radialGradient></defs>${shape}`)
const PLAIN: Record<string, string> = {
  'mcb_bj.jpg': glow(
    '<stop stop-color="#ec9a3c"/><stop offset="1" stop-color="#b5342a"/>',
    '<path d="M0 0h64v64H0z" fill="url(#g)"/>',
  ),
  'bag.png': glow(
    '<stop stop-color="#fff"/><stop offset="1" stop-color="#fff0cf"/>',
    '<path d="M0 0h64v64H0z" fill="url(#g)"/>',
  ),
  'guang.png': glow(
    '<stop offset=".15" stop-color="#fff0cf"/><stop offset=".7" stop-color="#fff0cf" stop-opacity="0"/>',
    '<circle cx="32" cy="32" r="32" fill="url(#g)"/>',
  ),
  'live.png': glow(
    '<stop stop-color="#3b4650"/><stop offset="1" stop-color="#1b2733"/>',
    '<circle cx="32" cy="32" r="30" fill="url(#g)" stroke="#fff0cf" stroke-width="2"/><path d="M26 20l20 12-20 12z" fill="#fff0cf"/>',
  ),
}

/**
 * PLAIN goes before GRAB: bag.png is a glow, while mcb_bag.png leads to mound.svg. The names end
 * in png, jpg or gif but the content is SVG, hence the fixed name drawn.svg.
 */
export const routes: Subsystem['routes'] = {
  'img_url/rob/': (request, response, below) =>
    send(request, response, 'drawn.svg', PLAIN[below] ?? drawings[`../../src/coin/grab/pictures/${GRAB[below]}.svg`]),
  'img_url/coin/': (request, response, below) => send(request, response, below, picture(below.replace('.svg', ''))),
}
