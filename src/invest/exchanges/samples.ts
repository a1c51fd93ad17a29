/** Pages that only show what they will be like: nothing on them is a member's own. */
import { toned } from '../../platform/tone'
import { recordPage } from '../../ui/details/record_page'
import { line } from '../../ui/look/rows'
import { fixed } from '../../ui/menus/fixed_page'

/**
 * The blank line is part of the text and parts its two paragraphs.
 */
const AGREEMENT = `甲方同意将其持有的股份交由平台登记，乙方按照登记的股份享有相应的权益。

双方确认，本协议自签名之日起生效。`

/**
 * A record page whose record is plain text: load gives the constant without asking a server, and
 * blocks receives it as `text`. The entry below it leads on to the signature page.
 */
export const signing = recordPage<string>(() => ({
  title: '签署协议',
  load: () => AGREEMENT,
  blocks: (text) => [
    { heading: '股权协议', text },
    { entries: [{ text: '点击去签名', icon: 'edit', to: 'html/common/stock/signature' }] },
  ],
  buttons: () => [{ text: '提交', tap: () => {} }],
}))

const nothing = () => {}

/**
 * All figures stand here as texts, so neither the total nor the records are reckoned from each
 * other.
 */
export const serviceCentre = fixed({
  title: '服务中心',
  blocks: [
    { heading: '智能服务中心', lines: [line('总股数：', '100万股')] },
    {
      entries: [
        { text: '签署股权协议', icon: 'edit', tap: nothing },
        { text: '信息披露', icon: 'eye-o', tap: nothing },
      ],
      tiles: true,
    },
    {
      heading: '股份获得记录',
      rows: [
        { title: '2018-11-05', lines: [line('股份数：', '5000股'), line('来源：', '赠送股')] },
        { title: '2018-10-12', lines: [line('股份数：', '2000股'), line('来源：', '购买优先股')] },
      ],
    },
    { heading: '分红记录', rows: [{ title: '2018年10月', lines: ['2018-11-10'], side: '35.00元' }] },
  ],
})

/** A month's dividend, before and after tax. */
const month = (name: string, before: string, after: string, isPaid: boolean) => ({
  heading: name,
  total: isPaid ? toned('已发放', 'green') : toned('未发放', 'gold'),
  lines: [line('税后收入', after), line('税前收入', before)],
})

/**
 * The months run from the newest to the oldest. The last argument picks the mark: November is
 * shown as unpaid in gold, October as paid in green.
 */
export const dividends = fixed({
  title: '股息记录',
  blocks: [month('2018年11月', '700.00元', '560.00元', false), month('2018年10月', '700.00元', '560.00元', true)],
})
