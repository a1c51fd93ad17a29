/*
 * Drives the pages about a member's holdings on a simulated phone with canned replies. Most tests
 * start with `open`, which puts the detail page above the list of holdings; `list()` adds the page
 * of all lots, with the detail page as its opener. Taps then lead through dialogs to requests.
 * What counts afterwards is which buttons are left on both pages, which events went out and which
 * pages are still open.
 */
import { expect, test } from 'vitest'
import { type Replies, testPhone } from '../../testing'

/**
 * One flag is a number and the other a string, since `Grant` allows both.
 */
const grant = {
  id: 4,
  give_time: '2026-08-18',
  all_stock_number: 12,
  is_convert: 1,
  exchange_warrant: '1',
  pay_amount: 1,
}
const holding = {
  company_name: '砚汀仪器',
  all_stock: 24,
  type: 'yxg',
  type_name: '购买优先股',
  is_abnormal: 0,
  agreement_id: 0,
  is_dividend: 0,
  stock_record: [grant, { ...grant, id: 5 }],
  dividend_record: [],
  stock_where: 'w',
}
const DETAIL = 'html-common-stock-detail'
const LIST = 'html-common-stock-stock_list'

/** The holding, and above it all its lots. */
async function open(replies: Replies = {}, more: object = {}) {
  // `replies` is spread last, so a test can replace either default. `more` changes only the record
  // handed to the pages: the default answer for all lots keeps the two of `holding`.
  const phone = testPhone({
    replies: { newestNewGetInfoList: { data: [] }, newAllStockRecord: { data: holding.stock_record }, ...replies },
  })
  await phone.visit('html/common/stock/see_stock', { _id: 2, type_name: '购买优先股' })
  const held = { datas: { ...holding, ...more }, type: 'yxg', dh_id: 2 }
  const detail = await phone.visit('html/common/stock/detail', held)
  return { phone, detail, list: () => phone.visit('html/common/stock/stock_list', held, { opener: DETAIL }) }
}
const count = (page: { buttons: string[] }, name: string) => page.buttons.filter((button) => button === name).length

// Each lot has 12 shares, so 13 is refused although the holding has 24 in all. Full-width digits
// are read like plain ones.
test.each([
  ['', '不能为空'],
  ['12.5', '只能输入正整数'],
  ['十二', '只能输入数字'],
  ['12;', '不可包含非法字符'],
  ['13', '确认兑换股份数需与该条记录股份数相等'],
  ['12', '将12股优先股兑换为沐辰币'],
  ['１２', '将12股优先股兑换为沐辰币'],
])('"%s" shares for coins: "%s"', async (typed, told) => {
  const { phone, detail } = await open()
  await detail.tap('兑换沐辰币')
  await phone.dialogs.type('只能输入数字 单位：股', typed)
  await phone.dialogs.tap('确定')
  expect(phone.dialogs.text).toContain(told)
})

test('what was exchanged on the list of all lots is gone on the page below, too', async () => {
  const { phone, detail, list } = await open({ exchangeCoin: { msg: '兑换成功' }, 'ExchangeDigitalWarrants/index': {} })
  const all = await list()
  await all.tap('兑换沐辰币')
  await phone.dialogs.type('只能输入数字 单位：股', '12')
  await phone.dialogs.tap('确定')
  await phone.dialogs.tap('确认兑换')
  await phone.pay(all)
  // The first button belongs to the first lot, hence id 4.
  expect(phone.requests.at(-1)?.fields).toMatchObject({ id: '4', all_stock_number: '12' })
  // Counts of the three buttons on each page. An exchange takes all three from its lot, not only
  // the one that was tapped: two lots give 2 of each at first, 1 after the coins and 0 after the
  // warrant.
  const left = () =>
    [all, detail].map((page) => ['转换收益权', '兑换沐辰币', '兑换数字权证'].map((name) => count(page, name)))
  expect(left()).toEqual([Array(3).fill(1), Array(3).fill(1)])
  await all.tap('兑换数字权证')
  await phone.dialogs.tap('确认兑换')
  expect(phone.requests.at(-1)?.fields).toMatchObject({ id: '5', dh_id: '2' })
  expect(left().flat()).toEqual(Array(6).fill(0))
})

test('a lot that is gone from the list of all lots is not taken for another one below', async () => {
  const { phone, detail, list } = await open({
    newAllStockRecord: { data: [{ ...grant, id: 5 }] },
    'ExchangeDigitalWarrants/index': {},
  })
  await (await list()).tap('兑换数字权证')
  await phone.dialogs.tap('确认兑换')
  // Lot 5 stands at place 0 of the list that the server sent, but at place 1 of the holding below.
  // The event has to carry the place below: with 0, lot 4 would be marked there instead.
  expect(phone.events.at(-1)).toEqual({ to: DETAIL, event: 'exchange_warrant', payload: { index: '1' } })
  expect(count(detail, '兑换数字权证')).toBe(1)
})

test('what was exchanged on another phone is offered no more after the refusal', async () => {
  const refusal = { err_code: 1, msg: '没有该股份记录' }
  const { phone, detail } = await open({ 'ExchangeDigitalWarrants/index': refusal, exchangeCoin: refusal })
  // The server no longer knows lot 4. The refusal makes the page ask for the lots again, so only
  // the buttons of lot 5 remain.
  phone.replies.newAllStockRecord = { data: [{ ...grant, id: 5 }] }
  await detail.tap('兑换数字权证')
  await phone.dialogs.tap('确认兑换')
  expect([phone.toasts, count(detail, '兑换数字权证'), count(detail, '转换收益权')]).toEqual([['没有该股份记录'], 1, 1])

  // Now lot 5 is gone as well, and the second refusal has to take away its buttons.
  phone.replies.newAllStockRecord = { data: [] }
  await detail.tap('兑换沐辰币')
  await phone.dialogs.type('只能输入数字 单位：股', '12')
  await phone.dialogs.tap('确定')
  await phone.dialogs.tap('确认兑换')
  await phone.pay(detail)
  expect([phone.toasts.length, detail.buttons]).toEqual([2, expect.not.arrayContaining(['兑换沐辰币', '删除'])])
})

test('after a lost answer the member reads that, and finds the true state', async () => {
  const { phone, list } = await open({ 'ExchangeDigitalWarrants/index': 'lost' })
  const all = await list()
  await all.tap('兑换数字权证')
  await phone.dialogs.tap('确认兑换')
  expect(phone.dialogs.text).toContain('结果未知')
  // The pages with lots are closed, and the last request is the list of holdings asking anew.
  expect([phone.open, phone.requests.at(-1)?.to]).toEqual([
    ['html-common-stock-see_stock'],
    'tavoapp/NowMyStockInfoList/newestNewGetInfoList',
  ])
})

test.each([
  [{}, ['转换收益权', '兑换沐辰币', '兑换数字权证']],
  [{ type_name: '赠送股' }, ['兑换沐辰币', '兑换数字权证', '查看证书']],
])('a holding like %o offers %s', async (more, buttons) => {
  const { detail } = await open({}, { ...more, stock_record: [grant] })
  // Compares as many buttons from the end as the row names; those before them are not looked at.
  expect(detail.buttons.slice(-buttons.length)).toEqual(buttons)
})

test('a frozen holding says so and closes', async () => {
  const { phone } = await open({}, { is_abnormal: '10' })
  await phone.dialogs.tap('知道了')
  expect(phone.open).toEqual(['html-common-stock-see_stock'])
})

test('a conversion closes the pages of what is no more; a refused one leaves them', async () => {
  const { phone, list } = await open({ ajax_redeem: { err_code: 1, msg: '不能转换' } })
  const all = await list()
  await all.tap('转换收益权')
  const page = phone.screen('html-common-stock-stock_transfer')
  await page.tap('勾选即同意')
  const convert = async () => {
    await page.tap('确认转换')
    await phone.dialogs.tap('确认')
    await phone.dialogs.tap('知道了')
  }
  await convert()
  // The refusal leaves the pages open, and the server still reports both lots.
  expect([phone.open, count(all, '转换收益权')]).toEqual([expect.arrayContaining([LIST]), 2])
  // Refused again, but with one lot fewer on the server: the button count falls to 1 because a
  // refusal, too, makes the list load again.
  phone.replies.newAllStockRecord = { data: [{ ...grant, id: 5 }] }
  await convert()
  expect(count(all, '转换收益权')).toBe(1)
  phone.replies.ajax_redeem = { msg: '转换成功' }
  await convert()
  expect(phone.open).toEqual(['html-common-stock-see_stock'])
})

test('after a conversion whose answer got lost nothing offers to send it again', async () => {
  const { phone, detail } = await open({ ajax_redeem: 'lost' })
  await detail.tap('转换收益权')
  const page = phone.screen('html-common-stock-stock_transfer')
  for (const name of ['勾选即同意', '确认转换']) await page.tap(name)
  await phone.dialogs.tap('确认')
  // The page of the conversion must be gone as well, since its button could send the same
  // conversion twice.
  expect([phone.dialogs.text, phone.open]).toEqual([
    expect.stringContaining('结果未知'),
    ['html-common-stock-see_stock'],
  ])
})

test('there may be more holdings from five on, until the server refuses', async () => {
  const rows = Array.from({ length: 5 }, () => holding)
  // Page 1 brings five rows, which is not below the limit of five, so more may follow. Page 2 is
  // empty, but the total is still five and the button stays. Only the refusal of page 3 ends the
  // list.
  const phone = testPhone({ replies: { newestNewGetInfoList: ({ page }) => ({ data: +`${page}` === 1 ? rows : [] }) } })
  const page = await phone.visit('html/common/stock/see_stock', { _id: '6', type_name: '转换收益权' })
  // The kind arrives as the string '6' and still counts as the one with printed forms.
  expect(page.has('协议下载')).toBe(true)
  await page.tap('查看更多')
  phone.replies.newestNewGetInfoList = { err_code: 1, msg: '没有了' }
  await page.tap('查看更多')
  expect([phone.requests.map(({ fields }) => fields.page), page.has('查看更多')]).toEqual([['1', '2', '3'], false])
})

test('a holding without an agreement never asks for one', async () => {
  const phone = testPhone()
  await phone.visit('html/common/stock/stock_agreement', { d: '0' })
  await phone.dialogs.tap('知道了')
  // The string '0' means no agreement just as the number does: the page closes without a request.
  expect([phone.open, phone.requests]).toEqual([[], []])
})
