/** The codec hangs itself on this object, so it has to be there before it loads. It works on 8000 samples a second. */
export const place: { AMR?: Codec } = {}
Object.assign(Object, { 'Recorder-Core-Export': place })

type Done<T> = (result: T) => void
interface Codec {
  encode(samples: Int16Array, done: Done<Uint8Array>, failed: Done<unknown>, kbps: number): void
  decode(clip: Uint8Array, done: Done<Int16Array>, failed: Done<unknown>): void
}
