import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'
import { random } from './random'

/** What is sent in place of a password. */
export type PasswordProof = { old_code: string; need_code?: string; old_code2?: string }

const CHALLENGE_LENGTH = 524
/** The last digits of a challenge: two for the length of a block, seven that only the server reads. */
const TAIL = 9

/** Nothing when it isn't Base64. */
function decoded(challenge: string) {
  try {
    return atob(challenge)
  } catch {
    return undefined
  }
}

const digest = (text: string) => btoa(bytesToHex(md5(utf8ToBytes(text))))

/**
 * Proves a password to the server, which handed out the challenge for this one time. False when no proof can be built:
 * a challenge or password of the wrong length, a damaged challenge, or a repeat that differs.
 */
export function code2(challenge: string, password = '', repeat = ''): PasswordProof | false {
  if (challenge?.length !== CHALLENGE_LENGTH) return false
  const digits = decoded(challenge)
  if (!digits) return false
  const body = digits.slice(0, -TAIL)
  const old_code = digest(body)

  const secret = `${password ?? ''}`
  const again = `${repeat ?? ''}`
  if (!secret) return { old_code }
  if (secret.length < 6 || secret.length > 12 || (again && again !== secret)) return false

  const text = (body.match(/.{3}/g) ?? [])
    .map((group) => String.fromCharCode(+group >= 480 ? Math.floor(+group / 10) : +group))
    .join('')
  const carrier = hide(secret, text, +digits.slice(-TAIL).slice(0, 2))
  const codes = carrier
    .split('')
    .map((sign) => `${sign.charCodeAt(0) < 100 ? sign.charCodeAt(0) * 10 : sign.charCodeAt(0)}`)
  const need_code = btoa(`${codes.join('')}${`${secret.length}`.padStart(2, '0')}${random(7, true)}`)
  return again ? { old_code, need_code, old_code2: digest(again) } : { old_code, need_code }
}

/** The last place that a block may reach. */
const LAST = 126

/** Puts each character of the secret in place of the last one of its block. Blocks that reach too far are left out. */
function hide(secret: string, text: string, block: number) {
  if (!block) return ''
  const blocks = secret.split('').filter((_, k) => (k + 1) * block - 1 <= LAST)
  const hidden = blocks.map((sign, k) => text.slice(k * block, (k + 1) * block - 1) + sign).join('')
  const end = secret.length * block
  return end > LAST ? hidden : hidden + text.slice(end)
}
