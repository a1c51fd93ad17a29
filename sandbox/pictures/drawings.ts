/**
 * Pictures for the sample data, drawn when they are asked for. Each function gives a path as the server's records hold
 * it; the app puts `img_url` before it. The path says all that the picture shows, so nothing has to be kept.
 */
import { oneOf } from '../basics/draws'
import { photograph } from './photos'
import { portrait } from './portraits'

const path = (kind: string) => (text: string | number) => `upload/${kind}/${text}.svg`

/** Portraits, by the member's id. */
export const woman = path('woman')
export const man = path('man')
/** A letter picture of a group. */
export const avatar = path('avatar')
/** The sign of a bank, a company or a mall. */
export const logo = path('logo')
/** What a bank prints on its cards. */
export const cardGround = path('card')
/** A photograph for news and goods: the same name, or id, always shows the same. */
export const photo = path('photo')

/** A document as a member photographs it, with its title and a seal. */
export const paper = path('paper')

/** The name of a film that nobody has taken a picture from. */
export const titled = (name: string) => path('titled')(name.replace(/[^\p{L}\p{N}，。！：]/gu, ' '))

/** A sum to solve. */
export const captcha = path('captcha')

/** The picture behind such a path, or nothing. */
export function draw(path: string) {
  const [, kind, text] = /^upload\/(\w+)\/(.+)\.svg$/.exec(path) ?? []
  return kind && Object.hasOwn(KINDS, kind) ? KINDS[kind](text) : undefined
}

const KINDS: Record<string, (text: string) => string> = {
  captcha: (text) =>
    svg(
      112,
      44,
      `<rect width="112" height="44" fill="${colour(text, 36)}"/><path d="M0 30q28-24 56-6t56-10" fill="none" stroke="#fff" opacity=".5"/>${words(`${text} = ?`, 56, 24, 22, 96)}`,
    ),
  avatar: (text) =>
    svg(120, 120, `<rect width="120" height="120" fill="${colour(text)}"/>${words(text.slice(0, 2), 60, 62, 52)}`),
  logo: (text) =>
    svg(
      120,
      120,
      `<circle cx="60" cy="60" r="58" fill="${colour(text)}"/><circle cx="60" cy="60" r="46" fill="none" stroke="#fff" stroke-width="4"/>${words(text.slice(0, 1), 60, 63, 48)}`,
    ),
  card: (text) =>
    svg(
      680,
      280,
      `<rect width="680" height="280" fill="${colour(text, 32)}"/><circle cx="600" cy="40" r="190" fill="${colour(text, 38)}"/><circle cx="660" cy="250" r="130" fill="${colour(text, 28)}"/>`,
    ),
  titled(name) {
    const lines = [...name].reduce((all: string[], sign, i) => {
      if (i % 7) all[all.length - 1] += sign
      else all.push(sign)
      return all
    }, [])
    const written = lines.map((line, i) => words(line, 270, 400 + (i - (lines.length - 1) / 2) * 76, 56))
    return svg(540, 800, `<rect width="540" height="800" fill="${colour(name, 30)}"/>${written.join('')}`)
  },
  paper(title) {
    const lines = Array.from({ length: 9 }, (_, n) => `<path d="M34 ${82 + n * 16}h${n % 4 === 3 ? 70 : 132}"/>`)
    return svg(
      200,
      260,
      `<path fill="#8b7a68" d="M0 0h200v260H0z"/><g transform="rotate(-1.5 100 130)"><path fill="#fdfcf8" d="M14 12h172v236H14z"/><text x="100" y="54" font-size="17" font-weight="700" text-anchor="middle" fill="#2b3b46" font-family="sans-serif">${escapeHtml(title)}</text><g stroke="#b9c0c6" stroke-width="4">${lines.join('')}</g><g fill="none" stroke="#c43737" stroke-width="3" opacity=".8"><circle cx="142" cy="208" r="26"/><path fill="#c43737" stroke="none" d="m142 192 4 11h12l-10 7 4 12-10-7-10 7 4-12-10-7h12z"/></g></g>`,
    )
  },
  woman: (seed) => portrait('woman', seed),
  man: (seed) => portrait('man', seed),
  photo: (name) => svg(640, 400, photograph(name, 640, 400)),
}

export const svg = (width: number, height: number, content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}">${content}</svg>`

/** White text around a point, in every font as wide as `width`. */
export const words = (text: string, x: number, y: number, size: number, width?: number) =>
  `<text x="${x}" y="${y}" font-size="${size}"${width ? ` textLength="${width}" lengthAdjust="spacingAndGlyphs"` : ''} fill="#fff" text-anchor="middle" dominant-baseline="middle" font-family="sans-serif">${escapeHtml(text)}</text>`

/** Hue and saturation of the app's own tones. */
const TONES = ['175 60%', '210 44%', '36 70%', '262 33%', '4 48%']

/** The same text has always the same colour. */
const colour = (text: string, light = 42) => `hsl(${oneOf(TONES, text, 'tone')} ${light}%)`

export const escapeHtml = (text: string) => text.replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`)
