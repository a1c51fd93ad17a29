/** Serves the pages that the server draws itself, from an origin of their own. */
import type { ServerResponse } from 'node:http'
import { nameOf } from './addresses'
import { drawPage, type ServerPages } from './page_template'

const MISSING = { title: '页面不存在', content: '<section><p>沙盒没有这个页面。</p></section>' }

export function servePage(
  url: URL,
  response: ServerResponse,
  settings: Record<string, string>,
  pages: ServerPages,
  appOrigin: string,
) {
  const name = nameOf(url, settings)
  const page = name && Object.hasOwn(pages, name) ? pages[name] : undefined
  if (!page) console.log(`沙盒没有这个页面：${name ?? url.pathname}`)
  response
    .writeHead(page ? 200 : 404, { 'content-type': 'text/html; charset=utf-8' })
    .end(drawPage(page ?? MISSING, appOrigin))
}
