/** The ways between the steps, for their screens. */
import type { Page } from '../../common/page'
import { idOf } from '../../common/page_ids'
import { MATERIALS, pageOf, type Step, stepAfter } from './steps'

/** Whoever leaves a step goes on from where the server says that the company is. */
export function tellMaterials({ fire, onBack }: Page) {
  onBack(() => {
    fire(idOf(MATERIALS), 'reload')
    return false
  })
}

/** For what a step sends: where the company is then stands there. */
export const told = ({ fire }: Page) => ({ changed: () => fire(idOf(MATERIALS), 'reload'), seenIn: '资料准备' })

/** Opens the step after this one. This one closes a second later, and sends nothing until then. */
export async function goOnFrom({ after, closePage, openPage }: Page, step: Step, extras = {}) {
  openPage(pageOf(stepAfter(step)), extras)
  closePage({ after: 1000 })
  await new Promise((done) => after(1000, () => done(undefined)))
}
