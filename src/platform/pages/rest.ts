/** Pages come and go with a slide: so long, in ms, one that is being covered can be seen. */
const SLIDE = 500

interface Page {
  readonly element: HTMLElement
  /** While another page lies over it. */
  wake?: () => void
}

/**
 * What goes round without end in a page, such as a mark that shines, rests while another page lies over it: browsers go
 * on drawing it, which takes a tenth of a processor.
 */
export function restWhile(isCovered: boolean, page: Page) {
  if (isCovered === !!page.wake) return
  if (!isCovered) {
    page.wake?.()
    page.wake = undefined
    return
  }
  let resting: Animation[] = []
  const timer = setTimeout(() => {
    resting = endlessIn(page.element)
    for (const one of resting) one.pause()
  }, SLIDE)
  page.wake = () => {
    clearTimeout(timer)
    // What has ended meanwhile doesn't begin again.
    for (const one of resting) if (one.playState === 'paused') one.play()
  }
}

const endlessIn = (element: HTMLElement) =>
  (element.getAnimations?.({ subtree: true }) ?? []).filter(
    ({ effect, playState }) => playState === 'running' && effect?.getTiming().iterations === Number.POSITIVE_INFINITY,
  )
