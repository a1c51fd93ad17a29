/** For `@error` and `@load` of a picture: one that can't be loaded gives way to what lies under it. */
export const giveWay = ({ type, target }: Event) => {
  ;(target as HTMLElement).style.visibility = type === 'error' ? 'hidden' : ''
}
