import { computed, ref, type WritableComputedRef } from 'vue'
import { delStorage, getStorage, setStorage } from '../../common/shared/storage'
import type { LongList } from '../../platform/host'
import { toLines } from './look'

/** What the member is typing in a room. It is still there when they come back, also after a restart. */
export function useDraft({ key }: Pick<LongList<unknown>, 'key'>): WritableComputedRef<string> {
  const place = `draft_${key}`
  const typed = ref(getStorage(place) ?? '')
  return computed({
    get: () => typed.value,
    set(text) {
      typed.value = text
      if (text) setStorage(place, text)
      else delStorage(place)
    },
  })
}

/** A text that wasn't taken goes before what is in the field. */
export function putBack(draft: { value: string }, content: unknown) {
  draft.value = [toLines(content), draft.value].filter(Boolean).join('\n')
}
