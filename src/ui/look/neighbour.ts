import { passFocusOn } from '../../platform/pass_focus'

/** `v-neighbour` on what can be taken away from among its like: it leaves the focus to the one beside it. */
export const vNeighbour = { beforeUnmount: passFocusOn }
