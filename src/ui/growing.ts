import { onMounted, type Ref, watch } from 'vue'

/** For browsers without `field-sizing`: a field of several lines is as high as its text. */
export function useGrowing(field: Readonly<Ref<HTMLTextAreaElement | null>>, text: () => unknown) {
  if (globalThis.CSS?.supports('field-sizing', 'content')) return
  function fit() {
    if (!field.value?.scrollHeight) return // it isn't shown
    field.value.style.height = 'auto'
    field.value.style.height = `${field.value.scrollHeight}px`
  }
  onMounted(fit)
  watch(text, fit, { flush: 'post' })
}
