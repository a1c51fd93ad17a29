import { placesOf } from '../common/server/reply'

/** A list of counts in a reply. One that the server leaves out or empty is 0, and keeps its place. */
export const countsIn = (list: unknown) => placesOf<number | string>(list).map((count) => count || 0)
