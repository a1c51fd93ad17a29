/*
 * Checks that cutting and splitting count what a reader sees: a family of joined emoji or a flag
 * is one sign.
 */
import { expect, test } from 'vitest'
import { shorten, signsOf } from './signs'

test('emoji are one sign, however many characters they have', () => {
  expect(shorten('一二三四五👨‍👩‍👧', 6)).toBe('一二三四五👨‍👩‍👧')
  expect(shorten('一二三四五👨‍👩‍👧七', 6)).toBe('一二三四五👨‍👩‍👧...')
  expect([signsOf('🇨🇳队'), signsOf('李强')]).toEqual([
    ['🇨🇳', '队'],
    ['李', '强'],
  ])
})
