import { nextTick, type Ref, watch } from 'vue'
import { usePage } from '../common/page'
import { keepKeys } from '../platform/dialogs/layer'
import { backCloses } from './back_closes'

/**
 * For a small menu (role "menu") that opens within a page: keys begin at what is chosen and stay in it, the back key
 * closes it, and then the focus is where it was.
 */
export function menuKeys(isOpen: Ref<boolean>) {
  backCloses(isOpen)
  const { view } = usePage()
  let opener: Element | null = null

  async function begin() {
    opener = document.activeElement
    await nextTick()
    const menus = [...view.element.querySelectorAll<HTMLElement>('[role=menu]')]
    const menu = menus.find((it) => !it.closest('[style*="display: none"]'))
    if (!menu) return
    menu.setAttribute('aria-label', opener?.ariaLabel ?? opener?.textContent?.trim() ?? '')
    menu.addEventListener('keydown', keepKeys)
    const first = menu.querySelector<HTMLElement>('[aria-checked=true]') ?? menu.querySelector('button, [tabindex]')
    first?.focus({ preventScroll: true })
  }
  const end = () => opener instanceof HTMLElement && opener.focus({ preventScroll: true })
  watch(isOpen, (opens) => opens && begin(), { flush: 'post' })
  // At once: what was chosen may open another page.
  watch(isOpen, (opens) => opens || end(), { flush: 'sync' })
}
