import { expect, test } from 'vitest'
import { firstSign, shorten } from './signs'

test('emoji are one sign, however many characters they have', () => {
  expect(shorten('一二三四五👨‍👩‍👧', 6)).toBe('一二三四五👨‍👩‍👧')
  expect(shorten('一二三四五👨‍👩‍👧七', 6)).toBe('一二三四五👨‍👩‍👧...')
  expect([firstSign('🇨🇳队'), firstSign('')]).toEqual(['🇨🇳', ''])
})
