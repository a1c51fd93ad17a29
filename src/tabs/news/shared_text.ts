/** What the news and notices of the platform have in common. */
import { settings } from '../../common/shared/settings'

/** Uploaded files lie on the picture server. Addresses that are whole already stay. */
export const withUploads = (html?: string | null) =>
  `${html ?? ''}`.replace(/(?<![\w-])\/upload/g, `${settings.img_urls}/upload`)

/** The first words of an article, for a chat; nothing when it has pictures alone. */
export function firstWords(html: string) {
  const text = html.replace(/<[^<>]*>|&nbsp;/gi, '')
  return text && `${text.slice(0, 50).replace(/[\ud800-\udbff]$/, '')}...` // no half emoji
}

/** The same for the platform's own articles: those of pictures alone are shared as they are. */
export const summary = (html: string) => firstWords(html) || html

/** The address of the first picture, as it is written there. */
export const firstPicture = (html: string) =>
  new DOMParser().parseFromString(html, 'text/html').querySelector('img')?.getAttribute('src') ?? ''
