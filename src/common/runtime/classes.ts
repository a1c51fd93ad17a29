/** One class name of an element, as a whole word. */
export const hasClass = (element: Element, name: string) => element.classList.contains(name)
export const addClass = (element: Element, name: string) => element.classList.add(name)
export const removeClass = (element: Element, name: string) => element.classList.remove(name)
export const toggleClass = (element: Element, name: string) => void element.classList.toggle(name)
