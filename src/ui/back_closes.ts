import { onScopeDispose, type Ref } from 'vue'
import { usePage } from '../common/page'

/** While something lies over a part of the page, such as a menu, the back key takes that away in place of the page. */
export function backCloses(isOpen: Ref<boolean>) {
  const { onBack } = usePage()
  const close = () => {
    const wasOpen = isOpen.value
    isOpen.value = false
    return wasOpen
  }
  onScopeDispose(onBack(close))
}
