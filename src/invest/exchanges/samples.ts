/** Pages that only show what they will be like: nothing on them is a member's own. */
import { recordPage } from '../../ui/details/record_page'

const AGREEMENT = `甲方同意将其持有的股份交由平台登记，乙方按照登记的股份享有相应的权益。

双方确认，本协议自签名之日起生效。`

export const signing = recordPage<string>(() => ({
  title: '签署协议',
  load: () => AGREEMENT,
  blocks: (text) => [
    { heading: '股权协议', text },
    { entries: [{ text: '点击去签名', icon: 'edit', to: 'html/common/stock/signature' }] },
  ],
  buttons: () => [{ text: '提交', tap: () => {} }],
}))
