/** Pages come from the right, and from the left when one leads back to them. The short slide holds nothing up. */

const MS = 220
const FROM = { right: 'translateX(32%)', left: 'translateX(-16%)' }

export function slideIn(element: HTMLElement | undefined, from: keyof typeof FROM) {
  if (matchMedia('(prefers-reduced-motion: reduce)').matches) return
  element?.animate?.({ transform: [FROM[from], 'none'] }, { duration: MS, easing: 'cubic-bezier(0.2, 0.8, 0.2, 1)' })
}
