/*
 * Sends one call with `fetch` and turns what goes wrong, in sending or in reading, into a
 * `CallFailure`. One joined signal stops it for the caller, the time limit or the lost network,
 * and stays in force while the body is read.
 */
import { type Answer, type Call, CallFailure } from '../host'
import type { sendingOnce } from './sent_once'

/**
 * Sends a call through the browser, until the phone loses its network. Never with cookies: the session goes in the
 * fields.
 */
export async function callByFetch(
  { url, method = 'GET', body, headers, timeout, signal, isChange, onProgress }: Call,
  lost: AbortSignal,
  once: ReturnType<typeof sendingOnce>,
): Promise<Answer> {
  const late = timeout ? AbortSignal.timeout(timeout) : undefined
  const stop = AbortSignal.any([signal, late, lost].filter((one) => one !== undefined))
  // The caller's own end goes before the time limit if both have come; a lost network counts as
  // 'error'.
  const failure = (error: unknown) =>
    new CallFailure(signal?.aborted ? 'abort' : late?.aborted ? 'timeout' : 'error', `${error}`)
  const reading = <T>(content: Promise<T>) =>
    content.catch((error) => {
      throw failure(error)
    })
  try {
    const content = isChange && body ? once(url, body, headers) : { body, headers }
    const response = await fetch(url, { method, ...content, signal: stop, credentials: 'omit', cache: 'no-store' })
    const read = onProgress ? await readInSteps(response, onProgress) : response
    const date = Date.parse(response.headers.get('date') ?? '') || undefined
    return { status: response.status, date, text: () => reading(read.text()), blob: () => reading(read.blob()) }
  } catch (error) {
    throw failure(error)
  }
}

async function readInSteps(response: Response, onProgress: (share: number) => void) {
  const whole = Number(response.headers.get('content-length'))
  let come = 0
  const counter = new TransformStream<Uint8Array, Uint8Array>({
    transform(piece, on) {
      come += piece.length
      // With 50 of 200 bytes the share is 0.25. Without a length it stays 0; a compressed body can
      // come to more than its length, and is held at 1.
      onProgress(whole ? Math.min(come / whole, 1) : 0)
      on.enqueue(piece)
    },
  })
  const type = response.headers.get('content-type') ?? ''
  // The inner response lends the blob its type; status and date are read from the response that
  // `fetch` gave.
  return new Response(
    await new Response(response.body?.pipeThrough(counter), { headers: { 'content-type': type } }).blob(),
  )
}
