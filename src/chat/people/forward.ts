/*
 * Makes two pages from one component, the second with `several` set.
 */
import { family } from '../../ui/family'
import ForwardPage from './ForwardPage.vue'

const page = family(ForwardPage)
export const forward = page({})
export const forwardSeveral = page({ several: true })
