/*
 * Builds both rooms from one component; only `side` tells them apart.
 */
import { family } from '../../ui/family'
import { FRIEND, GROUP } from '../store'
import DirectRoom from './DirectRoom.vue'

const room = family(DirectRoom)

export const friendRoom = room({ side: FRIEND })
export const groupRoom = room({ side: GROUP })
