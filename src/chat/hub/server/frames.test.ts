/*
 * Checks both directions of the frame coding, including text that must be turned down.
 */
import { expect, test } from 'vitest'
import { decodeFrame, encodeFrame } from './frames'

const fromServer = (json: string) => `xy${Buffer.from(json).toString('base64')}z`

// The long run takes 60,000 bytes, so it spans several slices of 8192, some cut inside a
// character.
test('what is sent is the Base64 of its JSON, in the order of its fields', () => {
  const frame = { act: 'send_msg', content: `好的😀${'长'.repeat(20_000)}`, tk: 't-1', uuid: 'u-1' }
  expect(Buffer.from(encodeFrame(frame), 'base64').toString()).toBe(JSON.stringify(frame))
})

test.each([
  ['escapes of JSON', '{"act":"a","content":"\\u597d\\u7684"}', '好的'],
  ['a path that looks like an escape', '{"act":"a","content":"C:\\\\users\\\\ab"}', 'C:\\users\\ab'],
  ['short and capital escapes of the server', '{"act":"a","content":"\\u41\\U4e2d"}', 'A中'],
])('%s arrive as they were written', (_what, json, content) => {
  expect(decodeFrame(fromServer(json))).toEqual({ act: 'a', content })
})

// `/w==` is the byte 255, which UTF-8 never contains; `5` parses but is no object.
test.each(['', 'x', 'xy', 'xy%%%z', fromServer('not json'), fromServer('5'), 'xy/w==z'])('%j is no frame', (text) => {
  expect(decodeFrame(text)).toBe(undefined)
})
