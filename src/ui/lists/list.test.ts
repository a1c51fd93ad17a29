/*
 * Drives `createList` without a page or a server: `play` records each request in `asked` and
 * leaves it open until the test answers it. So answers can come late, out of order or not at all,
 * and the flags can be checked in between. Most tests use `pull`, which asks for the next page and
 * answers at once; those about overlapping requests call the list's methods and answer by place in
 * `asked`. Places count requests, not pages.
 */
import { expect, test } from 'vitest'
import type { Reply } from '../../common/server/reply'
import { createList, type ListSource, noMore } from './list'

type Given = Reply | null | undefined
/**
 * Called without numbers it gives an empty page, which is an answer and no refusal.
 */
const bring = (...data: number[]) => ({ err_code: 0, msg: '', ok: true, data }) as Reply
const refuse = (msg: string) => ({ err_code: 1, msg, ok: false }) as Reply
/**
 * Both are falsy, so `load` treats either as no answer: rows and the count of received pages stay
 * as they were.
 */
const [LOST, NOTHING] = [undefined, null]

/** A list whose answers are given by the test, in any order. */
function play(source: Partial<ListSource<number>> = {}) {
  // `shown` is the second argument of `ask`: the rows as the server sent them, repeats included,
  // which can be more than the list displays.
  const asked: { page: number; shown: readonly number[]; answer: (reply: Given) => Promise<void> }[] = []
  const said: string[] = []
  const list = createList<number>(
    {
      fullPage: 2,
      ask: (page, shown) =>
        new Promise((done) => {
          asked.push({
            page,
            shown,
            answer: async (reply) => {
              done(reply)
              // A timer runs after all pending promise steps, so `load` has stored the reply by
              // the time `answer` is done.
              await new Promise((later) => setTimeout(later))
            },
          })
        }),
      ...source,
    },
    (text) => said.push(text),
  )
  /** Pulls, and answers if that asked for a page. */
  async function pull(reply: Given) {
    // `more` reaches `ask` before its first await, so a request shows in `asked` right after the
    // call. If the list is loading or has ended, nothing is added and the reply goes unused.
    const before = asked.length
    void list.more()
    if (asked.length > before) await asked.at(-1)?.answer(reply)
  }
  return { list, asked, said, pull, pages: () => asked.map(({ page }) => page) }
}

test('pages are asked for one by one until a short one ends the list', async () => {
  const { list, asked, said, pull, pages } = play({ says: ({ last }) => last && noMore })
  // A full page has 2 rows here, so the single 5 ends the list and the fourth reply is never asked
  // for.
  for (const reply of [bring(1, 2), bring(3, 4), bring(5), bring(6, 7)]) await pull(reply)
  expect(pages()).toEqual([1, 2, 3])
  expect(asked[2].shown).toEqual([1, 2, 3, 4])
  expect(list.rows.value).toEqual([1, 2, 3, 4, 5])
  expect(said).toEqual([noMore])
})

test('what new entries have pushed onto the next page stands there once, and ends nothing', async () => {
  // The list doesn't look into its rows except for an `id`, so objects can pass as numbers here.
  const entry = (id: number | undefined, coins = 1) => ({ id, coins }) as unknown as number
  // Repeats count towards `rows` and `total`. Page 2 brings nothing new, yet its 2 rows keep the
  // list open; page 4 makes the total 8 and ends it.
  const { list, asked, pull, pages } = play({ ends: ({ total, rows }) => rows.length < 2 || total > 7 })
  await pull(bring(entry(9), entry(8)))
  await pull(bring(entry(9), entry(8)))
  expect(list.rows.value).toEqual([entry(9), entry(8)])
  // Another state of the same is news; without an id two may be alike.
  await pull(bring(entry(8, 2), entry(undefined)))
  await pull(bring(entry(undefined), entry(7)))
  expect(list.rows.value).toEqual(
    [9, 8].map((id) => entry(id)).concat(entry(8, 2), entry(undefined), entry(undefined), entry(7)),
  )
  // The fourth request was given 6 sent rows, though only 4 stood in the list then: page 2 had
  // repeated both of page 1.
  expect([pages(), asked[3].shown.length, list.hasEnded.value]).toEqual([[1, 2, 3, 4], 6, true])
})

test('while a page is on its way, a pull asks for nothing', async () => {
  const { list, asked, pages } = play()
  void list.more()
  void list.more()
  expect([list.isStarting.value, list.isLoading.value]).toEqual([true, true])
  await asked[0].answer(bring(1, 2))
  expect([list.isStarting.value, list.isLoading.value]).toEqual([false, false])
  expect(pages()).toEqual([1])
})

// The last column holds the pages asked for. A refused or lost page isn't counted as received, so
// page 2 comes up twice where the list stays open; replies left over after the end are not used.
test.each<[string, Partial<ListSource<number>>, Given[], number[]]>([
  ['a refusal ends the list', {}, [bring(1, 2), refuse('无'), bring(3, 4)], [1, 2]],
  [
    'after a refusal that leaves it open the same page is asked for again',
    { ends: () => false },
    [bring(1, 2), refuse('无'), bring(3, 4), bring(5, 6)],
    [1, 2, 2, 3],
  ],
  ['after a lost connection the same page is asked for again', {}, [bring(1, 2), LOST, bring(3, 4)], [1, 2, 2]],
  ['an answer that never was one ends nothing', {}, [bring(1, 2), NOTHING, bring(3, 4)], [1, 2, 2]],
  ['rows that come whole come once', { fullPage: Number.POSITIVE_INFINITY }, [bring(1, 2, 3), bring(4)], [1]],
  [
    'the end can hang on all rows so far',
    { ends: ({ total }) => total > 3 },
    [bring(1), bring(2), bring(3, 4), bring(5)],
    [1, 2, 3],
  ],
])('%s', async (_, source, replies, expected) => {
  const { pull, pages } = play(source)
  for (const reply of replies) await pull(reply)
  expect(pages()).toEqual(expected)
})

// With `err_code` 0 such data is no refusal: it counts as 0 rows, fewer than 2, and so ends the
// list.
test.each([null, '', {}, 'abc', 7])('%j in place of rows is an empty list', async (data) => {
  const { list, pull } = play()
  await pull({ ...bring(), data })
  expect([list.rows.value, list.hasEnded.value, list.refusal.value]).toEqual([[], true, undefined])
})

test('rows that come by their numbers, because one was taken out, are a list', async () => {
  const { list, pull } = play()
  await pull({ ...bring(), data: { 0: 4, 2: 5, 10: 6 } })
  expect(list.rows.value).toEqual([4, 5, 6])
})

test('what the server says when it refuses is told once, and kept until rows come', async () => {
  const told: string[] = []
  const { list, asked, pull } = play({ refused: (msg) => told.push(msg) })
  await pull(refuse('没有权限'))
  expect([list.refusal.value, list.isMissed.value]).toEqual(['没有权限', false])
  // The refusal has ended the list, so `more` would ask for nothing; `restart` clears that first.
  const restarted = list.restart()
  await asked[1].answer(bring(1))
  expect(await restarted).toMatchObject({ page: 1, refused: false, last: true })
  expect([list.refusal.value, told]).toEqual([undefined, ['没有权限']])
})

test('a refusal to fetch them anew leaves no rows', async () => {
  const { asked, list, pull } = play()
  await pull(bring(1, 2))
  // Page 1 starts from no rows, so a refusal leaves none, unlike a refused later page, which keeps
  // those before it.
  void list.askFirstPage()
  await asked[1].answer(refuse('无'))
  expect([list.rows.value, list.hasEnded.value]).toEqual([[], true])
})

test('another filter empties the list and drops the answer to the older one', async () => {
  const { list, asked, pull, pages } = play()
  await pull(bring(1, 2))
  void list.more()
  void list.restart()
  expect([list.rows.value, list.isStarting.value]).toEqual([[], true])
  // This answers page 2 of the older filter. It must neither add rows nor clear `isLoading`, which
  // now belongs to the request that `restart` made.
  await asked[1].answer(bring(3, 4))
  expect([list.rows.value, list.isLoading.value]).toEqual([[], true])
  await asked[2].answer(bring(8, 9))
  await pull(bring(10))
  expect(list.rows.value).toEqual([8, 9, 10])
  expect(pages()).toEqual([1, 2, 1, 2])
})

test.each([LOST, NOTHING])(
  'a refreshed list shows its rows until new ones come, and says when %s came',
  async (missed) => {
    const { list, asked, pull } = play()
    await pull(bring(1, 2))
    await pull(bring(3))
    void list.askFirstPage()
    // Pages have been received before, so this isn't a start, and the old rows stay in view.
    expect([list.rows.value, list.isStarting.value]).toEqual([[1, 2, 3], false])
    await asked[2].answer(bring(9, 8))
    expect([list.rows.value, list.hasEnded.value]).toEqual([[9, 8], false])
    void list.askFirstPage()
    await asked[3].answer(missed)
    expect([list.rows.value, list.isOld.value]).toEqual([[9, 8], true])
    // Page 2 joins rows that may be out of date, so the mark stays; only an answer to a load that
    // began at page 1 removes it.
    await pull(bring(7))
    expect(list.isOld.value).toBe(true)
    void list.askAgain()
    // Two pages are received by now, so `askAgain` asks for pages 1 and 2, the second only after
    // the first is answered.
    for (const place of [5, 6]) await asked[place].answer(bring(6, 5))
    expect(list.isOld.value).toBe(false)
  },
)

test('asked again, a list keeps all its rows until all of them have come anew', async () => {
  const { list, asked, pull, pages } = play()
  // Before any first call there is nothing to repeat, so this adds no request.
  await list.askAgain()
  for (const reply of [bring(1, 2), bring(3, 4)]) await pull(reply)
  void list.askAgain()
  await asked[2].answer(bring(5, 6))
  expect([list.rows.value, list.isLoading.value]).toEqual([[1, 2, 3, 4], true])
  await asked[3].answer(bring(7, 8))
  expect([list.rows.value, list.isLoading.value, pages()]).toEqual([[5, 6, 7, 8], false, [1, 2, 1, 2]])
  void list.askAgain()
  await asked[4].answer(bring(5, 6))
  // With page 2 lost, the new page 1 is dropped too, so old and new rows never mix. Still 2 pages
  // count as received, and the next pull asks for page 3.
  await asked[5].answer(LOST)
  expect(list.rows.value).toEqual([5, 6, 7, 8])
  await pull(bring(9))
  expect(list.rows.value).toEqual([5, 6, 7, 8, 9])
})

test('a tab that comes into view asks only while it has no rows', async () => {
  const { list, asked, pages } = play()
  void list.open()
  // The first request is still under way, so this one asks for nothing.
  void list.open()
  await asked[0].answer(bring())
  // The empty answer has ended the list, but `open` goes by the missing rows and starts over at
  // page 1.
  void list.open()
  await asked[1].answer(bring(1))
  void list.open()
  expect(pages()).toEqual([1, 1])
})

test('a first call that brings no answer can be repeated', async () => {
  const { list, asked, pull } = play()
  await pull(LOST)
  // Nothing was ever received, so the list is missed rather than old.
  expect([list.isMissed.value, list.isStarting.value]).toEqual([true, false])
  void list.restart()
  expect([list.isMissed.value, list.isStarting.value]).toEqual([false, true])
  await asked[1].answer(bring(1, 2))
  expect(list.rows.value).toEqual([1, 2])
})
