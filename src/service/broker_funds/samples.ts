/** Claims, and what the company holds of others: samples until there are real ones. */
import { pictureUrl } from '../../common/pictures/picture_address'
import { toned } from '../../platform/tone'
import { area, form, input, pictures } from '../../ui/forms/form'
import { type Line, line } from '../../ui/look/rows'
import { fixed } from '../../ui/menus/fixed_page'

/**
 * Each pair is the text of a tile and the name of its icon. The tiles appear in this order.
 */
const TYPES: [name: string, icon: string][] = [
  ['差旅费', 'logistics'],
  ['办公', 'desktop-o'],
  ['工资', 'balance-o'],
  ['招聘费', 'friends-o'],
  ['运输费', 'free-postage'],
  ['房租费', 'wap-home-o'],
  ['培训费', 'certificate'],
  ['水电费', 'fire-o'],
  ['福利', 'gift-o'],
  ['推广营销费', 'chart-trending-o'],
  ['其他', 'more-o'],
]

/**
 * The pairs become entries here, and all get the same tone, so a new type needs no more than a new
 * pair above.
 */
export const claimTypes = fixed({
  title: '选择报销类型',
  blocks: [{ tiles: true, entries: TYPES.map(([text, icon]) => ({ text, icon, tone: 'green' })) }],
})

/**
 * Submitting shows a toast and sends nothing, so no field is checked here. The type is a plain
 * input and isn't tied to the tiles of `claimTypes`.
 */
export const claim = form(
  {
    type: input('报销类型', '请选择类型'),
    money: input('报销金额', '请输入金额', { type: 'amount' }),
    name: input('报销人姓名', '请输入报销人姓名'),
    mobile: input('报销人电话', '请输入报销人电话', { type: 'phone' }),
    id_card: input('身份证号码', '请输入报销人身份证号码', { type: 'id' }),
    pictures: pictures('说明', { placeholder: '添加图片' }),
    remark: area('', '请输入说明'),
  },
  ({ toast }) => ({ title: '报销', later: true, submit: () => toast('敬请期待') }),
)

/**
 * The badge is green for exactly 报销成功 and gold for any other state. So the claim of 360.00 gets a
 * green badge and ¥360.00 at its side, the one of 1280.00 a gold badge. The amount is text, which
 * keeps its two decimals.
 */
const claimOf = (money: string, state: string, date: string) => ({
  icon: toned('logistics', 'green'),
  title: '差旅费',
  badge: toned(state, state === '报销成功' ? 'green' : 'gold'),
  lines: [date],
  side: `¥${money}`,
})

export const claims = fixed({
  title: '报销',
  blocks: [{ rows: [claimOf('1280.00', '报销中', '2019-11-20'), claimOf('360.00', '报销成功', '2019-10-12')] }],
})

/**
 * Shared by the account and its details, so that both pages tell the same of the company, the
 * shares and the date.
 */
const STOCK = { 企业: '砚汀仪器有限公司', 股数: '1200股', 时间: '2019-11-20' }

/**
 * The four rows differ in their picture alone: places 0 to 3 give 企业1.svg to 企业4.svg.
 */
export const stockAccount = fixed({
  title: '股权账户',
  blocks: [
    { pictures: [pictureUrl('upload/photo/股权服务.svg')], heading: '获得股权服务' },
    {
      rows: Array.from({ length: 4 }, (_, place) => ({
        picture: pictureUrl(`upload/photo/企业${place + 1}.svg`),
        title: STOCK.企业,
        lines: [line('当前获得股权数:', STOCK.股数), line('或的时间:', STOCK.时间)],
      })),
    },
  ],
})

/**
 * The first share count comes from `STOCK`, while the later change of 200 and its date stand here
 * alone.
 */
const FACTS: Line[] = [
  line('名字', '陈老师'),
  line('企业名称', STOCK.企业),
  line('服务名称', '融资居间'),
  line('当前获得股权数', STOCK.股数),
  line('获得时间', STOCK.时间),
  line('更新股份数', '200股'),
  line('更新时间', '2019-12-02'),
]
export const stockDetails = fixed({ title: '股权账户', blocks: [{ lines: FACTS }] })
