import { computed, shallowRef } from 'vue'

/**
 * Rows that the member ticks. `keyOf` knows them again: by default they are the same objects, with `JSON.stringify` also
 * those that come anew from the server, as long as nothing about them has changed.
 */
export function useTicks<R>(one = false, keyOf: (row: R) => unknown = (row) => row) {
  /** In the order of the ticks. */
  const chosen = shallowRef<readonly R[]>([])
  const keys = computed(() => new Set(chosen.value.map((row) => keyOf(row))))
  const has = (row: R) => keys.value.has(keyOf(row))
  return {
    chosen,
    has,
    /** Ticks a row or takes its tick away. With `one`, there is a single tick, which moves. */
    toggle(row: R) {
      if (has(row)) chosen.value = chosen.value.filter((other) => keyOf(other) !== keyOf(row))
      else chosen.value = one ? [row] : [...chosen.value, row]
    },
    /** The ticked ones of these rows, in their order. */
    among: (rows: readonly R[]) => rows.filter(has),
  }
}
