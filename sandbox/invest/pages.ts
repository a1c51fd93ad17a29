/** The malls that the server draws itself, and the postage of what was ordered in the members' mall. */
import { inYuan } from '../../src/common/text/amounts'
import { daysAgo } from '../basics/times'
import { type Calls, each, refuse } from '../server/calls'
import { facts, page, type ServerPages, text, way } from '../server/page_template'
import { newOrder } from '../server/services'

/**
 * Both amounts are in cents. Zero cents marks goods that were exchanged rather than paid for, and
 * a postage above zero keeps the parcel waiting.
 */
interface MallOrder {
  id: number
  goods: string
  cents: number
  /** Of the parcel, while it is due. */
  postage: number
  create_time: string
}

/**
 * Paying sets postage on the order object itself, so the page shows it as sent provided that the
 * same list comes back for the member.
 */
const ordersOf = each((): MallOrder[] => [
  { id: 1, goods: '桂花米酒 2 瓶', cents: 0, postage: 1200, create_time: daysAgo(1, 10) },
  { id: 2, goods: '龙井新茶', cents: 12_800, postage: 0, create_time: daysAgo(9, 15) },
  { id: 3, goods: '桂花糕', cents: 3600, postage: 0, create_time: daysAgo(40, 11) },
])

/**
 * Postage alone decides the status and the button: order 1 with 1200 reads 待付邮费 and gets one,
 * order 2 with 0 reads 已发货. The script of the order page reads the id from data-order.
 */
const drawOrder = ({ id, goods, cents, postage, create_time }: MallOrder) =>
  facts(`订单 ${create_time.slice(0, 10).replaceAll('-', '')}00${id}`, {
    商品: goods,
    金额: cents ? `${inYuan(cents)} 元` : '已兑换',
    状态: postage ? '待付邮费' : '已发货',
  }) + (postage ? `<button data-order="${id}">支付邮费</button>` : '')

export const pages: ServerPages = {
  'cfshop_url/app/JumpView/news_info': page(
    '财富商城',
    way('查看融资项目', 'shop/cfshop/index'),
    text('本周推荐', '精选产品，安心之选。'),
    facts('热门商品', { 健康体检套餐: '399.00 元', 茶礼盒: '168.00 元' }),
  ),
  'mcshop_url/app/Index/index': {
    title: '会员机构商城',
    content:
      '<button id="orders">我的订单</button>' +
      facts('新品上架', { 龙井新茶: '128.00 元', 真丝围巾: '239.00 元', 桂花糕: '36.00 元' }),
    script: `
      document.getElementById('orders').onclick = () => {
        const url = new URL('../Order/index', location).href
        fire('html-common-my', 'my_assets', { url, _id: 'webpage-mcshop-order-index' })
      }
    `,
  },
  'mcshop_url/app/Order/index': {
    title: '商城订单',
    // A function rather than fixed text, because the list depends on the member and on postage
    // paid since. One listener on main serves the buttons, and a click elsewhere carries no order
    // and does nothing.
    content: (member) => ordersOf(member).map(drawOrder).join(''),
    script: `
      document.querySelector('main').addEventListener('click', ({ target }) => {
        const order_id = target.dataset.order
        if (order_id) open('html/common/shop/mc_shop_freight', { order_id, type: 1 })
      })
    `,
  },
}

export const calls: Calls = {
  'mcshop_url/app/OrderWxPay/postage_pay_app': ({ fields, member }) => {
    const order = ordersOf(member).find(({ id }) => id === Number(fields.order_id))
    // Catches an order that the member doesn't have as well as one whose postage is already paid.
    if (!order?.postage) return refuse('该订单无需支付邮费')
    const fee = inYuan(order.postage)
    // Handed over instead of run here: asking for payment leaves the postage due, so a payment
    // that was broken off can be started again. The amount goes along in yuan, 12 for 1200 cents.
    const paid = () => {
      order.postage = 0
    }
    return { data: JSON.parse(newOrder(Number(fee), paid)), fee }
  },
}
