import './action_sheet.css'
import { make } from '../make'
import { heading } from './box'
import { closeBeside, type Draw, makeLayer } from './layer'

interface Sheet {
  title?: string
  entries: string[]
  cancel?: string
}

/** A choice of several things to do, at the bottom. Answers with the index of the chosen one. */
export const actionSheet =
  ({ title, entries, cancel = '取消' }: Sheet): Draw<number> =>
  (answer) => {
    const buttons = entries.map((entry, index) => make('button', { click: () => answer(index) }, entry))
    const sheet = make(
      'section',
      { class: 'phone-sheet' },
      ...heading(title),
      ...buttons,
      make('button', { class: 'cancel', click: () => answer() }, cancel),
    )
    return closeBeside(makeLayer({ name: title || '请选择', place: 'bottom' }, sheet), answer)
  }
