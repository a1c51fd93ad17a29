import type { Life } from '../platform/host'

/** Does something for a page. Once the page has ended, whoever waits for it simply stops. */
export const whileOpen = <T>({ ended }: Pick<Life, 'ended'>, work: () => Promise<T>): Promise<T> =>
  new Promise((done, fail) => {
    const unlessOver =
      <A>(act: (result: A) => void) =>
      (result: A) => {
        if (!ended.aborted) act(result)
      }
    if (!ended.aborted) work().then(unlessOver(done), unlessOver(fail))
  })
