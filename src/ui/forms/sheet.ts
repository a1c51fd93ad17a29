import { createApp, type VNode } from 'vue'
import type { Page } from '../../common/page'
import { errorTeller } from '../../common/screen'
import { closeBeside, makeLayer } from '../../platform/dialogs/layer'
import { make } from '../../platform/make'

/**
 * Asks something in a sheet over the page. Gives the answer; undefined when the member closed it or tapped beside it.
 */
export const askInSheet = <T>(page: Page, name: string, draw: (answer: (given?: T) => void) => VNode) =>
  new Promise<T | undefined>((done) => {
    const sheet = make('section', { style: 'overflow: clip' })
    const answer = (given?: T) => {
      takeAway()
      stopBack()
      app.unmount()
      done(given)
      return true
    }
    const app = createApp({ render: () => draw(answer) })
    app.config.errorHandler = errorTeller(page)
    app.mount(sheet)
    const takeAway = page.layOver(closeBeside(makeLayer({ name, place: 'bottom' }, sheet), () => answer()))
    const stopBack = page.onBack(() => answer())
  })
