import type { Vault } from '../host'
import { answer, openTable } from './database'

interface Secret {
  /** Made for this one secret. The browser keeps it and gives it to nobody, the app included. */
  key: CryptoKey
  iv: Uint8Array<ArrayBuffer>
  data: ArrayBuffer
}

/** The credential store. Over plain http from another machine a browser has no keys: then it keeps nothing. */
export function createVault(): Vault {
  const table = openTable('vault')
  let last: Promise<unknown> = Promise.resolve()

  /** One after the other. What fails keeps nothing: the member then signs in by hand. */
  function inTurn<T>(act: () => Promise<T>) {
    const turn = last.then(act).catch((error) => {
      console.warn('The credential store failed.', error)
      return undefined
    })
    last = turn
    return turn
  }

  return {
    read: (name) =>
      inTurn(async () => {
        const secret: Secret | undefined = await table('readonly', (secrets) => answer(secrets.get(name)))
        if (!secret) return undefined
        return new TextDecoder().decode(
          await crypto.subtle.decrypt({ name: 'AES-GCM', iv: secret.iv }, secret.key, secret.data),
        )
      }),
    write: (name, text) =>
      inTurn(async () => {
        if (!crypto.subtle) return
        const key = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt'])
        const iv = crypto.getRandomValues(new Uint8Array(12))
        const secret: Secret = {
          key,
          iv,
          data: await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, key, new TextEncoder().encode(text)),
        }
        await table('readwrite', (secrets) => void secrets.put(secret, name))
      }),
    delete: (name) => inTurn(() => table('readwrite', (secrets) => void secrets.delete(name))),
  }
}
