/*
 * Holds the page table of this folder, which lists no pages.
 */
import type { PageTable } from '../common/screen'
import { unbuilt } from '../ui/unbuilt'

export const pages: PageTable = {
}
