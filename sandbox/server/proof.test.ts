/*
 * Plays both ends of a password proof: `code2` hides the password in a challenge as the app does,
 * and `readProof` or `provenPassword` gets it out again.
 */
import { expect, test } from 'vitest'
import { code2, type PasswordProof } from '../../src/common/text/code2'
import { makeChallenge, newChallenge, provenPassword, readProof } from './proof'

const prove = (challenge: string, password: string, repeat?: string) =>
  code2(challenge, password, repeat) as PasswordProof

// The longest password has 12 characters, so blocks of 10 need 120 of the 128 places.
test.each([1, 2, 4, 7, 10])('a password comes back out of blocks of %i', (block) => {
  for (const password of ['123456', 'demo123', 'aZ09_!@#$%^&', '*.-zdcbA']) {
    const challenge = makeChallenge(block)
    // 128 signs of three digits, two for the block and seven of chance are 393 digits, in base64
    // 524.
    expect(challenge).toHaveLength(524)
    expect(readProof(challenge, `${prove(challenge, password).need_code}`)).toBe(password)
  }
})

// `readProof` leaves the challenge open; `provenPassword` removes it before checking anything, so
// a second try fails.
test('a challenge holds for one proof, and only for its own', () => {
  const challenge = newChallenge()
  const proof = prove(challenge, 'demo123', 'demo123')
  expect(readProof(makeChallenge(), `${proof.need_code}`)).toBeUndefined()
  expect(provenPassword(proof)).toBe('demo123')
  expect(() => provenPassword(proof)).toThrow('验证已失效')
  expect(() => provenPassword({ ...prove(newChallenge(), 'demo123'), old_code2: 'b3RoZXI=' })).toThrow('不一致')
  expect(() => provenPassword({})).toThrow('验证已失效')
})

test('no proof comes of a damaged challenge', () => {
  for (const challenge of [newChallenge().slice(1), `${newChallenge()}0`, '!'.repeat(524)])
    expect(code2(challenge, 'demo123')).toBe(false)
})
