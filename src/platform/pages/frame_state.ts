/** Puts the frame of a web page into its box, and says there when the page can't be reached or takes long. */
import './frame_state.css'
import type { Phone, Stay } from '../host'
import { make } from '../make'

const PATIENCE = 8000
/** So long after it has loaded, in ms, a page of the server may take to say that it is ready. */
const SILENCE = 2500

interface Manner {
  /** For a page without a title bar of ours. */
  leave?: () => void
  /**
   * It says when it is ready, to whoever calls the function that this gives. An error of the server, which never does, is
   * told in its place.
   */
  speaks?: boolean
}

/** Gives what has to be called once a page that `speaks` is ready. */
export function showFrame(
  phone: Phone,
  { ended }: Stay,
  box: HTMLElement,
  frame: HTMLIFrameElement,
  { leave, speaks }: Manner = {},
) {
  const address = frame.src
  /** Behind the frame, which lets it through until its page has come. */
  const coming = make('p', { class: 'frame-coming' }, '正在打开…')
  let note: HTMLElement | undefined
  let timer: ReturnType<typeof setTimeout>

  function say(text: string, state: object = {}) {
    note?.remove()
    note = make('div', { class: 'frame-state', role: 'status' }, make('p', {}, text), ...buttons())
    Object.assign(note.dataset, state)
    box.append(note)
  }
  const buttons = () => [
    ...(leave ? [make('button', { click: leave }, '返回')] : []),
    make('button', { class: 'main', click: retry }, '点击重试'),
  ]

  function retry() {
    frame.src = address
    watch()
  }

  function stop() {
    coming.remove()
    clearTimeout(timer)
    note?.remove()
  }

  /** The frame "loads" an error of the server like any other page. */
  function load() {
    if (!speaks) return stop()
    clearTimeout(timer)
    timer = setTimeout(() => {
      coming.remove()
      say('网页没有打开，请稍后重试')
    }, SILENCE)
  }

  function watch() {
    stop()
    box.prepend(coming)
    timer = setTimeout(() => say('网页打开得很慢', { slow: '' }), PATIENCE)
    // The frame itself "loads" the browser's own page when there is no other.
    void phone.reaches(address, ended).then((isThere) => {
      if (isThere || ended.aborted) return
      frame.removeEventListener('load', load)
      stop()
      say('网页没有打开，请检查网络')
    })
    frame.addEventListener('load', load, { once: true })
  }

  ended.addEventListener('abort', stop)
  box.append(frame)
  watch()
  return () => {
    frame.removeEventListener('load', load) // it may follow
    stop()
  }
}
