import type { Page } from '../../common/page'

/** Whatever shows the member's cards or offers them for a payment. */
const SHOWING = [
  ...['bank_card', 'exam_fwf_card', 'draw_money', 'adapay_draw', 'apply_draw', 'cash_assets-apply_draw'].map(
    (name) => `html-common-money-${name}`,
  ),
  'html-common-hpn-order_pay',
  'html-common-hpn-bank_list_no',
  'webpage-tavoapp-PageHPN-order_pay',
]

/** They ask for the cards again. */
export function refreshCards({ fire }: Pick<Page, 'fire'>) {
  for (const id of SHOWING) fire(id, 'reload')
}
