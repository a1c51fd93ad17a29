/** What the platform arranges for companies, one text for each service. The opener names it by its number. */
import { fixed } from '../../ui/menus/fixed_page'
import brushes from '../pictures/brushes.webp'
import dandelions from '../pictures/dandelions.webp'
import drum from '../pictures/drum.webp'
import mountain from '../pictures/mountain.webp'
import peaks from '../pictures/peaks.webp'
import stream from '../pictures/stream.webp'
import sunrise from '../pictures/sunrise.webp'

interface Introduction {
  name: string
  picture: string
  /**
   * Line breaks in the template strings are part of the text, so the lines below the first stand
   * without indentation.
   */
  text: string
}

/**
 * The place in this list is the number by which a page is opened, counted from 0. Add new services
 * at the end: one put in between would give the openers of all later ones the wrong text.
 */
export const introductions: Introduction[] = [
  {
    name: '信用管理',
    picture: sunrise,
    text: `信用是企业最先被看到的资产。维邦栖梧为企业建立信用档案，把合同履约、账款回收和公开信息放在一处，定期更新。
我们帮助企业设定客户的信用额度和账期，在逾期之前提醒，在逾期之后协助催收。
需要融资或投标时，可以直接使用档案中的资料，不必重复准备。`,
  },
  {
    name: '融资居间',
    picture: peaks,
    text: `维邦栖梧连接需要资金的企业和合适的资金方，由居间人全程陪同。
我们先了解用途、期限和还款来源，再推荐方案，并把各项费用写在一张表里。
居间人不经手资金，合同由双方直接签订，每一步进度都可以在企业页面查看。`,
  },
  {
    name: '并购重组',
    picture: mountain,
    text: `企业走到一定规模，联合往往比单打独斗更稳。维邦栖梧协助企业寻找对象、评估价值、设计方案。
尽职调查由会员单位中的会计和法律团队完成，结论以书面报告交付。
交易完成后，我们继续跟进人员、系统和品牌的整合，直到新的团队可以独立运转。`,
  },
  {
    name: '保理业务',
    picture: stream,
    text: `货已经交了，款还在路上。保理让企业把应收账款提前变成现金。
维邦栖梧核实交易的真实性，撮合保理机构报价，企业按账款的质量获得相应的条件。
账款到期后由买方直接支付给保理机构，企业可以专心准备下一批订单。`,
  },
  {
    name: '金融衍生品',
    picture: brushes,
    text: `原料涨价、汇率波动，都会吃掉辛苦挣来的利润。衍生品可以把这部分风险提前锁定。
维邦栖梧只介绍以套期保值为目的的方案，先测算敞口，再决定比例。
每个方案都附有最差情形的说明。看不懂的产品，我们建议不做。`,
  },
  {
    name: '资产证券化',
    picture: drum,
    text: `租金、服务费和应收账款，只要现金流稳定，就有机会成为可以转让的证券。
维邦栖梧协助企业梳理资产、选择管理人和评级机构，并陪同完成申报。
发行以后，企业按约定披露资产的情况，投资人和企业看到的是同一份数据。`,
  },
  { name: '第三方服务', picture: dandelions, text: '第三方服务的介绍' },
]

/** Opened with `num`, such as "0,信用管理": which one, and the title. */
export const introduction = fixed(({ extras }) => {
  // "3,保理业务" gives the place "3" and the title "保理业务". The title is shown as the opener sent it
  // and isn't compared with the `name` of the entry.
  const [place, title = ''] = `${extras<{ num?: string }>().num ?? ''}`.split(',')
  // "3" finds the fourth entry. A place that doesn't begin with a number gives NaN, and that, like
  // a number past the end, finds nothing.
  const chosen = introductions[Number.parseInt(place, 10)]
  // When nothing was found both blocks are undefined, and the page has its title alone instead of
  // failing.
  return { title, blocks: [chosen && { pictures: [chosen.picture] }, chosen && { text: chosen.text }] }
})
