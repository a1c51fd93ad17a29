/** Challenges, and the passwords that come back hidden in them. */
import { createHash, randomInt } from 'node:crypto'
import { type Call, refuse } from './calls'

/**
 * How many characters a challenge has once decoded, and how many digits follow them: two for the length of a block,
 * seven of chance.
 */
const SIGNS = 128
const BLOCKS = { from: 2, to: 10 } // twelve blocks must fit
const LETTERS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789'

const toBase64 = (text: string) => Buffer.from(text, 'latin1').toString('base64')
const fromBase64 = (code: string) => Buffer.from(code, 'base64').toString('latin1')

/** Base64 of the MD5 digest: how proofs name a challenge and repeat a password. */
export const digest = (text: string) => toBase64(createHash('md5').update(text).digest('hex'))

/** A sign takes three digits: codes below 100 are sent ten times as large. */
const digitsOf = (sign: string) => `${sign.charCodeAt(0) < 100 ? sign.charCodeAt(0) * 10 : sign.charCodeAt(0)}`
const signOf = (digits: string) => String.fromCharCode(+digits < 128 ? +digits : +digits / 10)

export function makeChallenge(block = randomInt(BLOCKS.from, BLOCKS.to + 1)) {
  const body = Array.from({ length: SIGNS }, () => digitsOf(LETTERS[randomInt(LETTERS.length)])).join('')
  return toBase64(`${body}${`${block}`.padStart(2, '0')}${`${randomInt(10_000_000)}`.padStart(7, '0')}`)
}

/** The password in a proof, or nothing when the proof doesn't belong to this challenge. */
export function readProof(challenge: string, need_code: string) {
  const asked = fromBase64(challenge)
  const sent = fromBase64(need_code)
  const tail = SIGNS * 3
  if (sent.length !== asked.length) return undefined
  const block = +asked.slice(tail, tail + 2)
  const length = +sent.slice(tail, tail + 2)

  const at = (digits: string, place: number) => digits.slice(place * 3, place * 3 + 3)
  const isHiding = (place: number) => place % block === block - 1 && place < length * block
  const places = Array.from({ length: SIGNS }, (_, place) => place)
  if (places.some((place) => !isHiding(place) && at(sent, place) !== at(asked, place))) return undefined
  return places
    .filter(isHiding)
    .map((place) => signOf(at(sent, place)))
    .join('')
}

/** Challenges that wait for their proof, by the digest that the proof names them with. */
const open = new Map<string, string>()

/** A challenge for one time. */
export function newChallenge() {
  const challenge = makeChallenge()
  open.set(digest(fromBase64(challenge).slice(0, SIGNS * 3)), challenge)
  return challenge
}

/**
 * The password that a call proves with `old_code` and `need_code`; a new one also repeats itself in `old_code2`. Uses
 * the challenge up.
 */
export function provenPassword({ old_code, need_code, old_code2 }: Call['fields'], err_code = 1) {
  const challenge = open.get(`${old_code}`)
  open.delete(`${old_code}`)
  const password = challenge && readProof(challenge, `${need_code}`)
  if (!password) return refuse('验证已失效，请重试', err_code)
  if (old_code2 && old_code2 !== digest(password)) return refuse('两次输入的密码不一致', err_code)
  return password
}
