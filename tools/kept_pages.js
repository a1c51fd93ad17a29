/** Runs beside the app while it is being written: see `keeps_pages.js`. */
import { pages } from '/src/pages.ts'
import { phone } from '/src/platform/current.ts'

const KEPT = 'pages-before-reload'

addEventListener('new-screens', ({ detail: table }) => {
  // Assigning keeps the one `pages` object that other modules import; a path gone from the new
  // table stays in it.
  Object.assign(pages, table)
  for (const view of phone.pages.all()) if (Object.hasOwn(table, view.path)) phone.pages.reload(view)
})

import.meta.hot?.on('vite:beforeFullReload', () => {
  const open = phone.pages.all().filter(({ isLasting, isShown }) => !isLasting && isShown)
  sessionStorage.setItem(KEPT, JSON.stringify(open.map(({ path, id, extras }) => ({ path, id, extras }))))
})

const kept = JSON.parse(sessionStorage.getItem(KEPT) ?? '[]')
// Forgotten before anything opens, so a page that fails below isn't tried again at the next load.
sessionStorage.removeItem(KEPT)
while (kept.length && !window.pageHost) await new Promise((go) => setTimeout(go, 50))
for (const { path, id, extras } of kept) {
  // Opened one after another, in the order they were saved; an id that is already open is skipped.
  if (!window.pageHost.pages().some((page) => page.id === id)) await window.pageHost.open(path, id, extras)
}
