import { encode } from 'uqr'
import { checksum } from '../../common/runtime/zip'

/**
 * With the highest correction a code can be read from a crumpled print. Codes want an empty edge. The server may send a
 * number.
 */
export const qrSquares = (text: string) => encode(`${text}`, { ecc: 'H', border: 2 })

/** Width of a square in the picture, in px. */
const SQUARE = 8
const SIGNATURE = [0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a]

/** The code as PNG, black on white: `phone.saveToGallery('二维码.png', await qrPicture(text))`. */
export async function qrPicture(text: string): Promise<Blob> {
  const { data, size } = qrSquares(text)
  // A square of 8 px is a byte, one bit a point. Each line begins with a byte that says "as it is".
  const line = (row: boolean[]) => [0, ...row.map((isDark) => (isDark ? 0 : 0xff))]
  const points = Uint8Array.from(data.flatMap((row) => Array.from({ length: SQUARE }, () => line(row)).flat()))
  const packed = new Response(new Blob([points]).stream().pipeThrough(new CompressionStream('deflate')))

  const facts = new DataView(new ArrayBuffer(13))
  facts.setUint32(0, size * SQUARE)
  facts.setUint32(4, size * SQUARE)
  facts.setUint8(8, 1) // bits a point; all else is 0: grey, not interlaced
  return new Blob(
    [
      Uint8Array.from(SIGNATURE),
      chunk('IHDR', new Uint8Array(facts.buffer)),
      chunk('IDAT', new Uint8Array(await packed.arrayBuffer())),
      chunk('IEND', new Uint8Array()),
    ],
    { type: 'image/png' },
  )
}

function chunk(kind: string, content: Uint8Array) {
  const bytes = new Uint8Array(content.length + 12)
  const view = new DataView(bytes.buffer)
  view.setUint32(0, content.length)
  bytes.set(new TextEncoder().encode(kind), 4)
  bytes.set(content, 8)
  view.setUint32(content.length + 8, checksum(bytes.subarray(4, -4)))
  return bytes
}
