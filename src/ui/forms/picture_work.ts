/** A form is sent with the pictures that its member chose, also while they are still being compressed. */
import { type InjectionKey, inject, provide } from 'vue'
import { usePage } from '../../common/page'

/** Each gives whether the picture has come into its field. */
type Work = Set<Promise<boolean>>
const key: InjectionKey<Work> = Symbol('pictures of a form')

/** For the form, which is set up with it. */
export function usePictureWork() {
  const { waiting } = usePage()
  const work: Work = new Set()
  provide(key, work)
  return {
    isAtWork: () => work.size > 0,
    /**
     * Waits for its pictures. Until then the page can't be left: whoever has tapped takes them for sent. False as soon as
     * one of them couldn't be kept, so that the member looks again.
     */
    async allKept() {
      const each = [...work].map((keeping) => keeping.then((isKept) => isKept || Promise.reject()))
      if (!each.length) return true
      return waiting('正在处理图片', Promise.all(each)).then(
        () => true,
        () => false,
      )
    },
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
