/** A form is sent with the pictures that its member chose, also while they are still being compressed. */
import { type InjectionKey, inject, provide } from 'vue'

/** Each gives whether the picture has come into its field. */
type Work = Set<Promise<boolean>>
const key: InjectionKey<Work> = Symbol('pictures of a form')

/** For the form: waits for its pictures. False when one of them couldn't be kept, so that the member looks again. */
export function usePictureWork() {
  const work: Work = new Set()
  provide(key, work)
  return {
    isAtWork: () => work.size > 0,
    allKept: async () => (await Promise.all(work)).every(Boolean),
  }
}

/** For a field of it: `tell(keep(file))`. Fields also stand where nothing waits for them. */
export function useTellPictureWork() {
  const work = inject(key, undefined)
  return <T>(keeping: Promise<T>) => {
    const kept = keeping.then(Boolean, () => false)
    work?.add(kept)
    void kept.then(() => work?.delete(kept))
    return keeping
  }
}
