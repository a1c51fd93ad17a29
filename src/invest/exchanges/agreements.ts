/** What members agree to when they buy or hold shares. */
import type { Page } from '../../common/page'
import { settings } from '../../common/shared/settings'
import { article } from '../../ui/details/article'

interface Agreement {
  title: string
  content: string
}

/**
 * Both pages use this call, and differ in where they find the type.
 */
const agreement = ({ ask }: Page, type_id: unknown) =>
  ask(`${settings.sappUrl2}/mczjapp/PlatformAgreement/index`, { type_id }, { wait: true })
const read = ({ title, content }: Agreement) => ({ title, html: content })

/** The one of a holding; some have none. */
export const stockAgreement = article<Agreement>((page) => {
  const { d } = page.extras<{ d: number | string }>()
  // Waits until the alert is answered before closing, and returns null because there is nothing to
  // read.
  async function leave() {
    await page.showAlert('没有这种股权类型的协议', { title: '无协议' })
    page.closePage()
    return null
  }
  // The plus sign makes the text '0' count like the number 0.
  return { load: () => (+d === 0 ? leave() : agreement(page, d)), read }
})

/**
 * Here d is an object that holds the type, not the type itself.
 */
export const platformAgreement = article<Agreement>((page) => ({
  load: () => agreement(page, page.extras<{ d: { type_id: number | string } }>().d.type_id),
  read,
}))
