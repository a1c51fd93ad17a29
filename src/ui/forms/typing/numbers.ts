/**
 * Fields for amounts and counts. At each key little is taken away, for what follows may belong to it: "1万" becomes
 * "1万2千". The text becomes the number that it says when the member leaves the field, before the page's own `@change`
 * looks at it, and before a form goes out. What isn't one number stays there, and nothing goes out.
 */
import { nextTick } from 'vue'
import type { Page } from '../../../common/page'
import { fieldsIn, namesOf, retype } from './typing'

/**
 * For a field, or something around it: `<input v-bind="readsAs(plainAmount)">`. What can't be read gives ''. Where the
 * page has words of its own for that, it gives the text itself.
 */
export function readsAs(inFull: (typed: string) => string) {
  function read(event: Event) {
    const field = event.target as HTMLInputElement
    const number = inFull(field.value)
    if (number) retype(field, number)
    else if (field.value) event.preventDefault()
  }
  return { onChangeCapture: read, onReadCapture: read }
}

/** Whether what stands in the page's fields of numbers can go out. If not, the member reads which one can't. */
export async function numbersRead({ toast, view }: Page) {
  const fields = fieldsIn(view.element)
  // On iPhones a tap on a button leaves the focus in the field, perhaps with a word half composed.
  fields.find((field) => field === document.activeElement)?.blur()
  await nextTick() // what the page made of that stands in its fields
  const wrong = fields.find((field) => !field.dispatchEvent(new Event('read', { cancelable: true })))
  if (!wrong) return true
  toast(`“${namesOf(wrong).at(-1)}”请填一个${wrong.inputMode === 'numeric' ? '整数' : '数字'}`)
  wrong.focus()
  return false
}
