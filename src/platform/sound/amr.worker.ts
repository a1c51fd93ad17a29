/** Codes speech beside the pages, so that they stay smooth. */
import { place } from './amr_place'
import 'recorder-core/src/engine/beta-amr-engine.js'

/**
 * The field that is there tells the direction: `samples` are encoded, a `clip` is decoded.
 */
export type Question = { samples: Int16Array } | { clip: Uint8Array }
export type Answer = { result: Int16Array | Uint8Array } | { failure: string }

const KBPS = 12.2
const answer = (said: Answer) => postMessage(said)
const done = (result: Int16Array | Uint8Array) => answer({ result })
/**
 * The error goes over as a text, from which `convert` makes a new Error on the page's side.
 */
const failed = (error: unknown) => answer({ failure: `${error}` })

addEventListener('message', ({ data }: MessageEvent<Question>) => {
  if ('samples' in data) place.AMR!.encode(data.samples, done, failed, KBPS)
  else place.AMR!.decode(data.clip, done, failed)
})
