/*
 * Checks that the latest load of a record is the one that counts, and that an empty reply gives no
 * record, both on a notice page and in useRecord itself.
 */
import { expect, test } from 'vitest'
import { replyWith } from '../../common/server/reply'
import { testPhone } from '../../testing'
import { useRecord } from './record'

test('an answer that comes late tells nothing new', async () => {
  const phone = testPhone()
  const answers: ((state: string) => void)[] = []
  const load = () =>
    new Promise<ReturnType<typeof replyWith>>((done) => answers.push((state) => done(replyWith(state))))
  const { record, isLoading, askAgain } = useRecord<string>(await phone.blankPage(), { load })
  void askAgain()
  // The first answer belongs to the load that useRecord starts by itself, the second to askAgain.
  // Answering the newer one first makes the older one late, so it must be dropped.
  answers[1]('已投票')
  await phone.pass()
  answers[0]('待投票')
  await phone.pass()
  expect([record.value, isLoading.value]).toEqual(['已投票', false])
})

test.each([null, '', []])('%j in place of a record is none', async (data) => {
  const phone = testPhone({ replies: { 'NewsInfo/NoticeShow': { data } } })
  const article = await phone.visit('html/common/notice/details', { index: 1 })
  expect(article.text).toBe('公告详情暂无内容')
  const { record } = useRecord(await phone.blankPage(), { load: async () => replyWith(data) })
  await phone.pass()
  expect(record.value).toBeUndefined()
})
