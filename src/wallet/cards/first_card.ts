import type { Page } from '../../common/page'
import { inWallet } from '../in_wallet'

/** Money goes to a card, and the member has none yet: on to the form that adds one. It fires `reload` at its opener. */
export function addFirstCard({ openPage, toast }: Page, form = inWallet('add_card')) {
  toast('请先添加银行卡')
  openPage(form)
}
