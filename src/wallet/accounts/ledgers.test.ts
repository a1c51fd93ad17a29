/*
 * Drives the ledger and bill pages on a test phone through taps, with replies that a test may swap
 * midway. The tests compare the requests sent, in order, with what the page shows. Together they
 * pin down paging, filters, the signs of amounts, and what a lost or refused reply leaves behind.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const entry = (id: number, more: object = {}) => ({
  id,
  type_name: `第${id}笔`,
  inout_money: '12.50',
  inout_type: 1,
  create_time: 'created',
  update_time: 'updated',
  ...more,
})
const entries = (count: number, from = 1) => Array.from({ length: count }, (_, i) => entry(from + i))
/**
 * Drops the two fields that the comparisons leave aside, so that `toEqual` can check all the
 * others exactly, including whether `time` is sent at all.
 */
const sent = (phone: ReturnType<typeof testPhone>) =>
  phone.requests.map(({ fields: { public_tk: _, uuid: __, ...fields } }) => fields)

test('a ledger pages to its end, and starts over for each filter', async () => {
  const phone = testPhone({
    replies: {
      // Page 2 brings 3 entries where a full page has 10, and that ends the ledger although
      // `page_count` says 3.
      assets_index: ({ p }) => ({ page_count: 3, pay: '8.00', income: '', data: entries(p === '2' ? 3 : 10) }),
    },
  })
  const page = await phone.visit('html/common/money/bill')
  expect(page.text).toContain('总支出：8.00')
  await page.tap('上拉显示更多')
  expect(page.text).toContain('没有更多数据了')
  await page.tap('类型')
  await phone.dialogs.tap('提现')
  await page.tap('上拉显示更多')
  await page.tap('全部')
  // Each change of the filter starts again at page 1, also the return to a type that was already
  // read to its end.
  expect(sent(phone)).toEqual([
    { type_id: '0', time: '', p: '1' },
    { type_id: '0', time: '', p: '2' },
    { type_id: '10', time: '', p: '1' },
    { type_id: '10', time: '', p: '2' },
    { type_id: '0', time: '', p: '1' },
  ])
})

test('a ledger without entries says what the server says, and a lost page is asked for again', async () => {
  // Six entries are a full page for this ledger, so it offers another one.
  const phone = testPhone({ replies: { adapay_assets_index: { page_count: 2, data: entries(6) } } })
  const page = await phone.visit('html/common/money/exam_fwf_bill')
  phone.replies.adapay_assets_index = 'timeout'
  await page.tap('上拉显示更多')
  await phone.pass(4000)
  phone.replies.adapay_assets_index = { page_count: 0, msg: '没有数据' }
  await page.tap('上拉显示更多')
  // The page number must not move on when a reply is lost: page 2 is asked for twice, and page 3
  // never.
  expect(sent(phone).map(({ p }) => p)).toEqual(['1', '2', '2'])
  expect(phone.toasts.at(-1)).toBe('没有数据')
  expect(page.text).toContain('第6笔')
})

test('an expense never looks like income, and nothing found adds up to 0', async () => {
  const phone = testPhone({
    replies: {
      // The amount comes as "12.50" without a minus, so the "-" on the page can only come from
      // `inout_type` 0.
      assets_index: ({ type_id }) =>
        type_id === '0'
          ? { page_count: 1, pay: '12.50', income: '', data: [entry(1, { inout_type: 0 })] }
          : { page_count: 0, msg: '没有数据' },
    },
  })
  const page = await phone.visit('html/common/money/bill')
  expect(page.text).toContain('-12.50')
  await page.tap('类型')
  await phone.dialogs.tap('提现')
  expect(page.text).toContain('总支出：0总收入：0')
})

// The first request has no `time` field; the later ones send it empty as long as no month is
// chosen.
test('a bill sends its month only after the first call, and marks what came in', async () => {
  const phone = testPhone({
    replies: {
      'QNPayDeal/qnpay_index': {
        data: [entry(1), entry(2, { inout_money: '-3.00', remark: '来自王芳' }), ...entries(3, 3)],
      },
    },
  })
  const page = await phone.visit('html/common/money/cash_assets/qnpay_deal_bill')
  expect(page.text).toContain('+12.50')
  // Entry 2 has `inout_type` 1 but a negative amount. These bills go by the amount, so it gets no
  // plus.
  expect(page.text).not.toContain('+-3.00')
  await page.tap('上拉显示更多')
  await page.tap('类型')
  await page.tap('会务津贴')
  await page.tap('确认')
  expect(sent(phone)).toEqual([
    { type_id: '0', p: '1' },
    { type_id: '0', p: '2', time: '' },
    { type_id: '2', p: '1', time: '' },
  ])
  await page.tap('第2笔')
  expect(phone.dialogs.text).toContain('来自王芳')
})

// The panel is still open when the month is confirmed, so the ticked type goes along without a 确认
// of its own.
test('a type ticked in the open panel holds for the month that is chosen next', async () => {
  const phone = testPhone({ replies: { 'QNPayDeal/qnpay_index': { data: [entry(1)] } } })
  const page = await phone.visit('html/common/money/cash_assets/qnpay_deal_bill')
  await page.tap('类型')
  await page.tap('会务津贴')
  await page.tap('时间')
  await phone.dialogs.tap('确认')
  expect(sent(phone)[1]).toMatchObject({ type_id: '2', time: expect.stringMatching(/^\d{4}-\d\d$/) })
  expect([page.text.includes('会务津贴'), page.has('类型'), page.has('时间')]).toEqual([true, true, true])
})

test('the recharge bill colours and signs its amounts by what they are', async () => {
  const data = [entry(1), entry(2, { inout_type: 0 }), entry(3, { inout_type: 7 })]
  const phone = testPhone({ replies: { assets_detail_info_new: { assert_data: data } } })
  const page = await phone.visit('html/common/money/cash_assets/qnpay_rec_bill')
  // Three entries give two amounts, because type 7 shows none.
  expect(page.text.match(/\+?12\.50/g)).toEqual(['+12.50', '12.50'])
})

test('a type that was tapped but not confirmed counts for no page of a bill, and a refusal leaves the entries as they are', async () => {
  const phone = testPhone({ replies: { assets_detail_info_new: { assert_data: [entry(1)] } } })
  const page = await phone.visit('html/common/money/cash_assets/qnpay_rec_bill')
  await page.tap('类型')
  await page.tap('返税')
  // The second tap closes the panel, which drops the ticked type: no request goes out, and the
  // next one still has `type_id` "0".
  await page.tap('类型')
  expect([page.has('快速筛选'), phone.requests.length]).toEqual([false, 1])
  phone.replies.assets_detail_info_new = { err_code: 1, msg: '无' }
  await page.tap('时间')
  await phone.dialogs.tap('确认')
  expect(sent(phone)[1]).toMatchObject({ type_id: '0', p: '1' })
  // The refusal is not told either: the old entry stays and there is no toast.
  expect([page.has('第1笔'), phone.toasts]).toEqual([true, []])
})
