/** The e-mail address that was saved last on this phone. Nobody sees that of another member. */
import { getStorage, setStorage } from '../../common/shared/storage'

const WHOSE = 'email_client_id'

export function keepEmail(email: string) {
  setStorage('email', email)
  setStorage(WHOSE, getStorage('client_id'))
}

export function keptEmail() {
  const owner = getStorage(WHOSE)
  const isOthers = owner && owner !== getStorage('client_id')
  return (!isOthers && getStorage('email')) || ''
}
