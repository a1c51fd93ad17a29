import type { Page } from '../common/page'
import { phone } from '../platform/current'

/**
 * The back key asks first, for as long as the member would lose something: `question` gives '' when it is nothing. `no` is
 * the button that stays.
 */
export function asksToLeave({ onBack, showConfirm }: Page, question: () => string, no: string) {
  let isSure = false
  async function ask(text: string) {
    isSure = await showConfirm(text, { title: '提示', yes: '退出', no })
    if (isSure) phone.pages.back()
    isSure = false
  }
  onBack(() => {
    const text = !isSure && question()
    if (text) void ask(text)
    return !!text
  })
}
