import { recordPage } from '../../ui/details/record_page'
import tick from './pictures/paid.svg'

/** Where the online payment of a deposit will end. */
export const paid = recordPage(() => ({
  title: '支付成功',
  load: () => ({}),
  head: () => ({ picture: tick, caption: '支付成功', value: '￥2500' }),
  blocks: () => [],
}))
