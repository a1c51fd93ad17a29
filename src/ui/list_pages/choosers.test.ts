import { expect, test } from 'vitest'
import { pages } from '../../pages'
import { testPhone } from '../../testing'
import { listPage } from './list_page'

const KINDS = [
  { text: '我提交的', value: 2 },
  { text: '我接收的', value: 1 },
]
const STATES = [
  { text: '待审批', value: 0 },
  { text: '已通过', value: 3 },
]

test('what is chosen over a list goes into its calls, its rows and their taps', async () => {
  pages['test/matters'] = () =>
    listPage<{ id: number }>(({ ask, toast }) => ({
      title: '审批列表',
      fullPage: 1,
      choose: [{ options: KINDS, first: 1 }, { options: STATES }],
      ask: (page, _, kind, state) => ask('http://sappurl.test/matters', { page, kind, state }),
      row: ({ id }, _, kind) => ({ title: `${kind}号类型的第${id}件` }),
      tap: ({ id }, _, kind, state) => toast([id, kind, state].join()),
    }))
  const phone = testPhone({ replies: { matters: { data: [{ id: 7 }] } } })
  const page = await phone.visit('test/matters')
  await page.tap('上拉显示更多')
  await page.tap('待审批')
  await page.tap('已通过')
  await page.tap('我接收的')
  await page.tap('我提交的')
  expect(phone.requests.map(({ fields: { page, kind, state } }) => [page, kind, state].join())).toEqual([
    '1,1,0',
    '2,1,0',
    '1,1,3',
    '1,2,3',
  ])
  await page.tap('2号类型的第7件')
  expect(phone.toasts).toEqual(['7,2,3'])
})
