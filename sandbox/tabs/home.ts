/** What the home tab offers: banners, notices, news, and whether the malls are open. */
import type { Calls } from '../server/calls'
import { send } from '../server/sending'
import type { Subsystem } from '../server/subsystem'
import { published } from '../world/articles'

/**
 * Keyed by relative path, such as './banners/1.webp', with a data URL as the value.
 */
const pictures = import.meta.glob<string>('./banners/*.webp', { query: '?inline', import: 'default', eager: true })

/**
 * Notices and news are cut to the first five, and of a news item's time only the date is sent. The
 * two calls at the end answer with nothing.
 */
export const calls: Calls = {
  'sappUrl/home/NewsInfo/Index': ({ origin }) => ({
    img_data: [
      { id: 1, img_url: 'banners/1.webp', is_server: 1, news_url: `${origin}/mcshop/app/Index/index` },
      { id: 2, img_url: 'banners/2.webp', is_server: 1, news_url: 'notice/list' },
      { id: 0, img_url: 'banners/3.webp', is_server: 0, news_url: '' },
    ],
    notice_data: published('notice')
      .slice(0, 5)
      .map(({ id, title }) => ({ id, news_title: title })),
    news_data: published('news')
      .slice(0, 5)
      .map(({ id, title, image, update_time }) => ({
        id,
        img_url: image,
        news_title: title,
        time: update_time.slice(0, 10),
      })),
  }),
  'mcshop_url/home/Index/is_open': () => {},
  'sappUrl2/mczjapp/HpnProjectBuyIn/index': () => {},
}

/**
 * The img_url values of the banners, such as 'banners/1.webp', lead here: `name` is what follows
 * the last slash, and the folder is put in front again for the lookup.
 */
export const routes: Subsystem['routes'] = {
  'img_url/banners/': (request, response, name) => send(request, response, name, fileIn(pictures[`./banners/${name}`])),
}

/**
 * Defined after the route that uses it, which works because the route runs on a request, when the
 * module has long been loaded. An unknown picture gives undefined.
 */
const fileIn = (address?: string) => (address ? Buffer.from(address.split(',')[1], 'base64') : undefined)
