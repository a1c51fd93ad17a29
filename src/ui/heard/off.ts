import type { Directive } from 'vue'

function show(button: HTMLElement, isOff: unknown) {
  button.classList.toggle('off', !!isOff)
  if (isOff) button.setAttribute('aria-disabled', 'true')
  else button.removeAttribute('aria-disabled')
}

/**
 * In place of `:disabled`, for a button that goes off by being tapped: `v-off="isLast"`. Taps on it do nothing, but it
 * keeps the focus: a disabled one loses it, and whoever gets about by keys and ears begins at the top of the page again.
 * While an action runs that is `once`, `:aria-disabled` is enough.
 */
export const vOff: Directive<HTMLElement, unknown> = {
  created(button) {
    // Its own listeners come after this one.
    button.addEventListener('click', (tap) => {
      if (!button.classList.contains('off')) return
      tap.preventDefault()
      tap.stopImmediatePropagation()
    })
  },
  mounted: (button, { value }) => show(button, value),
  updated: (button, { value }) => show(button, value),
}
