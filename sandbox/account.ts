/*
 * Exports a table of calls that has no entries.
 */
import type { Calls } from './calls'

export const account: Calls = {}
