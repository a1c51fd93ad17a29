/*
 * Runs typed and pasted texts through the readers of phone numbers, codes, amounts and counts,
 * then checks the limit of a field. Texts that don't say exactly one number give '' as an amount,
 * while a phone number that doesn't look mobile keeps its hyphens.
 */
import { expect, test } from 'vitest'
import { atMost, plainAmount, plainCode, plainCount, plainPhone } from './typed'

/**
 * The marks at both ends are invisible and set the direction of writing.
 */
const CONTACT = '\u202d+86 138-0000-0002\u202c'

// 3百万 adds 2 and 4 zeros and is read as 3e6. 86138000 keeps its 86, since no eleven digits follow.
test.each([
  [plainPhone, CONTACT, '13800000002'],
  [plainPhone, '138 0000 0002 ', '13800000002'],
  [plainPhone, '(+86) 13800000002', '13800000002'],
  [plainPhone, '0086 13800000002', '13800000002'],
  [plainPhone, '8613800000002', '13800000002'],
  [plainPhone, '＋８６　１３８００００', '1380000'],
  [plainPhone, '138–0000‑0002', '13800000002'],
  [plainPhone, '0571-8613 8000', '0571-86138000'],
  [plainPhone, '86138000', '86138000'],
  [plainPhone, '+86 10 6552 9988', '+861065529988'],
  [plainPhone, '138<', '138<'],
  [plainCode, ' 048-213\u200b', '048213'],
  [plainCode, '０４８ ２１３', '048213'],
  [plainAmount, '￥1,280.50元', '1280.50'],
  [plainAmount, '3。5', '3.5'],
  [plainAmount, '5万', '50000'],
  [plainAmount, '1.15万元', '11500'],
  [plainAmount, '3百万', '3000000'],
  [plainAmount, '1万2千', ''],
  [plainAmount, '5-10万', ''],
  [plainAmount, '5毛', ''],
  [plainAmount, '3仟', ''],
  [plainAmount, '￥5 萬元', ''],
  [plainAmount, '500元（伍佰元整）', '500'],
  [plainAmount, '500 伍佰元整', '500'],
  [plainCount, '1,000.00', '1000'],
  [plainCount, '2.5', ''],
  [plainCount, '2千人', '2000'],
])('$0.name reads "%s" as "%s"', (read, typed, meant) => {
  expect(read(typed)).toBe(meant)
  // Reading a result again must not change it.
  expect(read(meant)).toBe(meant)
})

// 1361 isn't more than 1361.00 and stays as typed; a text with other signs than digits and points
// is left alone.
test.each([
  ['2500', '1361.00'],
  ['1361.00.', '1361.00'],
  ['1361', '1361'],
  ['1361.00到2000', '1361.00到2000'],
])('where 1361.00 is the most, a typed "%s" becomes "%s"', (typed, stands) => {
  expect(atMost('1361.00', typed)).toBe(stands)
})
