/** Who is away for longer, in ms, may come back to lines that are dead. */
const LONG = 20_000

/**
 * Runs when the app is seen again after so long. A phone that sleeps lets its connections die without a word, and a
 * browser that has laid the app aside has ended them.
 */
export function whenAwake(act: () => void) {
  let left = document.hidden ? Date.now() : undefined
  addEventListener('pagehide', () => {
    left = 0
  })
  document.addEventListener('visibilitychange', () => {
    if (document.hidden) left ??= Date.now()
    else {
      const isLong = left !== undefined && Date.now() - left > LONG
      left = undefined
      if (isLong) act()
    }
  })
}
