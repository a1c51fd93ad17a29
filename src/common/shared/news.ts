import { phone } from '../../platform/current'
import type { Stay } from '../../platform/host'

/** What every open page may want to know, whoever opened it: `const moved = news('money-moved')`. */
export const news = <T = void>(name: string) => ({
  tell(what: T) {
    for (const { element } of phone.pages.all()) element.dispatchEvent(new CustomEvent(name, { detail: what }))
  },
  hear({ ended, view }: Stay, act: (what: T) => unknown) {
    view.element.addEventListener(name, (event) => act((event as CustomEvent<T>).detail), { signal: ended })
  },
})
