/** Speech as AMR, the format of all voice clips, and back. */
import { startWorker, workerFailure } from '../late_code/workers'
import type { Answer, Question } from './amr.worker'
import code from './amr.worker.ts?worker&url'

/** Samples a second. */
export const RATE = 8000
/** The codec drops what doesn't fill a frame. */
const FRAME = 160
/**
 * Plain ASCII, so its 6 characters are also the 6 bytes that `isAmr` cuts off to compare.
 */
const MARK = '#!AMR\n'

/**
 * Each call has a worker to itself, which is ended after a result as well as after a failure.
 */
async function convert(question: Question): Promise<Int16Array | Uint8Array> {
  const worker = await startWorker(code)
  return new Promise<Int16Array | Uint8Array>((done, fail) => {
    worker.onerror = (event) => fail(workerFailure(event))
    worker.onmessage = ({ data }: MessageEvent<Answer>) =>
      'failure' in data ? fail(new Error(data.failure)) : done(data.result)
    worker.postMessage(question)
  }).finally(() => worker.terminate())
}

/** Samples run from -1 to 1. */
export async function toAmr(samples: Float32Array): Promise<Blob> {
  // Filled up with silence to whole frames: 200 samples become 320, the last 120 of them 0. What
  // lies beyond -1 to 1 is clipped first, because an Int16Array would wrap it round to the other
  // sign.
  const whole = Int16Array.from(
    { length: Math.ceil(samples.length / FRAME) * FRAME },
    (_, place) => Math.max(-1, Math.min(samples[place] ?? 0, 1)) * 32_767,
  )
  return new Blob([(await convert({ samples: whole })) as Uint8Array<ArrayBuffer>], { type: 'audio/amr' })
}

export const isAmr = async (sound: Blob) => (await sound.slice(0, MARK.length).text()) === MARK

export async function fromAmr(clip: Blob): Promise<Float32Array<ArrayBuffer>> {
  // The lowest value, -32,768, becomes exactly -1, and the highest stays just below 1.
  return Float32Array.from(await convert({ clip: new Uint8Array(await clip.arrayBuffer()) }), (value) => value / 32_768)
}
