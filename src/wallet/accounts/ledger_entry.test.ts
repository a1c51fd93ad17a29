/*
 * Opens the detail page of a ledger entry on a test phone and compares its text, its request and
 * its toasts. One withdrawal serves as the base, and each case changes a few of its fields. The
 * same fields act as the row that is handed over and as the server's reply.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const entry = {
  id: 7,
  type_id: 10,
  type_name: '提现',
  inout_type: 0,
  inout_money: '-200.00',
  available_overage: '0',
  unavailable_overage: '0',
  create_time: '2026-12-28 15:20',
  remark: '到银行卡',
  b_bank_name: '工商银行',
  card_no: '6222021202046608',
}

/**
 * `reply` is spread after `data`, so an `err_code` in it turns the answer into a refusal while the
 * row stays intact.
 */
async function show(changes: object, reply: object = {}) {
  const datas = { ...entry, ...changes }
  const phone = testPhone({ replies: { 'MyFunds/details': { data: datas, ...reply } } })
  return { phone, page: await phone.visit('html/common/money/bill_detail', { datas }) }
}

/**
 * Both parts are still "0" from the base entry, so the amount falls back to `inout_money` unless a
 * case sets one of them.
 */
const income = { inout_type: '1', type_id: 3, type_name: '股息', inout_money: '30.00' }
const card = '银行工商银行到账账号6222**** **** ****6608'

test.each<[string, object, string]>([
  ['a withdrawal', {}, `支出资金（元）-200.00交易类型【提现】手续费2.00${card}`],
  ['a transfer', { type_id: '8', type_name: '转出' }, `支出资金（元）-200.00交易类型【转出】${card}`],
  ['a withdrawal without a number', { card_no: '' }, '手续费2.00银行工商银行说明'],
  ['a card check has no sum', { type_id: 5, type_name: '卡验证' }, '账单详情交易类型【卡验证】手续费2.00说明'],
  ['an income that can be used', { ...income, available_overage: '20.00' }, '获得收入（元）20.00交易类型【股息】说明'],
  ['an income of thousands', { ...income, inout_money: '1,200.00' }, '获得收入（元）1,200.00'],
  ['a frozen income', { ...income, unavailable_overage: '30.00' }, '获得收入（元）30.00'],
  ['an income of nothing', { ...income, inout_money: '0' }, '获得收入（元）交易类型'],
  ['with its serial number', { pay_sn: 'TX1' }, '操作时间2026-12-28 15:20成功时间2026-12-28 15:20流水账号TX1'],
])('%s', async (_, changes, text) => {
  const { page } = await show(changes)
  expect(page.text).toContain(text)
})

test('the entry is asked for by what its row says', async () => {
  const { phone } = await show({})
  expect(phone.requests[0]).toMatchObject({
    to: 'tavoapp/MyFunds/details',
    base: 'sappUrl',
    fields: { id: '7', inout_type: '0', type_id: '10' },
  })
})

// The blank entry counts as no expense, so the lines for fee and bank are absent.
test('a refusal is told, and the labels stay without values', async () => {
  const { phone, page } = await show({}, { err_code: 1, msg: '账单不存在' })
  expect(phone.toasts).toEqual(['账单不存在'])
  expect(page.text).toBe('账单详情交易类型说明操作时间成功时间')
})
