import { vNeighbour } from './neighbour'

/** `v-listed` on a row makes it an item of the list that it lies in. Outside of one it is none. */
export const vListed = {
  ...vNeighbour,
  mounted(row: HTMLElement) {
    if (row.parentElement?.closest('[role]')?.getAttribute('role') === 'list') row.setAttribute('role', 'listitem')
  },
}
