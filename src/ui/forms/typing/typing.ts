/** How a member gets through a form: from field to field with Enter, and back to the one that is wrong. */
import type { Page } from '../../../common/page'
import { giveFocus } from '../../../platform/focus'
import { choosesWord } from '../../../platform/keys'

type Typed = HTMLInputElement | HTMLTextAreaElement

export const fieldsIn = (form: Element) =>
  [...form.querySelectorAll<Typed>('input, textarea')].filter(
    (field) => !field.disabled && !['checkbox', 'radio', 'file'].includes(field.type),
  )

/** What the keyboard's Enter leads to from the field that the event is about. */
const nextField = ({ currentTarget, target }: Event) => {
  const fields = fieldsIn(currentTarget as Element)
  return fields[fields.indexOf(target as Typed) + 1]
}

/** Of one line. Where long names wrap that is a text area, too: they aren't to get a break with Enter. */
const isLine = (field: EventTarget | null): field is Typed =>
  field instanceof Element && field.matches('input, textarea[rows="1"]')

/** For `@focusin`: the key says where it leads. */
export function nameEnter(focus: FocusEvent) {
  if (isLine(focus.target)) focus.target.enterKeyHint = nextField(focus) ? 'next' : 'done'
}

/** For `@keydown.enter`. From the last field it sends the form. */
export function goOn(key: KeyboardEvent, send: () => unknown) {
  if (!isLine(key.target) || choosesWord(key) || key.defaultPrevented) return
  key.preventDefault()
  const next = nextField(key)
  if (next) return next.focus()
  key.target.blur() // the keyboard goes away
  send()
}

/** Changes what stands in a field, as if the member had: the page hears of it. */
export function retype(field: Typed, text: string) {
  if (field.value === text) return
  field.value = text
  field.dispatchEvent(new Event('input', { bubbles: true }))
}

/** Blanks alone are no text: whoever asks whether something stands there gets a no. A password stays as it is. */
export function emptyBlank(form: Element) {
  for (const field of fieldsIn(form)) {
    if (!field.readOnly && field.type !== 'password' && !field.value.trim()) retype(field, '')
  }
}

/** How a field is called in messages: "手机号" of "请输入手机号". Its label comes last. */
export const namesOf = (field: Typed) =>
  [field.placeholder, field.getAttribute('aria-label'), field.labels?.[0]?.textContent]
    .map((name) => (name ?? '').replace(/^请(输入?|填写|选择)|[\s:：*]+|[(（,，].*/g, ''))
    .filter((name) => name.length > 1)

/**
 * Sends a form, and gives whether that succeeds. When it is refused at once, such as by "请输入手机号", that field gets the
 * focus.
 */
export async function sendOrFocus({ ended, overhear, succeeds, view }: Page, submit: () => unknown) {
  const { result, told } = overhear(() => succeeds(submit))
  const isDone = await result
  if (!told || ended.aborted) return isDone
  const named = fieldsIn(view.element).flatMap((field) =>
    namesOf(field)
      .filter((name) => told.includes(name))
      .map((name) => ({ field, length: name.length })),
  )
  const [missing] = named.sort((one, other) => other.length - one.length)
  missing?.field.scrollIntoView?.({ block: 'nearest' })
  if (missing) giveFocus(view, missing.field)
  return false
}
