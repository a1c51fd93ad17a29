import { onMounted, type Ref, watch } from 'vue'

/** For browsers without `field-sizing`: a field of several lines is as high as its text. */
export function useGrowing(field: Readonly<Ref<HTMLTextAreaElement | null>>, text: () => unknown) {
  if (globalThis.CSS?.supports('field-sizing', 'content')) return
  function fit() {
    const box = field.value?.parentElement
    if (!box || !field.value?.scrollHeight) return // it isn't shown
    // Or the page would shrink for a moment, and scroll away from under the finger.
    box.style.minHeight = `${box.offsetHeight}px`
    field.value.style.height = 'auto'
    field.value.style.height = `${field.value.scrollHeight}px`
    box.style.minHeight = ''
  }
  onMounted(fit)
  watch(text, fit, { flush: 'post' })
}
