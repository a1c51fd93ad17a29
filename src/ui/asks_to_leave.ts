import type { Page } from '../common/page'

/** The back key asks this first, for as long as the member would lose something: `question` gives '' when it is nothing. */
export const asksToLeave = ({ closePage, onBack, showConfirm }: Page, question: () => string, no: string) =>
  onBack(() => {
    const text = question()
    if (text) void showConfirm(text, { title: '提示', yes: '退出', no }).then((isSure) => isSure && closePage())
    return !!text
  })
