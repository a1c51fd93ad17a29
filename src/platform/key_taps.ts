const TAPPED = ['button', 'checkbox', 'radio', 'switch', 'tab'].map((role) => `[role=${role}]`).join()

/** The component library draws controls that only hear taps: here Enter and the space bar tap them too. */
export function bindKeyTaps() {
  addEventListener('keydown', (key) => {
    const control = key.target as HTMLElement
    if ((key.key !== 'Enter' && key.key !== ' ') || key.repeat || key.defaultPrevented) return
    if (!control.matches?.(TAPPED) || control.matches('button, a, input')) return
    key.preventDefault()
    control.click()
  })
}
