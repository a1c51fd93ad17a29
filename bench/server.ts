/** Serves the built app and answers its calls, always the same. */
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { text } from 'node:stream/consumers'
import { WebSocketServer } from 'ws'
import { builtFiles } from '../sandbox/server/built_files'

export const LIST_CALL = '/home/NewsInfo/NoticeIndex'
const DETAILS_CALL = '/home/NewsInfo/NoticeShow'
/** How many rows a page of the list has here. */
const ROWS = 30
export const LAST_ROW = `第 ${ROWS} 条公告`
export const DETAILS = '感谢您一直以来的支持。'

const notices = Array.from({ length: ROWS }, (_, i) => ({
  id: i + 1,
  news_title: `第 ${i + 1} 条公告`,
  update_time: '2026-12-31 09:00',
}))
const notice = {
  ...notices[0],
  company_name: '服务中心',
  news_content: `<p>尊敬的会员：</p><p>${'系统将于今晚维护，请您留意。'.repeat(12)}</p><p>${DETAILS}</p>`,
}

export async function serve(folder: string) {
  const files = builtFiles(folder)
  /** The next call finds the session ended. */
  let endsSession = false
  const answer = (path: string) => {
    if (endsSession) return { err_code: 100, msg: '请重新登录' }
    if (path.endsWith(LIST_CALL)) return { err_code: 0, msg: '', data: notices }
    if (path.endsWith(DETAILS_CALL)) return { err_code: 0, msg: '', data: notice }
    return { err_code: 1, msg: '', data: [] }
  }
  const server = createServer(async (request, response) => {
    if (request.method !== 'POST') return files(request, response)
    await text(request)
    // From a real server it comes after the page has drawn that it waits.
    if (endsSession) await new Promise((go) => setTimeout(go, 50))
    response.setHeader('content-type', 'application/json').end(JSON.stringify(answer(`${request.url}`)))
  })
  const chat = new WebSocketServer({ server })
  /** The chat server puts two signs before a message and one after it. */
  const frameOf = (message: object) =>
    `xx${Buffer.from(JSON.stringify({ err_code: 0, msg: '', ...message })).toString('base64')}x`
  chat.on('connection', (line) =>
    line.on('message', (text) => {
      const { act, fids } = JSON.parse(Buffer.from(`${text}`, 'base64').toString())
      line.send(frameOf({ act, fids, data: {}, sdata: [], scount: 0, fcount: 0, gcount: 0, fdata: [], gdata: [] }))
    }),
  )
  await new Promise<void>((done) => server.listen(0, '127.0.0.1', done))
  return {
    address: `http://127.0.0.1:${(server.address() as AddressInfo).port}/`,
    endSessions: (ends: boolean) => {
      endsSession = ends
    },
    /** Sends messages over the chat socket, all at once. */
    say(messages: object[]) {
      const frames = messages.map(frameOf)
      for (const line of chat.clients) for (const frame of frames) line.send(frame)
    },
    stop: () => server.close(),
  }
}
