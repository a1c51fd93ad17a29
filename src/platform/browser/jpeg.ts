import type { JpegOptions } from '../host'
import { startWorker, workerFailure } from '../late_code/workers'
import type { Answer, Question } from './jpeg.worker'
import code from './jpeg.worker.ts?worker&url'

/** The last picture that was asked for. Each waits for the one before it: several large ones would fill the memory. */
let last: Promise<unknown> = Promise.resolve()

/** Draws a picture anew. Fails when the file is no picture. */
export function toJpeg(file: Blob, how?: JpegOptions): Promise<Blob> {
  const picture = last.then(() => draw({ file, how }))
  last = picture.catch(() => {}) // whoever asked hears of a failure
  return picture
}

async function draw(question: Question): Promise<Blob> {
  const worker = await startWorker(code)
  return new Promise<Blob>((done, fail) => {
    worker.onerror = (event) => fail(workerFailure(event))
    worker.onmessage = ({ data }: MessageEvent<Answer>) =>
      'failure' in data ? fail(new Error(data.failure)) : done(data.picture)
    worker.postMessage(question)
  }).finally(() => worker.terminate())
}
