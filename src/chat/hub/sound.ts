import { onScopeDispose } from 'vue'

/** Tells the member by a sound that something has arrived. While it plays, nothing more is told. */
export function messageSound() {
  const sound = new Audio('static/aduio/msg.mp3')
  onScopeDispose(() => sound.pause())
  return () => {
    // A phone that plays nothing still has its messages.
    if (sound.paused) sound.play()?.catch(() => {})
  }
}
