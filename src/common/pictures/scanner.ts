import { createApp, h, type Ref, ref } from 'vue'
import { MISSED } from '../../platform/late_code/late_code'
import type { Code } from './codes'

/** What a page holds of its scanner. */
export interface Scanner {
  /** Reads on after a code was found or `cancel`. */
  start(): void
  /** Stops reading; the camera's picture stays. */
  cancel(): void
  setFlash(isOn: boolean): void
  close(): void
}

interface Hearers {
  marked: (code: Code) => void
  failed: (failure: { code: number; message: string }) => void
}

/** Draws a scanner into an element. Its code comes with the first use; what is asked of it meanwhile is done then. */
export function openScanner(
  element: Element,
  types: number[],
  { marked, failed }: Hearers,
  ended: AbortSignal,
): Scanner {
  const view: Ref<Omit<Scanner, 'close'> | undefined> = ref()
  const closing = new AbortController()
  const box = element.appendChild(document.createElement('div'))
  box.style.height = '100%'

  const drawn = import('./ScanView.vue').then(({ default: ScanView }) => {
    if (closing.signal.aborted) return
    const app = createApp(() => h(ScanView, { ref: view, types, onMarked: marked, onFailed: failed }))
    closing.signal.addEventListener('abort', () => app.unmount())
    app.mount(box)
  })
  drawn.catch(() => closing.signal.aborted || failed({ code: 1, message: MISSED }))

  function close() {
    ended.removeEventListener('abort', close)
    closing.abort()
    box.remove()
  }
  ended.addEventListener('abort', close)

  const then = (act: (scanner: Omit<Scanner, 'close'>) => void) =>
    void drawn.then(() => view.value && act(view.value)).catch(() => {})
  return {
    start: () => then((scanner) => scanner.start()),
    cancel: () => then((scanner) => scanner.cancel()),
    setFlash: (isOn) => then((scanner) => scanner.setFlash(isOn)),
    close,
  }
}
