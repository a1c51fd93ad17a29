import { realFile } from './real_file'

/** The pause before styles are asked for again grows by so many ms each time, up to the longest. */
const PAUSE = 1000
const LONGEST = 30_000

const isEmpty = ({ sheet }: HTMLLinkElement) => !sheet?.cssRules.length

/** A browser takes a portal's page for styles without a rule, and says nothing. */
export function followStyles() {
  for (const link of document.querySelectorAll<HTMLLinkElement>('link[rel=stylesheet]'))
    if (isEmpty(link)) void mend(link)
  document.addEventListener(
    'load',
    ({ target }) => {
      if (target instanceof HTMLLinkElement && target.rel === 'stylesheet' && isEmpty(target)) void mend(target)
    },
    true,
  )
}

async function mend(link: HTMLLinkElement) {
  for (let pause = PAUSE; !(await realFile(link.href).catch(() => undefined)); pause = Math.min(pause + PAUSE, LONGEST))
    await new Promise((go) => setTimeout(go, pause))
  link.replaceWith(link.cloneNode())
}
