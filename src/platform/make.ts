/** Makes an element without a framework. Texts become attributes, functions listen to the event of that name. */
export function make<K extends keyof HTMLElementTagNameMap>(
  tag: K,
  // biome-ignore lint/suspicious/noExplicitAny: which event it is follows from the name
  attributes: Record<string, string | ((event: any) => void)> = {},
  ...children: (Node | string)[]
): HTMLElementTagNameMap[K] {
  const element = document.createElement(tag)
  for (const [name, value] of Object.entries(attributes)) {
    if (typeof value === 'function') element.addEventListener(name, value)
    else element.setAttribute(name, value)
  }
  element.append(...children)
  return element
}
