/** Reads QR codes and barcodes. Load it when the first one is to be read: the engine is large. */
import type { ReadInputBarcodeFormat } from 'zxing-wasm/reader'
import engine from 'zxing-wasm/reader/zxing_reader.wasm?url'
import { startWorker, workerFailure } from '../../platform/late_code/workers'
import type { Answer, Question } from './codes.worker'
import code from './codes.worker.ts?worker&url'

/** A code's type is its place in this list: 0 is a QR code, 1 an EAN-13. */
const TYPES: ReadInputBarcodeFormat[] = [
  'QRCode',
  'EAN13',
  'EAN8',
  'Aztec',
  'DataMatrix',
  'UPCA',
  'UPCE',
  'Codabar',
  'Code39',
  'Code93',
  'Code128',
  'ITF',
  'PDF417',
]

export interface Code {
  type: number
  text: string
}

/** One picture at a time. The engine runs until `end`. */
export function createReader() {
  const starting = startWorker(code, engine)
  return {
    /** The codes of the given types in a picture, all types by default. */
    async read(picture: ImageBitmap | Blob, types: number[] = []) {
      const worker = await starting
      return new Promise<Code[]>((done, fail) => {
        worker.onerror = (event) => fail(workerFailure(event))
        worker.onmessage = ({ data }: MessageEvent<Answer>) => {
          if ('failure' in data) fail(new Error(data.failure))
          else done(data.codes.map(({ format, text }) => ({ type: (TYPES as string[]).indexOf(format), text })))
        }
        const question: Question = { picture, formats: types.length ? types.map((type) => TYPES[type]) : TYPES }
        worker.postMessage(question, picture instanceof ImageBitmap ? [picture] : [])
      })
    },
    end: () =>
      void starting.then(
        (worker) => worker.terminate(),
        () => {}, // whoever read has been told
      ),
  }
}

/** The codes in one picture. */
export async function readCodes(picture: Blob, types?: number[]) {
  const reader = createReader()
  return reader.read(picture, types).finally(reader.end)
}
