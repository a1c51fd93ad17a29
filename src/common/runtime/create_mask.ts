import { buttonRow, heading } from '../../platform/dialogs/box'
import { layOver, makeLayer } from '../../platform/dialogs/layer'
import type { Life } from '../../platform/host'
import { make } from '../../platform/make'
import './create_mask.css'

/** Boxes with formatted text and one or two buttons that stand within the page, one at a time. */
export function pageMask(life: Pick<Life, 'view' | 'ended' | 'onBack'>) {
  /** None shows. */
  let mask_bool = true

  /**
   * The first button is the main one, and stands at the right. Hears its index; the back key is the last one. False when
   * a box shows already.
   */
  return function createMask(
    title: string,
    content: string,
    buttons: string[],
    callback?: (index: number) => void,
  ): undefined | false {
    if (!mask_bool) return false
    mask_bool = false
    const text = make('div', { class: 'text' })
    // The cleaner is too heavy to come with every page.
    void import('../text/clean').then(({ clean }) => {
      text.innerHTML = clean(content)
    })
    const tapped = (index: number) => {
      takeAway()
      stopBack()
      mask_bool = true
      callback?.(index)
      return true
    }
    const stopBack = life.onBack(() => tapped(buttons.length - 1))
    const role = buttons.length > 1 ? 'dialog' : 'alertdialog'
    const takeAway = layOver(
      life,
      makeLayer(
        { role, name: title },
        make(
          'section',
          { class: 'formatted' },
          ...heading(title),
          text,
          buttonRow([...buttons].reverse(), (place) => tapped(buttons.length - 1 - place)),
        ),
      ),
    )
  }
}
