/** The companies that brokers belong to, each led by who raises funds for it: papers, money and cards. */
import { inYuan } from '../../src/common/text/amounts'
import { between, newId, oneOf } from '../basics/draws'
import { daysAgo } from '../basics/times'
import { cardGround, logo } from '../pictures/drawings'
import { type Calls, type Changes, pageOf, refuse } from '../server/calls'
import { BANKS } from '../wallet/banks'
import type { Member } from '../world/members'
import { review } from '../world/reviews'
import { below, holderOf, type Node, nodeOf, nodes, superiorOf } from '../world/tree'
import { servedBy } from './brokers'
import { registered } from './register'

interface BankCard {
  id: number
  bank_name: string
  card_no: string
}

interface Entry {
  isIncome: boolean
  cents: number
  remark: string
  create_time: string
}

interface BrokerCompany {
  /** The node of who leads it. */
  oid: number
  company_name: string
  /**
   * Handing papers in leads from 'none' to 'waiting'. The decision then leads to 'passed', or back
   * to 'none', from where papers can be handed in again. Papers that were sent back stay in
   * `papers` until new ones replace them.
   */
  state: 'none' | 'waiting' | 'passed'
  /** As it was registered, once its papers were handed in. */
  papers?: { company_business_name: string; credit_code: string }
  cards: BankCard[]
  /** Newest first. */
  entries: Entry[]
}

const INCOME = ['融资居间服务费', '信用管理服务费', '并购重组服务费']
const EXPENSES = ['经纪人佣金', '办公费', '差旅费']

/** Twenty months, one in and one out each. */
const past = (oid: number) =>
  Array.from({ length: 40 }, (_, place): Entry => {
    // Even places are income, odd ones expenses. The drawn number times 1,000 is in cents, so
    // income lies between 8,000 and 30,000 yuan and an expense between 1,000 and 7,000. The
    // smallest income thus exceeds the largest expense, and the balance stays positive.
    const isIncome = place % 2 === 0
    const key = `${oid}/${place}`
    return {
      isIncome,
      cents: between(isIncome ? 800 : 100, isIncome ? 3000 : 700, key, 'cents') * 1000,
      remark: oneOf(isIncome ? INCOME : EXPENSES, key, 'remark'),
      create_time: daysAgo(place * 15 + 2, 10 + (place % 6)),
    }
  })

/** 王芳's is certified; the other still has to hand its papers in. */
const companies: BrokerCompany[] = nodes
  .filter(({ role }) => role === 'fund raiser')
  .sort((a, b) => a.oid - b.oid)
  .map(({ oid }, place) => ({
    oid,
    ...(place
      ? { company_name: '启明企业经纪', state: 'none', cards: [], entries: [] }
      : {
          company_name: '衡远企业经纪',
          state: 'passed',
          papers: { company_business_name: '杭州衡远企业经纪服务有限公司', credit_code: '91330106MA2XK12C1R' },
          cards: [
            { id: 81, bank_name: BANKS[0].bank_name, card_no: '6222 0202 0011 2233' },
            { id: 82, bank_name: BANKS[3].bank_name, card_no: '6214 8355 1234 5678' },
          ],
          entries: past(oid),
        }),
  }))

/** Up from the member's place among the brokers to who leads them all. */
function companyOf(member: Member) {
  // Starts from the highest of the three roles that the member holds and climbs until it meets a
  // fund raiser. If the top is reached without one, `node` is undefined, no company matches and
  // the call is refused.
  let node: Node | undefined = nodeOf(member, 'fund raiser') ?? nodeOf(member, 'manager') ?? nodeOf(member, 'broker')
  while (node && node.role !== 'fund raiser') node = superiorOf(node)
  return companies.find(({ oid }) => oid === node?.oid) ?? refuse('您还没有加入经纪公司')
}

/**
 * The cast rests on how `companies` is built: each of them takes its `oid` from a node in `nodes`.
 */
const leaderOf = ({ oid }: BrokerCompany) => nodes.find((node) => node.oid === oid) as Node

/**
 * The bank's name is taken out since both pictures are drawn from it. The card's id stays in the
 * row, and `relieveBankCard` expects it back.
 */
const cardRow = ({ bank_name, ...card }: BankCard) => ({
  ...card,
  bank_name,
  cardtype: '对公账户',
  logo: logo(bank_name),
  background_logo: cardGround(bank_name),
})

/**
 * 0 is money in and 1 is money out. The amount goes out without a sign, so the type alone tells
 * the direction.
 */
const bill = ({ cents, create_time, isIncome, remark }: Entry) => ({
  inout_type: Number(!isIncome),
  inout_money: inYuan(cents),
  remark,
  create_time,
})

const [verify, funds] = ['sappUrl/vbhyapp/VbhyAgentCompanyBusinessInfoVerify', 'sappUrl/vbhyapp/CompanyFunds']

export const calls: Calls = {
  'sappUrl/vbhyapp/AgentCompany/index': ({ member }) => {
    const company = companyOf(member)
    // Managers stand right below the leader and brokers right below the managers, hence the two
    // steps in `jjr_cou`. In `is_verify`, 0 stands for nothing handed in, 1 for passed and 3 for
    // waiting.
    const managers = below(leaderOf(company))
    const served = servedBy(company.oid, 8)
    return {
      data: {
        company_logo: logo(company.company_name),
        company_name: company.company_name,
        is_verify: { none: 0, passed: 1, waiting: 3 }[company.state],
        gs_company_name: company.papers?.company_business_name,
        province: '浙江省',
        city: '杭州市',
        district: '西湖区',
        addr: '文三路120号',
        jjr_cou: managers.flatMap(below).length,
        jl_cou: managers.length,
        enterprise_count: served.length,
        enterprise_data: served.map(({ company_name, id, image_logo }) => ({ id, image_logo, company_name })),
      },
    }
  },
  [`${verify}/index`]: ({ member }) => {
    const company = companyOf(member)
    // Papers can be seen as soon as they are handed in, even while they wait for a decision. A
    // company that never handed any in is refused.
    const { company_business_name, credit_code } = company.papers ?? refuse('暂无工商信息')
    const leader = holderOf(leaderOf(company)).true_name
    return { data: registered({ name: company_business_name, credit_code, leader, kind: '企业经纪服务' }) }
  },
  [`${verify}/add`]: ({ fields, files, member }) => {
    const company = companyOf(member)
    // The checks come before anything is changed, so a refused attempt leaves the company as it
    // was. Both 'waiting' and 'passed' block another submission.
    if (company.state !== 'none') refuse('企业认证信息已提交，请勿重复提交')
    if (files.length < 3) refuse('上传图片不能为空')
    const { company_business_name, credit_code, oper_mobile, tel } = fields
    // Changes the shared object in `companies` itself, so the other calls see the new state at
    // once, and the callbacks below later act on the same object.
    Object.assign(company, { state: 'waiting', papers: { company_business_name, credit_code } })
    // Gives back a function instead of setting the state: `decide('passed')` does nothing until
    // the review is decided.
    const decide = (state: BrokerCompany['state']) => () => {
      company.state = state
    }
    const facts = { 公司名称: company_business_name, 统一信用代码: credit_code, 公司电话: tel, 法人电话: oper_mobile }
    review(member, '经纪公司认证', facts, { pass: decide('passed'), sendBack: decide('none') })
    return { msg: '提交成功，请等待审核' }
  },

  [`${funds}/index`]: ({ member }) => {
    const { entries } = companyOf(member)
    // Runs over all entries and not one page of them, income added and expenses taken off. A
    // company without entries has 0.
    return {
      data: { total_assets: inYuan(entries.reduce((sum, it) => sum + (it.isIncome ? it.cents : -it.cents), 0)) },
    }
  },
  [`${funds}/billDetails`]: ({ fields: { page, time }, member }) => {
    const { entries } = companyOf(member)
    // Without a month the bill comes in pages of six. With one, such as "2026-11", its entries
    // come together and `page` is ignored.
    if (!time) return { data: pageOf(entries, page, 6).map(bill) }
    const found = entries.filter(({ create_time }) => create_time.startsWith(time))
    // An empty month ends in the refusal, so the message with a count of 0 is never sent.
    return { msg: `共${found.length}条账单`, data: found.length ? found.map(bill) : refuse('该月暂无账单') }
  },
  [`${funds}/bankManage`]: ({ member }) => ({ data: companyOf(member).cards.map(cardRow) }),
  [`${funds}/addBankStartData`]: () => ({ data: BANKS }),
  [`${funds}/addBankTL`]: ({ fields, member }) => {
    // Spaces go first, so that a number typed in groups passes the check for 16 to 19 digits.
    const number = `${fields.card_no}`.replace(/\s/g, '')
    const bank = BANKS.find(({ id }) => id === Number(fields.bank_type)) ?? refuse('请选择银行')
    if (!/^\d{16,19}$/.test(number)) refuse('银行卡号格式不正确')
    // Puts a space after each four digits that another digit follows: "6222020200112233" becomes
    // "6222 0202 0011 2233". The lookahead keeps a space from ending up at the end.
    const card_no = number.replace(/(\d{4})(?=\d)/g, '$1 ')
    companyOf(member).cards.push({ id: newId(), bank_name: bank.bank_name, card_no })
    return { msg: '添加成功' }
  },
  [`${funds}/relieveBankCard`]: ({ fields, member }) => {
    const { cards } = companyOf(member)
    const place = cards.findIndex(({ id }) => id === Number(fields.id))
    // This has to stand before `splice`, which counts a place of -1 from the end and would remove
    // the last card.
    if (place < 0) refuse('该银行卡不存在')
    cards.splice(place, 1)
    return { msg: '解绑成功' }
  },
}

export const changes: Changes = {
  [`${verify}/add`]: 'company_business_name credit_code tel oper_mobile',
  [`${funds}/addBankTL`]: 'card_no bank_type bank_branch',
  [`${funds}/relieveBankCard`]: 'id',
}
