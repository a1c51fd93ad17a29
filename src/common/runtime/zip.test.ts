/*
 * Unpacks an archive by hand, with Node's own inflate and checksum, so that a mistake in the
 * packer can't hide behind a matching reader. It goes from the end record to the directory, and
 * from there to each file.
 */
import { crc32, inflateRawSync } from 'node:zlib'
import { expect, test } from 'vitest'
import { zip } from './zip'

test('packs files so that others can unpack them', async () => {
  const texts = { 'a.txt': '你好'.repeat(50), '夹/b.txt': '' }
  const files = Object.entries(texts).map(([name, text]) => ({ name, content: new Blob([text]) }))
  const bytes = Buffer.from(await (await zip(files)).arrayBuffer())

  // The end record takes 22 bytes when no archive comment follows.
  const end = bytes.length - 22
  let place = bytes.readUInt32LE(end + 16)
  const unpacked = Array.from({ length: bytes.readUInt16LE(end + 10) }, () => {
    const [crc, packed, nameLength, start] = [
      bytes.readUInt32LE(place + 16),
      bytes.readUInt32LE(place + 20),
      bytes.readUInt16LE(place + 28),
      bytes.readUInt32LE(place + 42),
    ]
    const name = bytes.toString('utf8', place + 46, place + 46 + nameLength)
    // Counts on a local header without extra fields.
    const from = start + 30 + nameLength
    const content = inflateRawSync(bytes.subarray(from, from + packed))
    place += 46 + nameLength
    return [name, content.toString(), crc === crc32(content)]
  })
  expect(unpacked).toEqual(Object.entries(texts).map(([name, text]) => [name, text, true]))
  // The directory must end exactly where the end record begins.
  expect(place).toBe(end)
})
