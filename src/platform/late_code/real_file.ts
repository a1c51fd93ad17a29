/**
 * The app's files as its own server has them. What a portal or gateway answers in their place, browsers keep like the files
 * themselves: then they have to be asked for anew.
 */

/** How long nothing may come, in ms. What the browser has kept is there at once. */
const PATIENCE = { 'force-cache': 3000, reload: 10_000 }

async function ask(address: string, cache: keyof typeof PATIENCE) {
  const stop = new AbortController()
  const late = () => setTimeout(() => stop.abort(), PATIENCE[cache])
  let timer = late()
  try {
    const answer = await fetch(address, { cache, signal: stop.signal })
    const type = `${answer.headers.get('content-type')}`
    if (!answer.ok || /html|json/.test(type)) throw new Error(type)
    const reader = answer.body!.getReader()
    const pieces: Uint8Array<ArrayBuffer>[] = []
    for (let piece = await reader.read(); !piece.done; piece = await reader.read()) {
      pieces.push(piece.value)
      clearTimeout(timer)
      timer = late()
    }
    return new Blob(pieces, { type })
  } finally {
    clearTimeout(timer)
  }
}

/** Afterwards the browser has it, too. Fails when it doesn't come. */
export const realFile = (address: string) => ask(address, 'force-cache').catch(() => ask(address, 'reload'))

/** Has the browser forget what is no code. False when some code still doesn't come. */
export const mendCode = () =>
  Promise.all(
    Array.from(
      document.querySelectorAll<HTMLScriptElement & HTMLLinkElement>('script[src],[rel=stylesheet],[rel$=preload]'),
      ({ href, src }) =>
        realFile(href || src).then(
          () => true,
          () => false,
        ),
    ),
  ).then((files) => !files.includes(false))
