import { facts, page, type ServerPages, text } from '../server/page_template'

export const pages: ServerPages = {
  'cfshop_url/app/JumpView/news_info': page(
    '财富商城',
    text('本周推荐', '精选产品，安心之选。'),
    facts('热门商品', { 健康体检套餐: '399.00 元', 茶礼盒: '168.00 元' }),
  ),
  'mcshop_url/app/Index/index': page(
    '会员机构商城',
    facts('新品上架', { 龙井新茶: '128.00 元', 真丝围巾: '239.00 元', 桂花糕: '36.00 元' }),
  ),
  'mcshop_url/app/Order/index': page(
    '商城订单',
    facts('订单 20260312001', { 商品: '龙井新茶', 金额: '128.00 元', 状态: '已发货' }),
    facts('订单 20260218007', { 商品: '桂花糕', 金额: '36.00 元', 状态: '已完成' }),
  ),
}
