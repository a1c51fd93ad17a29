/*
 * Serves the page with the withdrawal rules, a short table of facts, under its path.
 */
import { facts, page, type ServerPages } from '../server/page_template'

export const pages: ServerPages = {
  'sappUrl3/tavoapp/PageAssets/adapay_draw': page(
    '提现',
    facts('提现规则', { 最低金额: '10 元', 到账时间: '1 至 3 个工作日', 收款方式: '已绑定的银行卡' }),
  ),
}
