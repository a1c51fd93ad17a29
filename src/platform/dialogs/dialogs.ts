/**
 * Native dialogs: they stand over all pages. One question is asked at a time, the next when it is answered; one about a
 * picture that is shown large stands over that.
 */
import { actionSheet } from './action_sheet'
import { box, promptBox } from './box'
import { dateWheels } from './date_wheels'
import './dialogs.css'
import type { Dialogs } from '../host'
import { make } from '../make'
import { tellChange } from '../taps'
import { type Draw, faceLayer, makeLayer } from './layer'
import { picturePreview } from './picture_preview'
import { createToasts } from './toasts'

interface Asked {
  /** Others stand over it instead of waiting for its end. */
  isPicture: boolean
  show: () => void
  dismiss: () => void
}

/** `cover` is called when dialogs begin or end to stand over the pages. */
export function createDialogs(container: HTMLElement, cover: (isCovered: boolean) => void): Dialogs {
  const toast = createToasts(container)
  const questions: Asked[] = []
  /** The texts of what the member has to wait for. */
  const waits = new Set<{ text: string }>()
  const waitingText = make('p')
  const waitingLayer = makeLayer(
    { role: 'progressbar', name: '', place: 'middle' },
    make('div', { class: 'phone-waiting' }, make('i'), waitingText),
  )
  let isCovering = false

  /** Pages give up the focus before a dialog takes it, and get it back after the last one. */
  function coverPages() {
    const covers = questions.length + waits.size > 0
    if (covers !== isCovering) cover(covers)
    isCovering = covers
  }

  function ask<T>(draw: Draw<T>, isPicture = false): Promise<T | undefined> {
    return new Promise((done) => {
      let layer: HTMLElement | undefined
      const answer = (given?: T) => {
        if (questions[0] !== question) return
        layer?.remove()
        questions.shift()
        tellChange()
        if (questions.length) questions[0].show()
        else if (waits.size) faceLayer(waitingLayer)
        coverPages()
        done(given)
      }
      const question: Asked = {
        isPicture,
        show: () => {
          layer ??= draw(answer)
          if (!layer.isConnected) container.append(layer)
          faceLayer(layer)
          tellChange()
        },
        dismiss: () => answer(),
      }
      const picture = questions.findIndex((asked) => asked.isPicture)
      questions.splice(picture < 0 ? questions.length : picture, 0, question)
      coverPages()
      if (questions[0] === question) question.show()
    })
  }

  /** However much there is to wait for, one box says so, with the latest text. */
  function showWaiting() {
    const text = [...waits].findLast((wait) => wait.text)?.text ?? ''
    waitingText.textContent = text
    waitingLayer.setAttribute('aria-label', text || '请稍候')
    coverPages()
    if (!waits.size) waitingLayer.remove()
    else if (!waitingLayer.isConnected) {
      // Questions stand over it: what the member waits for may depend on the answer.
      container.prepend(waitingLayer)
      if (!questions.length) faceLayer(waitingLayer)
    }
  }

  return {
    toast,
    alert: async ({ title = '提示', text, button = '知道了' }) =>
      void (await ask(box({ title, text, buttons: [button] }))),
    confirm: async ({ title, text, yes = '确定', no = '取消' }) =>
      (await ask(box({ title, text, buttons: [no, yes] }))) === 1,
    prompt: (question) => ask(promptBox(question)),
    sheet: async (sheet) => (await ask(actionSheet(sheet))) ?? -1,
    pickDate: (picker) => ask(dateWheels(picker)),
    waiting(text = '') {
      const wait = { text }
      waits.add(wait)
      showWaiting()
      return () => {
        if (waits.delete(wait)) showWaiting()
      }
    },
    preview: (addresses, start = 0, held, save) => void ask(picturePreview(addresses, start, held, save), true),
    ask,
    back() {
      const wasCovering = isCovering
      questions[0]?.dismiss()
      return wasCovering
    },
  }
}
