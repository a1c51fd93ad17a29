import type { PageTable } from '../../common/screen'
import { unbuilt } from '../../ui/unbuilt'

export const pages: PageTable = {
  'html/common/customer_service/lcs_service1': () => unbuilt('我是客服'),
  'html/common/customer_service/one_cwwy': () => unbuilt('我是合伙人'),
  'html/common/customer_service/one_kfb': () => unbuilt('我的客服部'),
  'html/common/customer_service/one_admin': () => unbuilt('超级管理员'),
  'html/common/customer_service/one_user_assets': () => unbuilt('考试服务费账户'),
  'html/common/customer_service/lcs_stock_detail2': () => unbuilt('优先股'),
  'html/common/customer_service/lcs_income_right_detail2': () => unbuilt('优先收益权'),
  'html/common/customer_service/fh_stock_detail2': () => unbuilt('优先股分红'),
  'html/common/customer_service/fh_income_right_detail2': () => unbuilt('收益权分红'),
  'html/common/customer_service/lcs_stock_detail': () => unbuilt('优先股'),
  'html/common/customer_service/lcs_income_right_detail': () => unbuilt('优先收益权'),
  'html/common/customer_service/lcs_service_account': () => unbuilt('客户部账单'),
  'html/common/customer_service/evaluate': () => unbuilt('评价'),
  'html/common/customer_service/my_privilege': () => unbuilt('我的特权'),
  'html/common/customer_service/privilege_detail': () => unbuilt('特权详情'),
  'html/common/customer_service/sj_explain': () => unbuilt('说明'),
  'html/common/customer_service/xy_login': () => unbuilt('学苑汇付天下账户'),
}
