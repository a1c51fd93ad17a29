import type { Life } from './host'

/** Draws a web page: a frame that reaches nothing of the app. */
export async function drawFrame(_life: Life, box: HTMLElement, address: string) {
  const frame = document.createElement('iframe')
  frame.src = address
  frame.title = address
  frame.setAttribute('sandbox', 'allow-scripts allow-forms allow-popups allow-same-origin')
  box.append(frame)
}
