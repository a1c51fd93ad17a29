import { realFile } from './real_file'

/** The pause before styles are asked for again grows by so many ms each time, up to the longest. */
const PAUSE = 1000
const LONGEST = 30_000

function isEmpty({ sheet }: HTMLLinkElement) {
  try {
    return !sheet?.cssRules.length
  } catch {
    return true // after a broken line, or from a portal's own address: nobody may read it
  }
}

/**
 * A browser takes a portal's page for styles without a rule, and says nothing. Call it before anything else is drawn: what
 * screens load later sees to its own failures, and has its styles only once they have come.
 */
export function followStyles() {
  const own = [...document.querySelectorAll<HTMLLinkElement>('link[rel=stylesheet]')]
  setTimeout(() => own.filter(isEmpty).forEach(mend), PAUSE)
  document.addEventListener(
    'load',
    ({ target }) => {
      if (target instanceof HTMLLinkElement && target.rel === 'stylesheet' && !own.includes(target) && isEmpty(target))
        void mend(target)
    },
    true,
  )
}

async function mend(link: HTMLLinkElement) {
  for (let pause = PAUSE; !(await realFile(link.href).catch(() => undefined)); pause = Math.min(pause + PAUSE, LONGEST))
    await new Promise((go) => setTimeout(go, pause))
  link.replaceWith(link.cloneNode())
}
