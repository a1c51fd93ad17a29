/*
 * Makes two rooms from one component, differing only in their options.
 */
import { family } from '../../ui/family'
import ServiceRoom from './ServiceRoom.vue'

const room = family(ServiceRoom)
export const serviceRoom = room({ tellsAll: true })
export const brokerRoom = room({ bar: 'blue' })
