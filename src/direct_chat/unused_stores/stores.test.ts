/*
 * Runs both SQL chat stores, the `db` layer, the time formatter and the platform lists on a test
 * phone that is made anew before each test. The tests of `chat` create their table first, then
 * write through its methods and read the rows back. Much of what they expect follows from the
 * table declarations: which columns make two records the same row, which column is numbered, and
 * what an omitted field becomes.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { testPhone } from '../../testing'
import { chat } from './chat_tables'
import { db } from './db'
import { messageStore, ntNow } from './message_store'
import { platformLists } from './platform_lists'

let phone: ReturnType<typeof testPhone>
beforeEach(() => {
  phone = testPhone({ store: { client_id: '1' } })
  // Has to stay after `testPhone`, so that real timers are in force whatever clock that call sets
  // up.
  vi.useRealTimers() // the databases take time of their own
})

const ids = (rows: object[]) => rows.map((row) => (row as { id: number }).id)

test('several adds at once give each row its own id, and no row twice', async () => {
  await chat.friendsTable()
  const friend = (friends_client_id: number) => ({ client_id: 1, friends_client_id, mark_name: `${friends_client_id}` })
  // The five adds start together but name only three friends. The repeated 7 and 8 must neither
  // make a row nor use up a number, so the ids run 1, 2, 3.
  await Promise.all([7, 8, 7, 9, 8].map((id) => chat.friendsAdd(friend(id))))
  const { rows } = await chat.friendsIndex(1)
  expect(rows.map(({ id, friends_client_id }) => [id, friends_client_id])).toEqual([
    [1, 7],
    [2, 8],
    [3, 9],
  ])
  await chat.friendsDel(9)
  // Numbering goes on from the largest id present: with friend 9 gone that is 2, so friend 10 gets
  // id 3 again.
  await chat.friendsAdd(friend(10))
  expect(ids((await chat.friendsIndex(1)).rows)).toEqual([1, 2, 3])
})

test('only declared columns get into a statement', async () => {
  await chat.groupTable()
  // Pasted into an INSERT, the odd key would end the column list early. The whole record has to be
  // rejected, not just this field, which is why the index below stays empty.
  const odd = { client_id: 1, group_id: 3, 'group_name) SELECT 1 --': 'x' }
  await expect(chat.groupAdd(odd)).rejects.toThrow('no column')
  await expect(chat.dropTable('chat_group_list; --')).rejects.toThrow()
  expect((await chat.groupIndex(1)).rows).toEqual([])
})

test('a conversation is added once, and then gets every field of its record', async () => {
  await chat.chatTable()
  await chat.chatAdd({ is_group: 1, client_id: 1, group_id: 3, self: 0, content: '旧', count: 2 })
  // Same client and group as before, so row 1 is updated: the content is replaced, while the count
  // stays 2 because this record has none.
  await chat.chatAdd({ is_group: 1, client_id: 1, group_id: 3, self: 1, content: '新' })
  await chat.chatAdd({ client_id: 1, friends_client_id: 7, self: 1, content: '好' })
  await chat.chatAdd({ is_group: -1, client_id: 1, friends_client_id: 8 })
  const { rows } = await chat.chatIndex(1)
  expect(rows.map(({ id, content, count }) => [id, content, count])).toEqual([
    [1, '新', 2],
    [2, '好', 0],
  ])
  expect(await chat.chatEdit(1, 3, 1, { is_del: 1 })).toBe(1)
  expect(ids((await chat.chatIndex(1)).rows)).toEqual([2])
  // A conversation with `is_del` 1 is gone from `chatIndex`, yet `chatList` still finds it.
  expect([await chat.chatList(1, 3, 1), await chat.chatList(1, 9)]).toMatchObject([{ content: '新' }, undefined])
})

test('messages of two come by pages, newest first, whoever wrote them', async () => {
  await chat.friendsMsgTable()
  for (let id = 1; id <= 35; id++) {
    // Odd ids are written by 1 and even ones by 7, so 18 of the 35 go one way: `chatFriendsMsg`
    // gives those 18, `friendsMsgCount` all 35.
    const [client_id, friends_client_id] = id % 2 ? [1, 7] : [7, 1]
    await chat.friendsMsgAdd({ id, client_id, friends_client_id, content: `${id}` })
  }
  const page = async (number?: number) => ids((await chat.friendsMsgIndex(1, 7, number)).rows)
  // A page holds 30 rows: ids 35 to 6, then 5 to 1. A page number of -1 still gives a full page.
  expect([(await page()).at(0), (await page(-1)).length, await page(2)]).toEqual([35, 30, [5, 4, 3, 2, 1]])
  expect([await chat.friendsMsgCount(7, 1), (await chat.chatFriendsMsg(1, 7)).length]).toEqual([35, 18])
  expect((await chat.friendsMsgIndex(0, 7)).rows).toEqual([])
})

test('a call without what it needs says so in the log, and does nothing', async () => {
  const log = vi.spyOn(console, 'info').mockImplementation(() => {})
  await db._exec('CREATE TABLE t (id INTEGER, name TEXT)')
  const values = ['一']
  expect(await db.insertLastId('t', ['name'], values)).toBe(1)
  // `insertLastId` puts the new id at the front of the caller's own array.
  expect(values).toEqual([1, '一'])
  expect([await db.delete('t'), await db.update('t', ['name'], ['二'])]).toEqual([undefined, undefined])
  expect(log.mock.calls.flat()).toEqual(['请传入删除条件', '请传入修改条件或设置数组、内容数组'])
  expect([await db.count('t', { where: 'name=?', values: ['一'] }), await db.lastId('t')]).toEqual([1, 1])
  expect((await db.select('t', undefined, '0,1'))?.rows).toEqual([{ id: 1, name: '一' }])
  await expect(db.query('SELECT * FROM nowhere', [])).rejects.toMatchObject({ code: 1 })
})

test('the other store keeps one row for each pair, and numbers what they say', async () => {
  const store = messageStore()
  await expect(store.websql_GetMessageById(7)).rejects.toThrow()
  expect(phone.dialogs.text).toContain('error:数据库未打开')
  const pair = { friends_client_id: 7, client_id: 1 }
  const answers = [
    { ...pair, content: '一' },
    { ...pair, content: '二' },
  ].map(store.websql_Message_SetItem)
  // The first call adds the row and gives undefined; the second finds the pair's row and gives 1.
  // Both were passed to `map` as bare functions, so the method can't depend on `this`.
  expect(await Promise.all(answers)).toEqual([undefined, 1])
  expect(await store.websql_GetMessageById(7)).toMatchObject([{ content: '二', count: null }])

  const records = ['甲', '乙', '丙'].map((content, i) => ({
    ...pair,
    content,
    create_time: `2026-12-31 0${i}`,
    rowid: 0,
  }))
  await Promise.all(records.map(store.websql_InsertToChat))
  // Each insert writes the number it gave into the caller's record, over the 0.
  expect(records.map(({ rowid }) => rowid)).toEqual([1, 2, 3])
  // Row 1 changes from 甲 to 改 and now has the latest time, so it comes last in the full list and
  // first in the page, which runs newest first.
  expect(await store.websql_Chat_SetItem({ ...pair, content: '改', create_time: '2026-12-31 09' })).toBe(1)
  expect((await store.websql_GetChatById(7, 1))?.map(({ content }) => content)).toEqual(['乙', '丙', '改'])
  expect((await store.websql_GetChatPagination(7, 1))?.map(({ rowid }) => rowid)).toEqual([1, 3])
  expect([await store.websql_DeleteChatByid(3), await store.websql_GetChatById(8, 1)]).toEqual(['删除成功', undefined])
})

test.each([
  ['', '2021-03-05 09:07:03.045'],
  ['year,week', '2021年3月5日 09:07:03 周五'],
  ['onlyNum', '20210305090703045'],
  ['week', '2021-03-05 09:07:03.045 周五'],
])('a time in the form %j', (form, text) => {
  expect(ntNow(form, new Date(2021, 2, 5, 9, 7, 3, 45))).toBe(text)
})

test('each platform has its own lists, and all the same friends of late', () => {
  const lists = platformLists()
  lists.init(1)
  lists.add_friend_list([{ id: 1 }])
  lists.add_old_friend({ friends_client_id: 7 })
  // The array that was added is stored as one entry, hence the double brackets.
  expect([phone.stored('1_friendList_1'), lists.group_index_list()]).toEqual(['[[{"id":1}]]', []])
  lists.init(2)
  expect([lists.friend_index_list(), lists.old_friends_list()]).toEqual([[], [{ friends_client_id: 7 }]])
})
