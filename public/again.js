/**
 * Opens the app after its first code didn't come. In its place the browser may have kept what a portal answered: it asks anew
 * only when code tells it to. Plain JavaScript, served as it is, because all other code comes after that.
 */
const PAUSE = 2000
/** How long each file may take, in ms: longer with each try, because the network may only be slow. */
let patience = 15_000

async function fetchAnew(address, kind) {
  const answer = await fetch(address, { cache: 'reload', signal: AbortSignal.timeout(patience) })
  const text = await answer.text()
  const type = answer.headers.get('content-type')
  if (!answer.ok || !kind.test(type)) throw new Error(`${address}: ${type}`)
  return text
}

async function fetchApp() {
  const page = new DOMParser().parseFromString(await fetchAnew('./', /html/), 'text/html')
  if (!page.getElementById('pages')) throw new Error('This is not the app.')
  const files = [...page.querySelectorAll('script[src], link[rel=stylesheet], link[rel=modulepreload]')]
  await Promise.all(files.map((it) => fetchAnew(it.getAttribute('src') ?? it.getAttribute('href'), /javascript|css/)))
}

for (;;) {
  try {
    await fetchApp()
    break
  } catch (error) {
    console.warn(error)
    patience *= 2
    await new Promise((go) => setTimeout(go, PAUSE))
  }
}
// What stood behind "?" there, without the time that `main.ts` adds. The page's own link can't know it.
const search = location.search || new URL(document.referrer || location.href).search
location.replace(`./${search.replace(/\??&\d+$/, '')}`)
