import type { Page } from '../../../common/page'
import { asksToLeave } from '../../asks_to_leave'

/** So many characters nobody wants to type again. */
const MANY = 50

/** How many characters of a text are new: all but those that still stand at its beginning and its end. */
function added(text: string, former: string) {
  const least = Math.min(text.length, former.length)
  let start = 0
  while (start < least && text[start] === former[start]) start++
  let end = 0
  while (end < least - start && text.at(-1 - end) === former.at(-1 - end)) end++
  return text.length - start - end
}

const askBefore = (page: Page, length: () => number) =>
  asksToLeave(page, () => (length() < MANY ? '' : '填写的内容还没有提交，退出后不会保留。确定退出吗？'), '继续填写')

/** For a text that isn't part of a form: `asksForText(page, () => remark.value)`. It is empty once it has been sent. */
export const asksForText = (page: Page, text: () => string) => askBefore(page, () => text().length)

/** Asks before the back key drops a long text that the member has typed into a form, unless it has just been sent. */
export function useTyped(page: Page) {
  /** What the page itself had written into each field that the member has changed. */
  const former = new Map<HTMLInputElement, string>()
  let isSent = false
  const length = () => [...former].reduce((sum, [{ value }, text]) => sum + added(`${value ?? ''}`, text), 0)
  askBefore(page, () => (isSent ? 0 : length()))
  return {
    /** For the form's `beforeinput` events. */
    hear({ target }: Event) {
      const field = target as HTMLInputElement
      if (!former.has(field)) former.set(field, `${field.value ?? ''}`)
      isSent = false
    },
    sent() {
      isSent = true
    },
  }
}
