/** The box in the middle, with a text and some buttons. */
import './box.css'
import type { Life, Prompt, Question, Wording } from '../host'
import { make } from '../make'
import { inkOf, isToned, type Tone } from '../tone'
import { type Draw, layOver, makeLayer } from './layer'

interface Box extends Question {
  /** The last one is the main one. */
  buttons: string[]
}

/** Answers with the index of the tapped button. */
export const box =
  ({ title, text, buttons }: Box): Draw<number> =>
  (answer) =>
    makeLayer(
      { role: buttons.length > 1 ? 'dialog' : 'alertdialog', ...heardAs(title, text) },
      make('section', {}, ...heading(title), wording(text), buttonRow(buttons, answer)),
    )

/** Answers with what was typed; blanks alone are nothing. */
export const promptBox =
  ({ title, text, placeholder, value, keyboard, yes = '确定', no = '取消' }: Prompt): Draw<string> =>
  (answer) => {
    const input = make('input', {
      placeholder: placeholder ?? '',
      'aria-label': placeholder || plain(text) || title || '输入',
      enterkeyhint: 'done',
      ...(keyboard && { inputmode: keyboard }),
    })
    input.value = value ?? ''
    const buttons = buttonRow([no, yes], (index) => answer(index ? input.value.trim() && input.value : undefined))
    return makeLayer(heardAs(title, text), make('section', {}, ...heading(title), wording(text), input, buttons))
  }

/** Under a title such as "提示" it is the text that has to be heard: it names the sum that is paid. */
const heardAs = (title: string | undefined, text: Wording) =>
  title ? { name: title, says: plain(text) } : { name: plain(text) }

export const heading = (title?: string) => (title ? [make('h2', {}, title)] : [])

export const buttonRow = (names: string[], tapped: (index: number) => void, main = names.length - 1) =>
  make(
    'footer',
    {},
    ...names.map((name, index) =>
      make('button', { class: index === main ? 'main' : '', click: () => tapped(index) }, name),
    ),
  )

/** Servers leave texts out now and then, or send what is none; then nothing stands there. */
const pieces = (text: Wording) =>
  [text].flat().map((piece) => {
    const { text, tone } = isToned(piece) ? piece : { text: piece, tone: undefined }
    return { text: typeof text === 'object' ? '' : `${text ?? ''}`, tone }
  })

const plain = (text: Wording) =>
  pieces(text)
    .map((piece) => piece.text)
    .join('')

function inked(tone: Tone, text: string) {
  const span = make('span', {}, text)
  Object.assign(span.style, inkOf(tone))
  return span
}

const wording = (text: Wording) =>
  make(
    'p',
    { class: 'text' },
    ...pieces(text).map((piece) => (piece.tone ? inked(piece.tone, piece.text) : piece.text)),
  )

/** Draws a box within a page. Gives the index of the tapped button, -1 when the back key closed it. */
export function drawBox(life: Life, words: Box): Promise<number> {
  return new Promise((done) => {
    const close = (index = -1) => {
      leave()
      stopBack()
      done(index)
      return true
    }
    const leave = layOver(life, box(words)(close))
    const stopBack = life.onBack(() => close())
  })
}
