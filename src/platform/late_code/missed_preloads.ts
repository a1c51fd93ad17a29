/** Before it asks a server again that didn't answer, in ms. */
const PAUSE = 1000

/**
 * Safari never asks again for code that it could not preload, until that has come in another way. So this fetches it, and the
 * next tap finds it.
 */
export function fetchMissedPreloads() {
  const missed = new Set<string>()
  addEventListener(
    'error',
    ({ target }) => {
      if (!(target instanceof HTMLLinkElement) || target.as !== 'script') return
      missed.add(target.href)
      if (missed.size === 1) void fetchAll(missed)
    },
    true,
  )
}

/** Until the server answers. After an update it says that there is no such file. */
async function fetchAll(missed: Set<string>) {
  for (const address of missed) {
    while (!(await fetch(address).catch(() => undefined))) await new Promise((go) => setTimeout(go, PAUSE))
    missed.delete(address)
  }
}
