/** What members agree to, by its number. */
import { type Calls, refuse } from '../server/calls'

const PARTIES = '<p>甲方（投资人）与乙方（平台）在平等自愿的基础上，就以下事项达成一致：</p>'
const END = '<p>本协议自甲方在应用内确认之日起生效。</p>'
/**
 * Articles are numbered by position, so the first point becomes 第1条 and a point put in between
 * moves the later ones up by one.
 */
const agreement = (title: string, ...points: string[]) => ({
  title,
  content: `${PARTIES}${points.map((point, i) => `<h3>第${i + 1}条</h3><p>${point}</p>`).join('')}${END}`,
})

/**
 * The agreement fields of KINDS in holdings.ts point to these keys. Entry 2 is written out in full
 * because it is a list of risks, without parties or articles.
 */
const AGREEMENTS: Record<string, { title: string; content: string }> = {
  1: agreement(
    '股份赠与协议',
    '乙方将其持有的股份无偿赠与甲方，甲方自登记之日起享有股东权益。',
    '赠与股份登记满一年后可以转让。',
  ),
  2: {
    title: '投资风险提示',
    content:
      '<p>投资有风险，购买前请仔细阅读：</p><ol><li>预期收益不等于实际收益，过往业绩不代表未来表现。</li><li>存续期内资金不能随时取回，请使用闲置资金投资。</li><li>经营、市场和政策的变化都可能影响收益，甚至造成本金损失。</li></ol><p>请根据自身的承受能力决定是否购买。</p>',
  },
  4: agreement(
    '优先股购买协议',
    '甲方购买的优先股按约定享有固定股息，每月发放。',
    '自付款当日起七天内为犹豫期，甲方可申请退款，并承担1%手续费。',
    '犹豫期满后，乙方向甲方发放数字权证。',
  ),
  6: agreement(
    '收益权购买协议',
    '甲方按约定优先分享两个服务中心的服务收益，每月结算。',
    '自付款当日起七天内为犹豫期，甲方可申请退款，并承担1%手续费。',
    '清算时，甲方优先收回本金。',
  ),
}

/**
 * A number without an entry, such as the 0 of a kind that has no agreement, ends in a refusal.
 */
export const calls: Calls = {
  'sappUrl2/mczjapp/PlatformAgreement/index': ({ fields }) => ({
    data: AGREEMENTS[fields.type_id] ?? refuse('没有这个协议'),
  }),
}
