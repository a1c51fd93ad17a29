/** Reads codes out of pictures, beside the pages, so that they stay smooth. */
import { prepareZXingModule, type ReadInputBarcodeFormat, readBarcodes } from 'zxing-wasm/reader'
import engine from 'zxing-wasm/reader/zxing_reader.wasm?url'
import { scaled, whole } from '../../platform/browser/scaled'

prepareZXingModule({ overrides: { locateFile: () => engine } }) // it would ask a foreign server

export interface Question {
  picture: ImageBitmap | Blob
  formats: ReadInputBarcodeFormat[]
}
export type Answer = { codes: { format: string; text: string }[] } | { failure: string }

/**
 * Never rejects: an error becomes a failure message, which the asking side turns into a rejection
 * of its own promise.
 */
async function read({ picture, formats }: Question): Promise<Answer> {
  try {
    const bitmap = picture instanceof Blob ? await createImageBitmap(picture) : picture
    const canvas = scaled(bitmap, whole(bitmap), bitmap, { willReadFrequently: true })
    const points = canvas.getContext('2d')!.getImageData(0, 0, canvas.width, canvas.height)
    // A picture with more than four codes yields four at most.
    const found = await readBarcodes(points, { formats, tryHarder: true, maxNumberOfSymbols: 4 })
    return { codes: found.map(({ format, text }) => ({ format, text })) }
  } catch (error) {
    return { failure: `${error}` }
  }
}

// Answers carry no mark of their question, and reads overlap at the `await`. The asking side must
// therefore wait for one answer before it posts the next picture.
addEventListener('message', async ({ data }: MessageEvent<Question>) => postMessage(await read(data)))
