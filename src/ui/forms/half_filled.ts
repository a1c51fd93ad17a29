import type { Page } from '../../common/page'
import { asksToLeave } from '../asks_to_leave'

/** So many characters nobody wants to type again. */
const MANY = 50

/** Asks before the back key drops a long text that the member has typed into a form, unless it has just been sent. */
export function useTyped(page: Page) {
  const fields = new Set<HTMLInputElement>()
  let isSent = false
  const length = () => [...fields].reduce((sum, { value }) => sum + `${value ?? ''}`.length, 0)
  const question = () => (isSent || length() < MANY ? '' : '填写的内容还没有提交，退出后不会保留。确定退出吗？')
  asksToLeave(page, question, '继续填写')
  return {
    /** For the form's input events. */
    hear({ target }: Event) {
      fields.add(target as HTMLInputElement)
      isSent = false
    },
    sent() {
      isSent = true
    },
  }
}
