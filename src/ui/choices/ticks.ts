import { shallowRef } from 'vue'

/** Rows that the member ticks. */
export function useTicks<R>(one = false) {
  /** In the order of the ticks. */
  const chosen = shallowRef<readonly R[]>([])
  const has = (row: R) => chosen.value.includes(row)
  return {
    chosen,
    has,
    /** Ticks a row or takes its tick away. With `one`, there is a single tick, which moves. */
    toggle(row: R) {
      if (has(row)) chosen.value = chosen.value.filter((other) => other !== row)
      else chosen.value = one ? [row] : [...chosen.value, row]
    },
    /** The ticked ones of these rows, in their order. */
    among: (rows: readonly R[]) => rows.filter(has),
  }
}
