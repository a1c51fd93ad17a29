/** Photographs for news, videos and goods: few pictures, each cropped and tinted in many ways. */
import { drawn, oneOf } from '../basics/draws'

/** As addresses that hold the whole picture, because a drawing may load nothing. */
const files = import.meta.glob<string>('./photos/*.webp', { query: '?inline', import: 'default', eager: true })
const photos = Object.values(files)
const SIZE = { width: 720, height: 480 }
const TINTS = ['#0f766e', '#2f5479', '#c4841d', '#5a4284', '#8c332c', '#ffffff']

/** The photograph that a name begins with ("dogs-301"), else any. Neighbours in a list never show the same one. */
const photoOf = (name: string) =>
  files[`./photos/${name.split('-')[0]}.webp`] ??
  (Number.isInteger(+name) ? photos[+name % photos.length] : oneOf(photos, name, 'photo'))

/** A part of a photograph that fills so many pixels. The same name always shows the same. */
export function photograph(name: string, width: number, height: number) {
  const scale = Math.max(width / SIZE.width, height / SIZE.height) * (1 + drawn(name, 'zoom') * 0.5)
  const [wide, high] = [SIZE.width * scale, SIZE.height * scale]
  const x = (width - wide) * drawn(name, 'x')
  const y = (height - high) * drawn(name, 'y')
  const turn = drawn(name, 'side') < 0.5 ? '' : ` transform="matrix(-1 0 0 1 ${width} 0)"`
  return `<g${turn}><image href="${photoOf(name)}" x="${x}" y="${y}" width="${wide}" height="${high}"/></g>
    <rect width="${width}" height="${height}" fill="${oneOf(TINTS, name, 'tint')}" opacity="${drawn(name, 'depth') * 0.12}"/>`
}
