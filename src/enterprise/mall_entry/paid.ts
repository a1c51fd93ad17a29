import receipt from '../../invest/purchases/pictures/receipt.svg'
import { recordPage } from '../../ui/details/record_page'

/** Where the online payment of a deposit will end. */
export const paid = recordPage(() => ({
  title: '支付成功',
  load: () => ({}),
  head: () => ({ picture: receipt, caption: '支付成功', value: '￥2500' }),
  blocks: () => [],
}))
