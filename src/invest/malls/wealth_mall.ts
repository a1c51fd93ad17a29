/** The mall in which companies raise money from members. Its calls carry a token of the member organisation. */
import type { ChangeOptions } from '../../common/change'
import type { Page } from '../../common/page'
import { hasCode, type Reply } from '../../common/server/reply'
import { settings } from '../../common/shared/settings'
import { getMczjStorage } from '../../common/shared/storage'
import { orDash, whole } from '../../common/text/amounts'
import type { Fields } from '../../common/text/form_body'
import { type Toned, toned } from '../../platform/tone'
import { listPage } from '../../ui/list_pages/list_page'
import { refusalOr, refusals } from '../../ui/lists/list'

export const mallUrl = (call: string) => `${settings.sappUrl}/mczjapp/${call}`

const withToken = (fields: Fields) => ({ mczj_tk: getMczjStorage('tk') ?? '', ...fields })

export const askMall = ({ ask }: Page, call: string, fields: Fields = {}, how: Parameters<Page['ask']>[2] = {}) =>
  ask(mallUrl(call), withToken(fields), how)

export const changeMall = ({ change }: Page, call: string, fields: Fields, how: ChangeOptions) =>
  change(mallUrl(call), withToken(fields), how)

/** Why somebody can't buy. Only verified members do: the others are led to where they become one. */
export function tellRefusal({ openPage, toast }: Page, reply: Reply) {
  toast(reply.msg)
  if (hasCode(reply, 101)) openPage('html/common/realName/index')
}

/** Two kinds of projects: the number is what their pages hand on as `yxg`. */
export const PREFERRED = 1
export const INCOME_RIGHT = 0

/** What one unit costs in yuan, and how many shares it brings; preferred stock brings some more. */
export const UNIT = 10_000
export const GIFT = 2500

interface Paid {
  /** After `img_url`; empty as long as nothing was sent. */
  pay_credential?: string
  /** 0 under review, 1 passed, 2 refused. */
  verify_status: number | string
}

const STATES: Record<string, Toned> = {
  0: toned('待审核', 'blue'),
  1: toned('支付成功', 'green'),
  2: toned('支付失败', 'red'),
}
const UNPAID = toned('待支付', 'gold')
export const stateOf = ({ pay_credential, verify_status }: Paid) =>
  pay_credential ? (STATES[verify_status] ?? UNPAID) : UNPAID

interface Purchase extends Paid {
  id: number | string
  update_time: string
  project_name: string
  pay_stock_number: number | string
  gift_stock_number: number | string
}

/** What the member has bought here. */
export const purchases = listPage<Purchase>((page) => ({
  title: '我的订单',
  fullPage: Number.POSITIVE_INFINITY,
  ask: () => askMall(page, 'FinancingProjectDetail/purchaseRecord', {}, { wait: true }),
  says: refusals,
  reloadsOn: ['reload'],
  foot: { end: '', empty: refusalOr('暂无数据...') },
  row: (it) => ({
    title: it.project_name,
    lines: [
      `购买 ${orDash(it.pay_stock_number)}股 合计：${whole(it.pay_stock_number) + whole(it.gift_stock_number)} 股`,
      it.update_time,
    ],
    side: stateOf(it),
    keepsSide: true,
  }),
  tap: (it) => page.openPage('html/common/shop/cfshop/sure_buy_pro', { pro_id: it.id, link: 2 }),
}))
