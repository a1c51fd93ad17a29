/*
 * Drives the key-value store against a disk that is a plain map, to show what reaches the disk, in
 * which writes, and what a new store finds there. A restart is played by building a second store
 * on the same disk. Changes go out only after the step that made them, so tests await `saved()`
 * before they look at the disk's places. The disk can be told to refuse or to hang, and long lists
 * are compared with ordinary arrays.
 */
import { describe, expect, test, vi } from 'vitest'
import type { Disk } from './disk'
import { createStore } from './store'

/**
 * A disk in memory: `refuses` makes it fail, `hold()` keeps a write under way until the function it gives is called.
 */
function memoryDisk() {
  const places = new Map<string, string>()
  const writes: string[][] = []
  let gate = Promise.resolve()
  const disk = {
    places,
    writes,
    refuses: false,
    // Built anew at each access, so a second store sees what the first has written. Spreading the
    // disk reads it once and fixes the result.
    get found() {
      return [...places].map(([place, text]): [string, () => unknown] => [place, () => text])
    },
    hold() {
      let open = () => {}
      gate = new Promise((done) => {
        open = done
      })
      return open
    },
    async write(changes: Parameters<Disk['write']>[0]) {
      // Noted before the gate and the refusal, so held and refused attempts count too.
      writes.push(changes.map(([place]) => place))
      await gate
      if (disk.refuses) throw new Error('存储空间已满')
      for (const [place, text] of changes) text === undefined ? places.delete(place) : places.set(place, text)
    },
  }
  return disk
}

const numbers = (length: number, from = 0) => Array.from({ length }, (_, index) => ({ id: from + index }))

test('what was written, changed and deleted is so after a restart', async () => {
  const disk = memoryDisk()
  const store = createStore({}, disk)
  store.set('name', '林')
  store.set('name', '林晓')
  // The place is ":odd:key\n1": only its first colon separates the piece number from the key, and
  // the key may hold a line break.
  store.set('odd:key\n1', '[1, 2]')
  store.set('gone', '1')
  store.delete('gone')
  // Makes three pieces, of 100, 100 and 50 records.
  store.list('chat').push(...numbers(250))
  await store.saved()

  const next = createStore({}, disk)
  expect(next.keys().sort()).toEqual(['chat', 'name', 'odd:key\n1'])
  expect([next.get('name'), next.get('odd:key\n1'), next.get('gone')]).toEqual(['林晓', '[1, 2]', null])
  expect(next.get('chat')).toBe(JSON.stringify(numbers(250)))

  next.clear()
  await next.saved()
  expect(disk.places.size).toBe(0)
})

test('while a write is under way only the newest text of a key waits for the next one', async () => {
  const disk = memoryDisk()
  const store = createStore({}, disk)
  const finish = disk.hold()
  store.set('count', '0')
  // Without this wait the write would not have begun, and all 101 texts would merge into a single
  // write.
  await vi.waitFor(() => expect(disk.writes).toHaveLength(1))
  for (let count = 1; count <= 100; count++) store.set('count', `${count}`)
  finish()
  await store.saved()
  expect(disk.writes).toHaveLength(2)
  expect(disk.places.get(':count')).toBe('100')
})

test('a refused write is told once, fails saved(), and goes out again with the next one', async () => {
  const disk = memoryDisk()
  const tell = vi.fn()
  const store = createStore({}, disk, tell)
  disk.refuses = true
  store.set('a', '1')
  await expect(store.saved()).rejects.toThrow('存储空间已满')
  // This write carries "a" again beside "b". It fails as well, but the member hears of it only
  // after a write has succeeded in between.
  store.set('b', '2')
  await expect(store.saved()).rejects.toThrow()
  expect(tell).toHaveBeenCalledExactlyOnceWith('存储空间已满，新的内容还没有保存，现在关闭应用会丢失')
  expect(store.get('a')).toBe('1')

  disk.refuses = false
  store.set('c', '3')
  await store.saved()
  expect([...disk.places.keys()].sort()).toEqual([':a', ':b', ':c'])
})

test('what a full disk had not yet taken at the start goes out again, with a deletion', async () => {
  const disk = memoryDisk()
  disk.places.set(':gone', '1')
  // `found` lacks ":gone" while the disk still has it: the store knows no text for that place, so
  // it goes out as a deletion.
  const store = createStore({}, { ...disk, found: [[':note', () => '最后一句']], unsaved: [':note', ':gone'] })
  await store.saved()
  expect([...disk.places]).toEqual([[':note', '最后一句']])
})

test('a full disk lets go of what is deleted, but of nothing that is to be replaced', async () => {
  const disk = memoryDisk()
  const store = createStore({}, disk)
  for (const key of ['session', 'chat']) store.set(key, '[1]')
  await store.saved()
  const { write } = disk
  disk.write = async (changes) => {
    // Only a write that carries some text is refused; one of mere deletions gets through.
    disk.refuses = changes.some(([, text]) => text !== undefined)
    return write(changes)
  }
  store.set('note', 'new')
  store.list('chat').push(2) // now in pieces
  store.delete('session')
  await expect(store.saved()).rejects.toThrow('存储空间已满')
  // The retry deletes ":session" alone. ":chat" was to be deleted too, but "0:chat" has the same
  // key and could not be written, so the old text stays.
  expect([...disk.places]).toEqual([[':chat', '[1]']])
})

describe('a long list', () => {
  test('reads like the array that it is', () => {
    const all = numbers(250)
    const list = createStore({ chat: JSON.stringify(all) }).list<{ id: number }>('chat')
    expect(list).toHaveLength(250)
    // 99 and 100 lie on both sides of a cut between pieces. -1 becomes a slice from 249 to the
    // end, while 250 and -251 lie outside and give undefined.
    for (const index of [0, 99, 100, 249, 250, -1, -250, -251])
      expect(list.at(index), `at ${index}`).toEqual(all.at(index))
    const cuts: [number, number?][] = [
      [0],
      [-30],
      [-300],
      [95, 105],
      [100, 200],
      [0, -240],
      [240, 999],
      [300],
      [20, 10],
      [0, -300],
    ]
    // From 95 to 105 takes five records from piece 0 and five from piece 1. An end of -300 becomes
    // -50, so no piece is read.
    for (const [from, to] of cuts) expect(list.slice(from, to), `${from} to ${to}`).toEqual(all.slice(from, to))
    expect(list.findLastIndex(({ id }) => id < 150)).toBe(149)
    expect(list.findLastIndex(({ id }) => id < 0)).toBe(-1)
  })

  test('one more record or a changed one writes little, however many there are', async () => {
    const disk = memoryDisk()
    // This text is longer than the limit of 20,000 characters, so it is cut at the start: 101
    // pieces, the last with 50 records.
    const store = createStore({ chat: JSON.stringify(numbers(10_050)) }, disk)
    await store.saved()
    disk.writes.length = 0
    const list = store.list('chat')

    list.push({ id: 10_050 })
    await store.saved()
    list.replace(5000, { id: -1 })
    await store.saved()
    // A page that writes the whole list back, with one record changed, is no exception.
    store.set('chat', store.get('chat')!.replace('{"id":7}', '{"id":7,"is_ddel":1}'))
    await store.saved()
    // Record 10,050 falls into piece 100 and record 5000 into piece 50. Setting the whole text
    // cuts it again, but pieces that are equal to the stored ones are not written.
    expect(disk.writes).toEqual([['100:chat'], ['50:chat'], ['0:chat']])
    expect([list.at(-1), list.at(5000), list.at(7)]).toEqual([{ id: 10_050 }, { id: -1 }, { id: 7, is_ddel: 1 }])
  })

  test('what is read can be changed without changing the store', () => {
    const store = createStore({ chat: '[{"id":1}]' })
    store.list<{ id: number }>('chat').at(0)!.id = 2
    expect(store.get('chat')).toBe('[{"id":1}]')
  })

  test('begins with the first record, can be replaced by a text and be a list again', async () => {
    const disk = memoryDisk()
    const store = createStore({}, disk)
    const list = store.list('chat')
    expect([list.length, store.get('chat')]).toEqual([0, null])
    // Pushing nothing still writes one empty piece, which turns a missing key into an empty list.
    list.push()
    expect(store.get('chat')).toBe('[]')
    list.push(...numbers(101))
    store.set('chat', '[{"id":"new"}]')
    expect(list.slice(0)).toEqual([{ id: 'new' }])
    list.push({ id: 'more' })
    await store.saved()
    // The 101 records had filled two pieces; setting the shorter text has also removed "1:chat".
    expect([...disk.places]).toEqual([['0:chat', '[{"id":"new"},{"id":"more"}]']])
  })

  test('a text that is no array stays as it is', () => {
    // The last text is over the length limit, so the store tries to cut it even before its use as
    // a list, fails to parse it and keeps it whole.
    for (const text of ['hello', '{"a":[1]}', '[damaged', `[${'x'.repeat(30_000)}`]) {
      const store = createStore({ key: text })
      const list = store.list('key')
      expect(list.slice(0)).toEqual([])
      expect(() => list.push(1)).toThrow('no list')
      expect(store.get('key')).toBe(text)
    }
  })

  test('a damaged piece takes only its own records along', async () => {
    const disk = memoryDisk()
    const before = createStore({}, disk)
    before.list('chat').push(...numbers(250))
    await before.saved()
    disk.places.set('1:chat', disk.places.get('1:chat')!.slice(0, 50))
    // A place without a colon is skipped at the start. The number below is dropped at its first
    // reading, as it is no text.
    disk.places.set('garbage', '1')
    disk.places.set(':number', 5 as never)

    const store = createStore({}, disk)
    expect(store.get('number')).toBe(null)
    const list = store.list('chat')
    // Piece 1 has no records left but still stands for indexes 100 to 199, so the records from 200
    // on keep their places.
    expect(list.slice(90, 210)).toEqual([...numbers(10, 90), ...numbers(10, 200)])
    expect([list.at(150), list.at(249)]).toEqual([undefined, { id: 249 }])
    list.push({ id: 250 })
    // Reading the whole text puts an empty piece in place of the damaged one, and joining leaves
    // it out: 100 and 51 records remain.
    expect(JSON.parse(store.get('chat')!)).toEqual([...numbers(100), ...numbers(51, 200)])
  })
})

test('what the app changes as it is closed is kept at once, and only then', async () => {
  const disk = memoryDisk()
  const kept = vi.fn()
  const store = createStore({}, { ...disk, found: [], keep: kept })
  const open = disk.hold()
  store.set('first', '1')
  await Promise.resolve()
  expect(kept).not.toHaveBeenCalled()
  dispatchEvent(new Event('pagehide'))
  store.set('last', '2')
  await Promise.resolve()
  // Both the changes that wait and those in the held write are kept, since neither is surely on
  // the disk yet.
  expect(kept).toHaveBeenLastCalledWith([
    [':first', '1'],
    [':last', '2'],
  ])
  dispatchEvent(new Event('pageshow'))
  // Coming back hands over an empty list, though the write is still held: the app is open again
  // and can finish it.
  expect(kept).toHaveBeenLastCalledWith([])
  open()
})
