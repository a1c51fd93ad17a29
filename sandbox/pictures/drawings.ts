/**
 * Pictures for the sample data, drawn when they are asked for. Each function gives a path as the server's records hold
 * it; the app puts `img_url` before it. The path says all that the picture shows, so nothing has to be kept.
 */

const path = (kind: string) => (text: string) => `upload/${kind}/${text}.svg`

/** A round letter picture of a person or a group. */
export const avatar = path('avatar')
/** The sign of a bank, a company or a mall. */
export const logo = path('logo')
/** What a bank prints on its cards. */
export const cardGround = path('card')
/** A landscape with a caption, for news, goods and videos. */
export const photo = path('photo')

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
      `<rect width="112" height="44" fill="${colour(text, 36)}"/><path d="M0 30q28-24 56-6t56-10" fill="none" stroke="#fff" opacity=".5"/>${words(`${text} = ?`, 56, 24, 22)}`,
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
  photo: (text) =>
    svg(
      640,
      360,
      `<rect width="640" height="360" fill="${colour(text, 80)}"/><circle cx="500" cy="90" r="42" fill="#fff" opacity=".8"/>
      <path d="M0 270 170 130l120 110 110-90 240 150v60H0z" fill="${colour(text, 55)}"/><path d="M0 320q160-60 320-20t320-20v80H0z" fill="${colour(text, 38)}"/>${words(text, 320, 328, 30)}`,
    ),
}

export const svg = (width: number, height: number, content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}">${content}</svg>`

/** White text around a point. */
export const words = (text: string, x: number, y: number, size: number) =>
  `<text x="${x}" y="${y}" font-size="${size}" fill="#fff" text-anchor="middle" dominant-baseline="middle" font-family="sans-serif">${escapeHtml(text)}</text>`

/** The same text has always the same colour. */
function colour(text: string, light = 48) {
  const sum = [...text].reduce((all, sign) => all * 31 + (sign.codePointAt(0) ?? 0), 7)
  return `hsl(${sum % 360} 45% ${light}%)`
}

export const escapeHtml = (text: string) => text.replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`)
