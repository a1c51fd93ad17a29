/*
 * Makes the friend room and the group room from one component, differing in `side`.
 */
import { family } from '../ui/family'
import DirectRoom from './DirectRoom.vue'
import { FRIEND, GROUP } from './store'

const room = family(DirectRoom)

export const friendRoom = room({ side: FRIEND })
export const groupRoom = room({ side: GROUP })
