/*
 * Walks through the pages of an organisation and holds their figures against each other: the
 * number on a node's page must equal the rows of the list behind it. `mainCount` reads the one,
 * and `countRows` loads a list to its end for the other. `back` returns two pages by default, from
 * a list past its node, so each round ends where it began.
 */
import type { Page } from '@playwright/test'
import { expect, front, open, tap, test } from './phone'

const heading = (phone: Page) => front(phone).getByRole('heading', { level: 1 })

async function back(phone: Page, steps = 2) {
  for (let step = 0; step < steps; step++) {
    // The tap is done once the heading differs. Without that wait the second tap could hit the
    // page that is just leaving, and two neighbouring pages with the same heading would stall
    // here.
    const left = await heading(phone).innerText()
    await tap(phone, '返回')
    await expect(heading(phone)).not.toHaveText(left)
  }
  await phone.waitForTimeout(1000) // a page opens one other a second
}

/** Asks for every page of a list, and counts who is in it. */
async function countRows(phone: Page) {
  const rows = front(phone).getByRole('listitem')
  const end = front(phone).getByText('没有更多数据了')
  const more = front(phone).getByRole('button', { name: '上拉显示更多' })
  // A short list shows its end at once and a long one the button, so either will do.
  await expect(more.or(end)).toBeVisible()
  while (!(await end.isVisible())) {
    const count = await rows.count()
    await more.dispatchEvent('click') // a tap would scroll there, which asks for a page as well
    // Waits until rows have come or the end has. With 20 rows, the next round starts at 21 or
    // more; otherwise it would ask again before the answer, and the last `count` could fall short.
    await expect.poll(async () => (await end.isVisible()) || (await rows.count()) > count).toBe(true)
  }
  return rows.count()
}

/** The main figure of a node's page, once it has come. */
async function mainCount(phone: Page) {
  const figure = front(phone).locator('section.main .amount')
  // Until the figure is all digits it hasn't come, and `Number` would give 0 or NaN.
  await expect(figure).toHaveText(/^\d+$/)
  return Number(await figure.innerText())
}

test('a member looks through their roles, down to one of those they serve, and how that part grew', async ({
  member,
}) => {
  await open(member, 'html/common/power')
  await tap(member, '我是客服')
  for (const role of ['我是常务委员', '我是合伙人', '我是委员']) {
    await tap(member, role)
    await expect(heading(member)).toHaveText(role)
    const count = await mainCount(member)
    await tap(member, '查看所有')
    await expect(heading(member)).toHaveText(/名单$/)
    // The role is in both arrays so that a failure names it.
    expect([role, await countRows(member)]).toEqual([role, count])
    // The last list stays open, as somebody is picked from it below.
    if (role === '我是委员') break
    await back(member)
  }
  const somebody = front(member).getByRole('listitem').getByRole('button').first()
  // Rows that have just come aren't drawn yet, and would have no `innerText`.
  const name = (await somebody.locator('.title').textContent()) as string
  await somebody.tap()
  await expect(heading(member)).toHaveText(name)
  expect(await mainCount(member)).toBeGreaterThan(0)
  await tap(member, '查看统计')
  await expect(heading(member)).toHaveText('合伙人统计')
  // The Swedish form starts with the year, and the time zone decides which year it is around New
  // Year.
  const year = Number(new Date().toLocaleDateString('sv', { timeZone: 'Asia/Shanghai' }).slice(0, 4))
  const chart = (title: string) => front(member).getByRole('img', { name: title }).locator('svg')
  await expect(chart(`${year}年合伙人统计(单位:人)`)).toBeVisible()
  await tap(member, `${year}年`)
  await front(member)
    .getByText(`${year - 1}年`, { exact: true })
    .tap()
  await expect(chart(`${year - 1}年合伙人统计(单位:人)`)).toBeVisible()
})

test('the mobile office has a way to each of its tiles, and they agree on the figures', async ({ member }) => {
  await member.getByRole('button', { name: '移动办公' }).tap()
  await expect(heading(member)).toHaveText('移动办公')

  await tap(member, '数据统计')
  await expect(front(member)).toContainText(/实名用户总数:[\d.]+万人/)
  await tap(member, '股权统计')
  await expect(front(member)).toContainText(/已兑换总数:[\d.]+\(万股\)/)
  await back(member)

  await tap(member, '市场统计')
  await expect(heading(member)).toHaveText('超级管理员')
  const count = await mainCount(member)
  await tap(member, '查看所有')
  // The list's title carries the count too, so three figures have to agree: the node's, the
  // title's and the rows'.
  await expect(heading(member)).toHaveText(`常务委员名单(${count})`)
  expect(await countRows(member)).toBe(count)
  await back(member)

  await tap(member, '我的客服部')
  const partners = await mainCount(member)
  await tap(member, '查看所有')
  expect(await countRows(member)).toBe(partners)
  await back(member)

  await tap(member, '我是理事')
  const planners = await mainCount(member)
  await tap(member, '查看统计')
  // Here the rows of the statistics, not those of a list of names, must match the figure.
  expect(await countRows(member)).toBe(planners)
  await back(member)

  await tap(member, '我是常务理事')
  // The wider role must count more than the one before it, whose figure was kept for this.
  expect(await mainCount(member)).toBeGreaterThan(planners)
  await tap(member, /考证服务费/)
  await expect(heading(member)).toHaveText('常务理事考证服务费')
  expect(await countRows(member)).toBeGreaterThan(0)
  await back(member)

  await tap(member, '在线办公')
  await expect(member.getByRole('status')).toHaveText('敬请期待')
})
