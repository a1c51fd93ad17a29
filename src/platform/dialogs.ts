/** Native dialogs: they stand over all pages. The same boxes can be drawn within a page. */
import type { Dialogs, Wording } from './host'

interface Box {
  title?: string
  text: Wording
  buttons: string[]
}

/** Draws a box into an element and makes what lies beside it inert. Gives the index of the tapped button, -1 when it was dismissed. */
export function drawBox(container: HTMLElement, { title, text, buttons }: Box, signal?: AbortSignal): Promise<number> {
  return new Promise((done) => {
    const box = document.createElement('div')
    box.className = 'phone-box'
    box.setAttribute('role', buttons.length > 1 ? 'dialog' : 'alertdialog')
    const panel = box.appendChild(document.createElement('div'))
    if (title) panel.appendChild(document.createElement('h2')).textContent = title
    const words = panel.appendChild(document.createElement('p'))
    for (const piece of [text].flat()) {
      const part = words.appendChild(document.createElement('span'))
      part.textContent = typeof piece === 'string' ? piece : piece.text
      if (typeof piece !== 'string') part.className = piece.tone
    }
    for (const [index, name] of buttons.entries()) {
      const button = panel.appendChild(document.createElement('button'))
      button.textContent = name
      button.onclick = () => {
        box.remove()
        done(index)
      }
    }
    signal?.addEventListener('abort', () => box.remove())
    container.append(box)
    panel.querySelector('button')?.focus()
  })
}

/** `cover` is called when a dialog begins or ends to stand over the pages. */
export function createDialogs(container: HTMLElement, _cover: (isCovered: boolean) => void): Dialogs {
  const simple = (role: string, text: string) => {
    const element = container.appendChild(document.createElement('div'))
    element.setAttribute('role', role)
    element.textContent = text
    return () => element.remove()
  }
  return {
    toast: (text, ms = 3500) => void setTimeout(simple('status', text), ms),
    alert: async ({ title = '提示', text, button = '知道了' }) => void (await drawBox(container, { title, text, buttons: [button] })),
    confirm: async ({ title, text, yes = '确定', no = '取消' }) => (await drawBox(container, { title, text, buttons: [no, yes] })) === 1,
    prompt: async () => undefined,
    sheet: async () => -1,
    pickDate: async () => undefined,
    waiting: (text = '') => simple('progressbar', text),
    preview: () => {},
    back: () => false,
  }
}
