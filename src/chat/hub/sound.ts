import { onScopeDispose } from 'vue'

/** Tells the member by a sound that something has arrived. While it plays, nothing more is told. */
export function messageSound() {
  const sound = new Audio('static/aduio/msg.mp3')
  let isOver = false
  onScopeDispose(() => {
    isOver = true
    sound.pause()
  })
  return () => {
    // A phone that plays nothing still has its messages.
    if (sound.paused && !isOver) sound.play()?.catch(() => {})
  }
}
