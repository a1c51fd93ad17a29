/*
 * Checks that parsed data can't pass for a line or a coloured text, while what `line` and `toned`
 * make is still recognised when copied.
 */
import { expect, test } from 'vitest'
import { reactive } from 'vue'
import { parseJson } from '../../platform/parse_json'
import { toned } from '../../platform/tone'
import { hasOwnTaps, isLine, line, type Shown, textOf, toneOf } from './rows'

test.each([
  ['"你好"', '你好'],
  ['0', '0'],
  ['1e-8', '0.00000001'],
  ['null', ''],
  ['true', ''],
  ['["退款"]', ''],
  ['{"text":"退款","tone":"red"}', ''],
  ['{"label":"退款","value":"点此处理","href":"https://else.test/","tap":"x"}', ''],
  ['{"toString":0}', ''],
  ['{"\\u0074oString":0,"valueOf":0}', ''],
  ['{"__proto__":{"toString":0}}', ''],
])('of %s that somebody has sent, rows show the text %j', (sent, text) => {
  const shown = parseJson(sent) as Shown
  expect([textOf(shown), toneOf(shown), isLine(shown), hasOwnTaps({ lines: [shown] })]).toEqual([
    text,
    undefined,
    false,
    false,
  ])
  // Assigning a key `__proto__` sets the prototype of the copy, and a `toString` that is no
  // function can make a template string throw.
  const copy = Object.assign({}, shown)
  expect(() => `${shown}${copy}`).not.toThrow()
})

test('what the app writes itself stays a line and in its colour, also as a copy', () => {
  const own = line('状态', toned('已支付', 'green'), { calls: 110 })
  // Spreading takes symbol keys along, and a reactive proxy answers `in` for them.
  for (const copy of [own, { ...own }, reactive(own)]) {
    expect([isLine(copy), textOf(copy.value), toneOf(copy.value)]).toEqual([true, '已支付', 'green'])
  }
})
