/** The HTML around a page that the server draws itself, and its way to talk with the app, which shows it in a frame. */
import { escapeHtml } from '../pictures/drawings'
import type { Member } from '../world/members'

export interface ServerPage {
  /** Over it, with a way back. Empty for a page that stands below a title bar of the app. */
  title: string
  /**
   * HTML, the same for everybody or drawn for the member who looks. `extras` are what the page's opener handed over.
   */
  // biome-ignore lint/suspicious/noExplicitAny: each page knows its own extras
  content: string | ((member: Member, extras: any) => string | Promise<string>)
  /**
   * Runs in the page. `fire(to, event, payload)` fires a page event, `open(path, extras)` opens a page of the app,
   * `close()` closes this one, `await ask('sappUrl/tavoapp/MyFunds/index', fields)` makes a call as the member, and
   * `onExtras((extras, session) => ...)` hears what the opener handed over and `{ public_tk, uuid }`.
   */
  script?: string
}

/** By the setting that names the base address, and the path, like calls. */
export type ServerPages = Record<string, ServerPage>

/** A box with a heading and lines of text. */
export const text = (title: string, ...lines: string[]) =>
  `<section><h2>${escapeHtml(title)}</h2>${lines.map((line) => `<p>${escapeHtml(line)}</p>`).join('')}</section>`

/** A box with a heading, and names with their values. */
export const facts = (title: string, values: Record<string, string>) =>
  `<section><h2>${escapeHtml(title)}</h2><dl>${Object.entries(values)
    .map(([name, value]) => `<dt>${escapeHtml(name)}</dt><dd>${escapeHtml(value)}</dd>`)
    .join('')}</dl></section>`

export const page = (title: string, ...sections: string[]): ServerPage => ({ title, content: sections.join('') })

/** A button that leads to a page of the app, given by its path below "html/common/". The member's own tab opens it. */
export const way = (text: string, path: string) => `<button data-way="${path}">${escapeHtml(text)}</button>`

/** Any page in the look of the server's own. `body` is HTML. */
export const htmlPage = (title: string, body: string) => `<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1, viewport-fit=cover">
<title>${escapeHtml(title)}</title>
<style>${STYLE}</style>
${body}
</html>
`

export const drawPage = ({ title, content, script = '' }: ServerPage, appOrigin: string) =>
  htmlPage(
    title,
    `<header><button id="back" aria-label="返回"></button><h1>${escapeHtml(title)}</h1></header>
<main>${typeof content === 'string' ? content : '<section><p>正在加载...</p></section>'}</main>
<script type="module">
  const app = ${JSON.stringify(appOrigin)}
  const tell = (message) => parent.postMessage(message, app)
  const fire = (to, event, payload) => tell({ type: 'fire', to, event, payload })
  const open = (path, extras) => tell({ type: 'open', path, extras })
  const close = () => tell({ type: 'close' })
  const listeners = []
  const onExtras = (act) => listeners.push(act)
  let session = {}
  const post = (address, fields) =>
    fetch(address, { method: 'POST', body: new URLSearchParams({ ...fields, ...session }) })
  const ask = async (name, fields) => (await post('/ask/' + name, fields)).json()

  document.getElementById('back').onclick = close
  document.querySelector('main').addEventListener('click', ({ target }) => {
    const url = target.dataset.way
    if (url) fire('html-common-my', 'my_assets', { url, _id: 'html-common-' + url.replaceAll('/', '-') })
  })
  addEventListener('message', async ({ origin, data }) => {
    if (origin !== app || data?.type !== 'extras') return
    const { extras, public_tk, uuid } = data
    session = { public_tk, uuid }
    if (${typeof content !== 'string'}) {
      const drawn = await post(location.href, { extras: JSON.stringify(extras) })
      document.querySelector('main').innerHTML = await drawn.text()
    }
    for (const act of listeners) act(extras, session)
  })
  ${script}
  tell({ type: 'ready' })
</script>`,
  )

const STYLE = `
  * { box-sizing: border-box; margin: 0 }
  body { min-height: 100vh; background: #f4f6f8; color: #1b2733; font: 16px/1.6 system-ui, "PingFang SC", "Noto Sans CJK SC", sans-serif }
  header { position: sticky; top: 0; display: grid; grid-template-columns: 48px 1fr 48px; align-items: center; height: 48px; background: #fff; border-bottom: 1px solid #e8ecef }
  header:has(h1:empty) { display: none }
  h1 { overflow: hidden; font-size: 17px; font-weight: 600; text-align: center; text-overflow: ellipsis; white-space: nowrap }
  h2 { font-size: 16px }
  button { border: 0; background: none; font: inherit; cursor: pointer }
  #back { display: grid; place-items: center; height: 48px }
  #back::before { width: 11px; height: 11px; border: solid #1b2733; border-width: 0 0 2px 2px; transform: translateX(3px) rotate(45deg); content: "" }
  main { display: grid; gap: 12px; padding: 12px }
  section { display: grid; gap: 8px; padding: 16px; border-radius: 12px; background: #fff }
  section > * { min-width: 0 }
  p { color: #4e5c6a }
  img { display: block; max-width: 100%; border-radius: 8px }
  dl { display: grid; grid-template-columns: max-content 1fr; gap: 10px }
  dt { color: #4e5c6a }
  dd { text-align: end; font-variant-numeric: tabular-nums }
  input { min-width: 0; min-height: 44px; padding: 0 12px; border: 1px solid #e8ecef; border-radius: 8px; font: inherit }
  main button { min-height: 44px; padding: 0 16px; border-radius: 22px; background: #0f766e; color: #fff }
  form { display: grid; grid-template-columns: 1fr auto auto; gap: 8px; margin-bottom: 12px }
  form section { grid-column: 1 / -1 }
  label { display: flex; align-items: center; gap: 8px }
`
