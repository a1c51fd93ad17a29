import './announce.css'
import { make } from '../make'

/** How often the title is looked for, and after which pause: some come with the server's reply. */
const TRIES = 8
const PAUSE = 400

/** Tells those who don't see the screen which page they are on. */
export function announcer(pages: HTMLElement) {
  const told = make('div', { class: 'phone-title', 'aria-live': 'polite' })
  pages.prepend(told)
  let timer: ReturnType<typeof setTimeout> | undefined
  let last: HTMLElement | undefined

  return (page: HTMLElement | undefined) => {
    if (page === last) return
    last = page
    clearTimeout(timer)
    told.textContent = '' // or a title that is the same as before wouldn't be told
    let tries = TRIES
    const look = () => {
      const title = page?.querySelector('h1')?.textContent?.trim() || page?.querySelector('iframe')?.title
      if (title) told.textContent = title
      else if (--tries) timer = setTimeout(look, PAUSE)
    }
    timer = setTimeout(look, PAUSE)
  }
}
