/** Serves the pages that the server draws itself, from an origin of their own. */
import type { IncomingMessage, ServerResponse } from 'node:http'
import { nameOf } from './addresses'
import { answer } from './answer'
import type { Call } from './calls'
import { FOREIGN, forbid, isForeign, isLook } from './listening'
import { drawPage, type ServerPage, text } from './page_template'
import { readRequest } from './reading'
import type { Subsystem } from './subsystem'

const MISSING: ServerPage = { title: '页面不存在', content: text('沙盒没有这个页面') }

export async function servePage(
  url: URL,
  request: IncomingMessage,
  response: ServerResponse,
  settings: Record<string, string>,
  { calls, pages }: Subsystem,
  appOrigin: string,
) {
  // What a page's own script asks for, as `ask(...)`.
  const isCall = url.pathname.startsWith('/ask/')
  if ((isCall || !isLook(request)) && isForeign(request)) return forbid(response, FOREIGN)
  if (isCall) {
    const reply = await answer(calls, url.pathname.slice('/ask/'.length), readRequest(request, url))
    return response.setHeader('content-type', 'application/json; charset=utf-8').end(JSON.stringify(reply))
  }

  const name = nameOf(url, settings)
  const page = name && Object.hasOwn(pages, name) ? pages[name] : undefined
  if (!page) console.log(`沙盒没有这个页面：${name ?? url.pathname}`)
  response.writeHead(page ? 200 : 404, { 'content-type': 'text/html; charset=utf-8' })
  if (request.method !== 'POST' || typeof page?.content !== 'function') {
    return response.end(drawPage(page ?? MISSING, appOrigin))
  }

  // The page has heard who looks at it, and asks for what it shows them.
  const { content } = page
  const draw = async ({ member, fields }: Call) => ({ msg: await content(member, JSON.parse(fields.extras)) })
  const { err_code, msg } = await answer({ [name as string]: draw }, name as string, readRequest(request, url))
  response.end(err_code ? text(msg) : msg)
}
