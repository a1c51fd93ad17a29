/** The phone's keyboard takes the lower part of the screen: the field being typed in moves above it. */
export function bindKeyboard() {
  addEventListener('resize', () => {
    const field = document.activeElement
    if (field?.matches('input, textarea')) field.scrollIntoView({ block: 'nearest' })
  })
}
