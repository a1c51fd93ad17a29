/*
 * Feeds pieces of text to one joiner and compares the frames that it hands on, in order.
 */
import { expect, test } from 'vitest'
import { joinFrames } from './json_frames'

// The piece 5 is valid JSON but no object, so it is appended and num becomes 15. Two frames in one
// piece don't parse together and stay pending until {"act":"c"} replaces them.
test.each([
  ['one piece', ['{"act":"a"}'], ['a']],
  ['a frame in pieces, one of which is JSON by itself', ['{"num":1', '5', ',"act":"a"', '}'], ['a']],
  ['a whole frame while another is pending', ['{"act":"lo', '{"act":"a"}', 'st"}', '{"act":"b"}'], ['a', 'b']],
  ['two frames in one piece, until a whole one comes', ['{"act":"a"}{"act":"b"}', '{"act":"c"}'], ['c']],
  ['lists and texts', ['["a"]', '"b"', 'null'], []],
])('of %s come', (_what, pieces, acts) => {
  const heard: unknown[] = []
  const join = joinFrames(({ act }) => heard.push(act))
  for (const piece of pieces) join(piece)
  expect(heard).toEqual(acts)
})
