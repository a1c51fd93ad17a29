/** Serves the pages that the server draws itself, from an origin of their own. */

import { readFileSync } from 'node:fs'
import { createServer } from 'node:http'
import { nameOf } from './addresses'
import { drawPage } from './server_page'
import { serverPages } from './server_pages'

/** @param appPort where the app runs, under the same host name */
export function pageServer(appPort: number) {
  const settings = JSON.parse(readFileSync('dist/settings.json', 'utf8'))
  return createServer((request, response) => {
    const url = new URL(request.url ?? '/', `http://${request.headers.host}`)
    const name = nameOf(url, settings)
    const page = name && Object.hasOwn(serverPages, name) ? serverPages[name] : undefined
    if (!page) console.log(`沙盒没有这个页面：${name ?? url.pathname}`)
    response.writeHead(page ? 200 : 404, { 'content-type': 'text/html; charset=utf-8' })
    response.end(drawPage(page ?? { title: '页面不存在', content: `<section><p>沙盒没有这个页面。</p></section>` }, `http://${url.hostname}:${appPort}`))
  })
}
