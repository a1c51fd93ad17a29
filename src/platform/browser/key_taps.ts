const TAPPED = ['button', 'checkbox', 'menuitem', 'radio', 'switch', 'tab'].map((role) => `[role=${role}]`).join()
const STEPS: Record<string, number> = { ArrowDown: 1, ArrowRight: 1, ArrowUp: -1, ArrowLeft: -1 }

/**
 * The component library draws controls that only hear taps: here Enter and the space bar tap them too, and arrows the
 * one beside.
 */
export function bindKeyTaps() {
  // Who gets about with the keyboard sees where they are. Typing or the back key is none of that.
  const { dataset } = document.documentElement
  const isMove = ({ key, target }: KeyboardEvent) =>
    key === 'Tab' || (!!STEPS[key] && !(target as Element).matches?.('input, textarea'))
  addEventListener('keydown', (key) => isMove(key) && Object.assign(dataset, { moves: 'by-key' }), true)
  addEventListener('pointerdown', () => delete dataset.moves, true)

  addEventListener('keydown', (key) => {
    const control = key.target as HTMLElement
    if ((key.key !== 'Enter' && key.key !== ' ') || key.repeat || key.defaultPrevented) return
    if (!control.matches?.(TAPPED) || control.matches('button, a, input')) return
    key.preventDefault()
    control.click()
  })
  addEventListener('keydown', (key) => {
    const control = key.target as HTMLElement
    if (!STEPS[key.key] || key.defaultPrevented || !control.matches?.('[role=radio], [role=tab]')) return
    key.preventDefault()
    const all = [
      ...(control.closest('[role=radiogroup], [role=tablist]') ?? control).querySelectorAll<HTMLElement>(
        '[role=radio], [role=tab]',
      ),
    ]
    const next = all.at((all.indexOf(control) + STEPS[key.key]) % all.length)
    next?.focus()
    next?.click()
  })
}
