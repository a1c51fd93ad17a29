/**
 * What the member typed into a page that closes as soon as the chat hub sends it. If the server refuses it, or the
 * answer is lost, it stands in the page's fields the next time.
 */
import { member } from '../common/server/session'
import { delStorage, getRecord, setStorage } from '../common/shared/storage'

/** The message to the server that it is sent with: its act, and whom it is about. */
interface Message {
  act: string
  ftk?: string
  gtk?: string
}

const placeOf = ({ act, ftk, gtk }: Message) => `typed_${act}_${gtk || ftk || ''}_${member()?.friends_tk}`

export const keepTyped = (message: Message, fields: object) => setStorage(placeOf(message), JSON.stringify(fields))
export const typedFor = <T extends object>(message: Message): Partial<T> => getRecord<T>(placeOf(message)) ?? {}
export const forgetTyped = (message: Message) => delStorage(placeOf(message))
