/*
 * Taps names on a page built with `pickPage` and checks which ids reach `submit`. `open` puts the
 * page into `pages`, visits it on a test phone that answers with `people`, and returns the spy
 * `send` along with both. The button's text counts the ticks, so tapping it by that text checks
 * the count too.
 */
import { expect, test, vi } from 'vitest'
import { pages } from '../../pages'
import { testPhone } from '../../testing'
import { pickPage } from './pick_page'

interface Person {
  id: number
  name: string
}
const people: Person[] = [
  { id: 1, name: '安若溪' },
  { id: 2, name: '陈望舒' },
  { id: 3, name: '周雨晴' },
]

/** A page for this test alone. */
async function open(one: boolean) {
  const send = vi.fn()
  pages['test/people'] = () =>
    pickPage<Person>(({ ask }) => ({
      title: '选择成员',
      one,
      fullPage: Number.POSITIVE_INFINITY,
      ask: () => ask('http://sappurl.test/people'),
      row: (it) => ({ round: true, title: it.name }),
      button: (count) => `确定(${count})`,
      submit: (chosen) => send(chosen.map(({ id }) => id)),
      reloadsOn: ['reload'],
    }))
  const phone = testPhone({ replies: { people: { data: people } } })
  return { phone, send, page: await phone.visit('test/people') }
}

// Ids arrive in list order, not tick order: ticking 3, then 1 sends [1, 3]. A second tap takes a
// tick away; with `one` the tick moves.
test.each([
  [false, ['周雨晴', '安若溪'], '确定(2)', [1, 3]],
  [false, ['周雨晴', '安若溪', '周雨晴'], '确定(1)', [1]],
  [true, ['周雨晴', '安若溪'], '确定(1)', [1]],
  [false, [], '确定(0)', []],
])('with one at most: %s, ticks on %j', async (one, ticks, done, sent) => {
  const { page, send } = await open(one)
  for (const name of ticks) await page.tap(name)
  await page.tap(done)
  expect(send).toHaveBeenCalledWith(sent)
})

test('ticks stay when the list comes anew, but for people who are no longer listed', async () => {
  const { phone, page } = await open(false)
  for (const name of ['安若溪', '周雨晴']) await page.tap(name)
  // The new reply lacks id 3, so the count falls from 2 to 1.
  phone.replies.people = { data: people.slice(0, 2) }
  await page.fire('reload')
  expect(page.has('周雨晴')).toBe(false)
  expect(page.has('确定(1)')).toBe(true)
})
