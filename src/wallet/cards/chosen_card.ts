import { computed, ref, shallowRef, watch } from 'vue'
import type { PayoutCard } from './CardField.vue'

/** Told where there are cards, but none is chosen. */
export const NONE_CHOSEN = '请选择银行卡'

/**
 * The card that money goes to, out of a list that is asked for again and again. The first one is chosen as the list comes
 * for the first time; from then on only the member takes another. In place of one that is gone, none is chosen.
 */
export function useChosenCard(found: () => readonly PayoutCard[] | undefined) {
  /** As they were last known. */
  const cards = shallowRef<readonly PayoutCard[]>([])
  const taken = ref<PayoutCard['id']>()
  const takeFirst = () => {
    taken.value = cards.value[0]?.id
  }
  watch(
    found,
    (now) => {
      cards.value = now ?? cards.value
      if (taken.value === undefined) takeFirst()
    },
    { flush: 'sync' }, // whoever waits for the list goes on at once
  )
  const chosen = computed({
    get: () => cards.value.find(({ id }) => id === taken.value)?.id,
    set: (id) => {
      taken.value = id
    },
  })
  return { cards, chosen, takeFirst }
}
