/*
 * Trades coins on the exchange and checks after each step what the accounts hold and what is
 * frozen in them. `figures` takes the balances at the start, `order` fills in and confirms a
 * purchase or sale, and `says` compares the page with the starting figures plus the expected
 * change. The first test places orders that stay open and cancels them; the second sells borrowed
 * coins and returns them. Both need the trading centre in front whenever they compare, hence the
 * steps back before it.
 */
import type { Page } from '@playwright/test'
import { back, expect, front, open, pay, read, tap, test } from './phone'

/** The trading centre, which has to be in front, says so much of coins and yuan. */
const says = (phone: Page, [coins, frozenCoins]: number[], [yuan, frozenYuan]: number[]) =>
  expect(front(phone)).toContainText(
    `金币账户${coins}冻结金币:${frozenCoins}资金账户${yuan.toFixed(2)}冻结资金:${frozenYuan.toFixed(2)}`,
  )

/** What it says at first. */
async function figures(phone: Page) {
  // The text is read once without a retry, so this waits until a number has followed the label.
  await expect(front(phone)).toContainText(/资金账户\d/)
  const text = await front(phone).innerText()
  // Takes the number right after a label, with or without space between: "冻结资金: 3.00" gives 3. The
  // label becomes part of a pattern, so special characters in it would need escaping.
  const after = (label: string) => Number(new RegExp(`${label}\\s*([\\d.]+)`).exec(text)?.[1])
  return {
    coins: [after('金币账户'), after('冻结金币:')],
    yuan: [after('资金账户'), after('冻结资金:')],
    average: after('昨日均价:'),
  }
}

/**
 * The count has to be a multiple of 100 and the price between 0.01 and 1, as the fields themselves
 * say. The total is checked before the order is confirmed: 300 coins at 0.01 must show 3.00.
 */
async function order(phone: Page, verb: '买入' | '卖出', count: number, price: number) {
  await front(phone).getByPlaceholder(`${verb}数量(100的整数倍)`).fill(`${count}`)
  await front(phone).getByPlaceholder(`${verb}单价(0.01至1)`).fill(price.toFixed(2))
  await tap(phone, /^确定(并付款|卖出)$/)
  await expect(front(phone)).toContainText(`总价${(count * price).toFixed(2)}元`)
  await tap(phone, '确定')
  await read(phone, '委托成功')
}

/** Moves the window of the price chart to later hours. */
async function lookLater(phone: Page) {
  const chart = front(phone).getByRole('img', { name: '均价' })
  await expect(chart.getByText('14:00')).toBeVisible()
  await expect(chart.getByText('16:00')).toBeHidden()
  await phone.waitForTimeout(1000) // a press on what has only just come does not count
  // Dragging from 300 to 60 pulls the chart 240 pixels to the left, which brings the later hours
  // in from the right.
  await chart.hover({ position: { x: 300, y: 120 } })
  await phone.mouse.down()
  await chart.hover({ position: { x: 60, y: 120 } })
  await phone.mouse.up()
  await expect(chart.getByText('16:00')).toBeVisible()
}

test('coins go to the exchange; an order binds what it needs until it is cancelled', async ({ member: phone }) => {
  await tap(phone, '我的资产')
  await tap(phone, /^数字资产/)
  await tap(phone, /金币\(个\)$/)
  /** In the original account, and in the one that trades. */
  const held = async () =>
    [...(await front(phone).innerText()).matchAll(/金币总数\s*(\d+)/g)].map(([, count]) => Number(count))
  // The page may still be loading, so the two totals are taken only when both are there.
  await expect.poll(held).toHaveLength(2)
  const [kept, trading] = await held()
  await tap(phone, '转至交易账户')
  await front(phone).getByPlaceholder('请输入转入数量').fill('300')
  await tap(phone, '确定转入')
  await tap(phone, '确定')
  await pay(phone, '123456')
  await read(phone, '转入成功')
  await expect.poll(held).toEqual([kept - 300, trading + 300])

  await tap(phone, '金币交易')
  await pay(phone, '123456')
  const { coins, yuan } = await figures(phone)
  expect(coins[0]).toBe(trading + 300)
  await tap(phone, '卖出')
  // The highest price for selling and, below, the lowest for buying keep both orders unmatched,
  // which the cancelling further down depends on.
  await order(phone, '卖出', 200, 1)
  await says(phone, [coins[0], coins[1] + 200], yuan)
  await tap(phone, '买入')
  await order(phone, '买入', 300, 0.01)
  // The purchase freezes 300 × 0.01 = 3 yuan, while the 200 coins of the sale stay frozen beside
  // it. The account totals themselves don't move.
  await says(phone, [coins[0], coins[1] + 200], [yuan[0], yuan[1] + 3])

  for (const [button, list, state] of [
    ['卖出', '卖出记录', '待匹配卖出'],
    ['买入', '订单列表', '待匹配买入'],
  ]) {
    await tap(phone, button)
    await tap(phone, list)
    // This finds the first entry anew each time, so after the cancelling it reads the state that
    // the list shows then.
    const latest = front(phone).getByRole('listitem').first()
    await expect(latest).toContainText(state)
    await latest.getByRole('button', { name: '撤销' }).tap()
    await phone.getByRole('dialog').getByRole('button', { name: '确认' }).tap()
    await read(phone, '撤销成功')
    await expect(latest).toContainText('已取消')
    // Once out of the list and once out of the order form, back to the trading centre that the
    // next round and `says` need.
    await back(phone)
    await back(phone)
  }
  await says(phone, coins, yuan)
})

test('borrowed coins are sold, bought back, and the loan is repaid to the end', async ({ member: phone }) => {
  await open(phone, 'html/common/mcb_transaction/index')
  const { coins, yuan, average } = await figures(phone)
  await lookLater(phone)
  // The credit stands in the name of a picture. Borrowing 1000 coins lowers it from 89,300 to
  // 88,300, and returning them restores it.
  const credit = (sum: number) => expect(front(phone).getByRole('img', { name: `我的可用额度 ${sum}` })).toBeVisible()
  await tap(phone, '借币')
  await credit(89_300)
  await tap(phone, '我要借币')
  await phone.getByText('勾选代表同意').tap()
  await order(phone, '卖出', 1000, average)
  await credit(88_300)

  await tap(phone, '查看明细')
  await front(phone).getByRole('tab', { name: '待还币' }).tap()
  // The loan is found by its amount in whichever tab is open, so the same locator serves for the
  // unpaid loan and later for the repaid one.
  const loan = front(phone).getByRole('listitem').filter({ hasText: '1000（个）' }).first()
  const [, sold] = /当前售币额:\s*([\d.]+)/.exec(await loan.innerText()) ?? []
  // The fee is 1.1 % of what the sale brought: 500.00 would cost 5.50.
  const fee = Number(sold) * 0.011
  await back(phone)
  await back(phone)
  // What the sale brought waits until the coins are back.
  await says(phone, coins, [yuan[0] - fee, yuan[1]])

  await tap(phone, '借币')
  await tap(phone, '查看明细')
  await front(phone).getByRole('tab', { name: '待还币' }).tap()
  await loan.getByRole('button', { name: '还币' }).tap()
  await order(phone, '买入', 1000, average)
  await front(phone).getByRole('tab', { name: '已还币' }).tap()
  // The member keeps 95 % of the gain. With 520 from the sale and an average of 0.5, that is (520
  // − 500) × 0.95 = 19.
  const profit = (Number(sold) - 1000 * average) * 0.95
  await expect(loan).toContainText(`借币利润:${profit.toFixed(2)}元`)
  await back(phone)
  await credit(89_300)
  await back(phone)
  // The fee is not given back with the loan, so the balance ends at the start minus the fee plus
  // the profit.
  await says(phone, coins, [yuan[0] - fee + profit, yuan[1]])
})
