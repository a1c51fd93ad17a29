import { render, type VNode } from 'vue'
import type { Page } from '../../common/page'
import { closeBeside, makeLayer } from '../../platform/dialogs/layer'
import { make } from '../../platform/make'

/**
 * Asks something in a sheet over the page. Gives the answer; undefined when the member closed it or tapped beside it.
 */
export const askInSheet = <T>({ layOver, onBack }: Page, name: string, draw: (answer: (given?: T) => void) => VNode) =>
  new Promise<T | undefined>((done) => {
    const sheet = make('section', { style: 'overflow: clip' })
    const answer = (given?: T) => {
      takeAway()
      stopBack()
      render(null, sheet)
      done(given)
      return true
    }
    render(draw(answer), sheet)
    const takeAway = layOver(closeBeside(makeLayer({ name, place: 'bottom' }, sheet), () => answer()))
    const stopBack = onBack(() => answer())
  })
