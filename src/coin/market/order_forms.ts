/** The four ways to place an order. */
import { toCents } from '../../common/text/amounts'
import { family } from '../../ui/family'
import type { BorrowOrder } from './loans'
import { inMarket } from './market'
import OrderForm from './OrderForm.vue'

const order = family(OrderForm)

const selling = {
  sum: '合计卖出金额',
  button: '确定卖出',
  count: '请输入正确的卖出数量',
  decimals: '单价不可超过2位小数',
}
const buying = { sum: '合计付款金额', button: '确定并付款' }

export const purchase = order(({ openPage }) => ({
  title: '买入',
  link: { text: '订单列表', tap: () => openPage(inMarket('pay_list')) },
  isBuying: true,
  action: 'buy_mcb_by_have',
  notes: [['注意:', '交易成功不可撤销']],
  texts: { ...buying, count: '请输入正确的购买数量', decimals: '单价的小数点后不可超过2位' },
}))

export const sale = order(({ openPage }) => ({
  title: '卖出',
  link: { text: '卖出记录', tap: () => openPage(inMarket('sell_list')) },
  isBuying: false,
  action: 'sell_mcb_by_have',
  notes: [
    ['注意:', '交易成功会产生手续费及代缴税'],
    ['印花税:', '1‰'],
    ['手续费:', '1%'],
  ],
  texts: selling,
}))

/** Sells coins that are borrowed for it. */
export const shortSale = order({
  title: '借币',
  isBuying: false,
  action: 'sell_mcb_by_borrow',
  needsAgreement: true,
  notes: [['注意:', '交易成功会产生手续费及代缴税']],
  texts: selling,
})

/** Buys coins that go straight back to where they were borrowed. */
export const repayment = order(({ extras, openPage }) => {
  const { d } = extras<{ d: BorrowOrder }>()
  return {
    title: '还币',
    link: { text: '还币记录', tap: () => openPage(inMarket('liquidation_list'), { d }) },
    isBuying: true,
    action: 'buy_mcb_by_borrow',
    fields: { sell_id: d.sell_id },
    most: toCents(d.not_coin_num) / 100,
    notes: [['注意:', '交易成功会产生印花税不可撤销']],
    texts: {
      ...buying,
      count: '请输入正确的平仓数量',
      decimals: '单价不可超过2位小数',
      end: '，买入后将直接还币',
    },
  }
})
