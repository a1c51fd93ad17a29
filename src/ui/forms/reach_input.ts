/** For `@click` of a Field whose input stands in its slot: a tap on the label reaches it, as in any other. */
export function reachInput({ currentTarget, target }: MouseEvent) {
  if (target instanceof HTMLLabelElement) (currentTarget as HTMLElement).querySelector('input')?.focus()
}
