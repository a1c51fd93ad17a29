/*
 * Checks that a drawn chart follows its data, and how far close values are moved apart.
 */
import { expect, test } from 'vitest'
import { h, ref } from 'vue'
import { pages } from '../../pages'
import { testPhone } from '../../testing'
import { keepApart } from './apart'
import CountChart from './CountChart.vue'

test('a chart writes out its names and counts, and follows them', async () => {
  const counts = ref([3, 14])
  pages['test/chart'] = () => ({
    render: () =>
      h(CountChart, {
        title: '本周统计',
        labels: ['周一', '周二'],
        series: [{ name: '注册用户', values: counts.value }],
      }),
  })
  const phone = testPhone()
  const page = await phone.visit('test/chart')
  await phone.pass(1000)
  for (const text of ['本周统计', '注册用户', '周一', '14']) expect(page.has(text)).toBe(true)
  counts.value = [3, 27]
  await phone.pass(1000)
  expect([page.has('14'), page.has('27')]).toEqual([false, true])
})

test('values of lines that come near each other move apart, the lowest below its point', () => {
  // The highest value, 180, equals the plot's 180 px, so the values read as px. At the second
  // place 98 drops by 21, 100 stays and 102 rises by 9 to 111, 11 px above it; at the first, 9
  // rises by 2 to clear the 0.
  expect(
    keepApart([
      [180, 100, 5, 0],
      ['0', 98, 5, 0],
      [9, 102],
    ]),
  ).toEqual([
    [0, 0, 0, 0],
    [0, -21, 0, 0],
    [2, 9],
  ])
})
