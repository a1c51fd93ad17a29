/** Texts that explain terms, opened from other pages. */
import { fixed } from '../../ui/menus/fixed_page'
import withdrawal from '../pictures/withdrawal_tax.svg'

/**
 * The order of the keys is the order in which "all" shows the kinds, and each list keeps its own
 * order below that.
 */
const assets: Record<string, { heading: string; text: string }[]> = {
  dawn_circle: [
    {
      heading: '数字资产',
      text: '数字资产是您在平台内持有的各类电子权益，包括数字权证和沐辰币。它们只在平台内记录和流转，每一笔变动都可以在明细中查到。',
    },
    {
      heading: '数字权证',
      text: '数字权证证明您对某个项目或服务享有的权利，载明数量、取得时间和有效期。权证可以按规则兑换或转让，到期未使用的自动失效。',
    },
    {
      heading: '沐辰币',
      text: '沐辰币由会员单位沐辰之家发行，用于鼓励会员参与签到、学习和互助。它可以在平台内兑换服务或赠送好友，不是法定货币，平台不承诺其价格。',
    },
  ],
  money: [
    {
      heading: '现金资产',
      text: '现金资产是您在平台各账户中的人民币余额，包括考证服务费、交易服务费、报告服务费和充值等账户。可用金额可以申请提现，冻结金额在相关业务完成后解冻。',
    },
  ],
  stock: [
    {
      heading: '金融资产',
      text: '金融资产是您通过平台认购或获赠的股份类权益，目前包括优先股和优先收益权。它们的价值会随企业经营情况变化，请根据自身的承受能力持有。',
    },
    {
      heading: '优先股',
      text: '优先股的持有人先于普通股股东分配股息，在企业清算时也优先受偿，但一般不参与企业的日常决策。',
    },
    {
      heading: '优先收益权',
      text: '优先收益权是对维邦栖梧和沐辰之家服务中心经营收益的优先分配权，按约定的比例和时间结算，不代表对服务中心的所有权。',
    },
  ],
}

/** Opened with `type`: one kind of assets, or "all". */
export const assetExplanation = fixed(({ extras }) => {
  const { type = '' } = extras<{ type?: string }>()
  // An unknown or missing type gives an empty page. `hasOwn` also keeps out inherited names:
  // "toString" would otherwise find a function, which has no `map`.
  const kinds = type === 'all' ? Object.keys(assets) : [type].filter((kind) => Object.hasOwn(assets, kind))
  // `anew` marks the first term of every kind but the first. For "all" the seven blocks get false,
  // false, false, true, true, false, false.
  const blocks = kinds.flatMap((kind, part) =>
    assets[kind].map((term, place) => ({ ...term, anew: part > 0 && place === 0 })),
  )
  return { title: '资产说明', printed: true, blocks }
})

export const taxExplanation = fixed({ title: '扣税说明', blocks: [{ pictures: [withdrawal] }] })
