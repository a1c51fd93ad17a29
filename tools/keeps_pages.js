/**
 * While the app is being written, its open pages outlive a change. Components change in place by themselves. For the
 * rest, each page table takes its own new version, and the open pages of that folder start over; when the whole app has
 * to load anew, the pages that were open are opened again.
 *
 * @type {import('vite').Plugin}
 */
export const keepsPages = {
  name: 'keeps-pages',
  transform(code, id) {
    if (!/\/src\/\w+\/(.+\/)?pages\.ts$/.test(id)) return
    return `${code}
import.meta.hot?.accept((next) => next && dispatchEvent(new CustomEvent('new-screens', { detail: next.pages })))`
  },
  transformIndexHtml: () => [
    { tag: 'script', attrs: { type: 'module', src: '/tools/kept_pages.js' }, injectTo: 'body' },
  ],
}
