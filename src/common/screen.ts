import { type Component, createApp } from 'vue'
import { type Life, ServiceFailure } from '../platform/host'
import { lateWords, MISSED } from '../platform/late_code/late_code'
import { createPage, type Page, pageKey } from './page'
import { UNREADABLE } from './server/reply'

/** Which screen draws which page path, each loaded when it is opened. */
export type PageTable = Record<string, () => Component | Promise<Component | { default: Component }>>

let drawn = 0

/** For an app's `errorHandler`: the log gets the error, the member a word. */
export const errorTeller =
  ({ toast, view }: Page) =>
  (error: unknown) => {
    console.error(`An error on ${view.id}:`, error)
    toast(lateWords(error) ?? UNREADABLE)
  }

/** Draws the screen of a page into its box; it goes with the page. */
export async function drawScreen(load: PageTable[string], life: Life, box: HTMLElement) {
  const loaded = await loading(load)
  if (life.ended.aborted) return
  const app = createApp('default' in loaded ? (loaded.default as Component) : loaded)
  app.config.idPrefix = `p${++drawn}`
  const page = createPage(life)
  let failure: unknown
  let isMounting = true
  const tell = errorTeller(page)
  app.config.errorHandler = (error) => {
    if (!isMounting) return tell(error)
    console.error(`An error on ${life.view.id}:`, error)
    failure ??= error
  }
  app.provide(pageKey, page)
  app.mount(box)
  isMounting = false
  // A page may close itself while it is set up.
  if (life.ended.aborted) app.unmount()
  else life.ended.addEventListener('abort', () => app.unmount())
  if (failure) throw failure
}

/** The code of a screen comes over the network, too. */
async function loading(load: PageTable[string]) {
  try {
    return await load()
  } catch (error) {
    console.warn('A screen did not load.', error)
    throw new ServiceFailure(MISSED)
  }
}
