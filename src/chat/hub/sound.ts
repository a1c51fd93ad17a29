import { onScopeDispose } from 'vue'

/** Tells the member by a sound that something has arrived. While it plays, nothing more is told. */
export function messageSound() {
  const sound = new Audio('static/aduio/msg.mp3')
  const over = new AbortController()
  // Safari plays by itself only what was loaded within a tap.
  addEventListener('click', () => sound.load(), { once: true, signal: over.signal })
  onScopeDispose(() => {
    over.abort()
    sound.pause()
  })
  return () => {
    // A phone that plays nothing still has its messages.
    if (sound.paused && !over.signal.aborted) sound.play()?.catch(() => {})
  }
}
