import type { Directive } from 'vue'

/** `v-model` marks a field in which a Chinese keyboard is still at work. */
type Field = HTMLInputElement & { composing?: boolean }

/**
 * Makes what is typed into a plain input what is meant: `<input v-corrected="plainPhone" v-model="mobile">`. It stands
 * first, so that the model hears of nothing else. The cursor, which would go to the end, stays before what stood behind it.
 */
export const vCorrected: Directive<Field, (typed: string) => string> = {
  created(field, { value: meant }) {
    field.addEventListener('input', () => {
      if (field.composing) return
      const { selectionEnd, value } = field
      const text = meant(value)
      if (text === value) return
      field.value = text
      const behind = value.slice(selectionEnd!)
      const stillThere = text.endsWith(behind) || behind.endsWith(text)
      const place = Math.max(0, text.length - behind.length)
      if (stillThere && document.activeElement === field) field.setSelectionRange(place, place)
    })
  },
}
