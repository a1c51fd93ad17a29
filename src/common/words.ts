import { ref } from 'vue'
import { phone } from '../platform/current'
import { drawBox } from '../platform/dialogs/box'
import type { DatePicker, Life, Prompt, Wording } from '../platform/host'
import { minuteOf } from './text/dates'
import { serverTime } from './text/server_time'
import { whileOpen } from './while_open'

/** Tells the member something. A toast is done at once, a box when the member has closed it. */
export type Say = (text: string) => unknown

export type Words = ReturnType<typeof pageWords>

/** What a box says in place of an empty text: see `showAlert`. */
const [DONE, NOTHING] = ['操作成功', '—']

/** Everything that a page says and asks. A page that has closed says nothing more once its last step is done. */
export function pageWords(life: Life) {
  const waits = new Set<() => void>()
  /** The page has closed, and the step that closed it is over. */
  let isSilent = life.ended.aborted
  life.ended.addEventListener('abort', () => {
    stopWaiting()
    queueMicrotask(() => {
      isSilent = true
    })
  })

  /** What the member was told last. */
  let told = ''
  const hear = (text: unknown) => {
    told = typeof text === 'string' ? text : ''
  }

  /** The server has said yes to a change, and that is being told. */
  let isSuccess = false
  const filled = (text: Wording) => text || (isSuccess ? DONE : NOTHING)

  /** A question to which the member said no counts, too. */
  const heed = (isYes: boolean) => {
    if (!isYes) hear('取消')
    return isYes
  }

  function toast(text: unknown, is_json = false, time = 3500): undefined | false {
    hear(text)
    if (isSilent) return false
    const words = is_json ? JSON.stringify(text) : `${text ?? ''}`
    if (words) phone.dialogs.toast(words, time) // some successes come without a word
  }

  /** Boxes of this page that the member is reading. */
  const boxes = ref(0)
  const inBox = <T>(show: () => Promise<T>) =>
    whileOpen(life, () => {
      boxes.value++
      return show().finally(() => boxes.value--)
    })

  /** Shows the waiting dialog until the function that it gives back is called, or the page closes. */
  function startWaiting(text?: string) {
    if (life.ended.aborted) return () => {} // nobody would close it
    const close = phone.dialogs.waiting(text)
    const done = () => {
      if (waits.delete(done)) close()
    }
    waits.add(done)
    return done
  }

  function stopWaiting() {
    for (const done of waits) done()
  }

  return {
    toast,
    /**
     * Does something, and gives also what the page tells the member within that very step, '' when it is nothing. `sofar`
     * gives what it has told last until now; after a question to which the member said no, that isn't '' either.
     */
    overhear<T>(act: () => T): { result: T; told: string; sofar: () => string } {
      told = ''
      const result = act()
      return { result, told, sofar: () => told }
    },
    startWaiting,
    stopWaiting,
    /** Whether a box of this page waits for the member. Can be used in templates. */
    isAsking: () => boxes.value > 0,
    /** Shows the waiting dialog with a text of its own until the promise has settled. */
    waiting: <T>(text: string, promise: Promise<T>): Promise<T> => promise.finally(startWaiting(text)),
    /** For whoever has changed something, and knows whether the server said yes: tells what it answered. */
    tellAnswer<T>(isYes: boolean, tell: () => T): T {
      isSuccess = isYes
      try {
        return tell()
      } finally {
        isSuccess = false
      }
    },
    /**
     * A native box with one button. Ends when the member has closed it. An empty text reads "—", for a box can't know what
     * came of anything. Only one that `change` or the keypad has opened to tell of a success, before any `await`, reads
     * "操作成功": many successes come without a word.
     */
    showAlert(text: Wording, { title = '提示', button = '知道了' } = {}) {
      hear(text)
      return inBox(() => phone.dialogs.alert({ title, text: filled(text), button }))
    },
    /** The same, but drawn within the page: it goes with it. */
    notice(text: Wording, { title = '提示', button = '知道了' } = {}) {
      hear(text)
      return inBox(() => drawBox(life, { title, text: filled(text), buttons: [button] }).then(() => undefined))
    },
    /** A question drawn within the page. True only when the member said yes. */
    question: (text: Wording, { yes = '确定', no = '取消' } = {}) =>
      inBox(() => drawBox(life, { text, buttons: [no, yes] }).then((button) => heed(button === 1))),
    /** True only when the member said yes. */
    showConfirm: (text: Wording, words: { title?: string; yes?: string; no?: string } = {}) =>
      inBox(() => phone.dialogs.confirm({ text, ...words }).then(heed)),
    /** What the member typed, or undefined. */
    showPrompt: (text: Wording, words: Omit<Prompt, 'text'> = {}) =>
      inBox(() => phone.dialogs.prompt({ text, ...words })),
    /** The index of the chosen entry, or -1. */
    showSheet: (entries: string[], words: { title?: string; cancel?: string } = {}) =>
      inBox(() => phone.dialogs.sheet({ entries, ...words })),
    /** The chosen day or month as text; undefined when cancelled. Begins at now, by the server's clock. */
    pickDate: (picker: DatePicker) =>
      inBox(() => phone.dialogs.pickDate({ ...picker, start: picker.start || minuteOf(serverTime()) })),
    preview: phone.dialogs.preview,
  }
}
