/**
 * What the member typed for the chat hub to send. Its page closes at once: when the server refuses it, or nobody knows
 * whether it has arrived, it stands there again the next time.
 */
import { member } from '../common/server/session'
import { delStorage, getRecord, setStorage } from '../common/shared/storage'

/** The message to the server that it goes out with, by its act, and whom that is about. */
interface Message {
  act: string
  ftk?: string
  gtk?: string
}

const placeOf = ({ act, ftk, gtk }: Message) => `typed_${act}_${gtk || ftk || ''}_${member()?.friends_tk}`

export const keepTyped = (message: Message, fields: object) => setStorage(placeOf(message), JSON.stringify(fields))
export const typedFor = <T extends object>(message: Message): Partial<T> => getRecord<T>(placeOf(message)) ?? {}
export const forgetTyped = (message: Message) => delStorage(placeOf(message))
