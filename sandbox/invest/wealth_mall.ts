/** Share issues as members find and buy them, and their payments. */
import { inYuan } from '../../src/common/text/amounts'
import { type Call, type Calls, type Changes, each, pageOf, refuse } from '../server/calls'
import { type Issue, issueBy, listedIssues } from '../world/companies/issues'
import type { Member } from '../world/members'
import { buy, giftIn, type Purchase, prove, purchases, sharesIn } from '../world/purchases'

/** Of the member organisation, for one member. */
const tokenOf = ({ id }: Member) => `M${id}`

/**
 * The number serves twice: lists filter by it, and the details send it as schedule_id. Its order
 * counts too, because audit_pdf is filled for numbers above 4: an open sale (4) gets an empty
 * text, a failed one (6) gets a path.
 */
const SALES: Record<Issue['sale'], [schedule_id: number, type_name: string]> = {
  announced: [1, '预热中'],
  open: [4, '融资中'],
  complete: [5, '融资成功'],
  failed: [6, '融资失败'],
  'after sale': [7, '投后管理'],
}

/**
 * The part that a list row and the detail page have in common. inYuan takes cents, so the least
 * investment of 1_000_000 is 10,000 yuan.
 */
const project = ({ id, project_name, project_img, sale, pay_start_time, pay_end_time }: Issue) => ({
  id,
  project_name,
  project_img,
  type_name: SALES[sale][1],
  min_invest_amount: inYuan(1_000_000),
  pay_start_time,
  pay_end_time,
})

/**
 * Makes the handler for one kind of issue, so the two lists differ in nothing but the kind.
 */
const list =
  (kind: Issue['kind']): Calls[string] =>
  ({ fields }) => {
    const { page, project_name = '', schedule_id } = fields
    // Both filters may be left out: an empty project_name is part of every name, and without a
    // schedule_id each sale fits. A schedule_id of "4" is turned into 4 and keeps the open sales.
    const found = listedIssues(kind)
      .filter((issue) => issue.project_name.includes(project_name))
      .filter(({ sale }) => !schedule_id || SALES[sale][0] === Number(schedule_id))
    // Pages are cut after filtering, so they count matching issues only.
    return { data: pageOf(found, page).map(project) }
  }

/** Projects whose risks a member has read about. */
const readBy = each(() => new Set<number>())

/**
 * Stops at the first thing that is amiss, with a code for each: 101 for a member not verified, 2
 * for a token that is not theirs, 1 for risks not yet read. It returns nothing when all is well,
 * so it can stand as the handler of getTrueBuyData as it is.
 */
function checkBuyer({ fields, member }: Call) {
  const { id } = issueBy(fields.id)
  if (!member.isVerified) refuse('请先完成实名认证', 101)
  if (fields.mczj_tk !== tokenOf(member)) refuse('请重新进入商城', 2)
  if (!readBy(member).has(id)) refuse('请先阅读风险提示', 1)
}

/**
 * Unpaid and waiting share 0, so verify_status alone does not tell whether proof has been sent;
 * pay_credential goes along with it in proof.
 */
const STATUS = { unpaid: 0, waiting: 0, passed: 1, refused: 2 }
const purchasesOf = ({ id }: Member) => purchases.filter(({ client_id }) => client_id === id)
/**
 * Looks among the member's own purchases only, so the number of somebody else's order is refused
 * just like one that does not exist. Ids may come as text, hence Number; a missing one becomes
 * NaN, which equals no id.
 */
const purchaseBy = (member: Member, id: unknown) =>
  purchasesOf(member).find((it) => it.id === Number(id)) ?? refuse('没有这个订单')
const proof = ({ pay_credential, state }: Purchase) => ({ pay_credential, verify_status: STATUS[state] })

const paper = (issue: Issue, name: string) => `documents/${issue.project_name}${name}.pdf`
const detail = 'sappUrl/mczjapp/FinancingProjectDetail'

export const calls: Calls = {
  'sappUrl/mczjapp/Login/upTk': ({ member }) =>
    member.isVerified ? { tk: tokenOf(member) } : refuse('请先完成实名认证', 101),
  'sappUrl/mczjapp/FinancingProjectList/yxg': list('stock'),
  'sappUrl/mczjapp/FinancingProjectList/yxsyq': list('income right'),
  'sappUrl/mczjapp/FinancingProjectList/getProjectDetail': ({ fields }) => {
    // Looked up once, for the shared part, the texts and the names of the papers.
    const issue = issueBy(fields.id)
    const { company_intro, development_history, enterprise_planning, plan_amount, sale } = issue
    return {
      data: {
        ...project(issue),
        company_intro,
        development_history,
        enterprise_planning,
        schedule_id: SALES[sale][0],
        stock_number: plan_amount,
        stock_price: '1.00',
        assets_pdf: paper(issue, '资产评估'),
        diligencer_pdf: paper(issue, '调查报告'),
        // Auditors come once the sale has ended.
        audit_pdf: SALES[sale][0] > 4 ? paper(issue, '审计业务约定书') : '',
      },
    }
  },

  [`${detail}/getTrueBuyData`]: checkBuyer,
  [`${detail}/isReadData`]: ({ fields, member }) => {
    // Keeps the id of the issue that was found, not the field, because checkBuyer looks for that
    // same number. It is a set, so reading twice changes nothing.
    readBy(member).add(issueBy(fields.id).id)
  },
  // Has every purchase of the member, also unpaid and refused ones.
  [`${detail}/purchaseRecord`]: ({ member }) => ({
    data: purchasesOf(member).map((it) => ({
      ...proof(it),
      id: it.id,
      update_time: it.update_time,
      project_name: it.issue.project_name,
      pay_stock_number: sharesIn(it),
      gift_stock_number: giftIn(it),
    })),
  }),
  'sappUrl/mczjapp/ProjectBuy/trueBuying': (call) => {
    // The same checks as getTrueBuyData, made again because this call can come without that one
    // before it.
    checkBuyer(call)
    // The sum arrives as text, such as "2", and becomes a number here.
    buy(call.member, issueBy(call.fields.id), Number(call.fields.sum))
    return { msg: '购买成功，请尽快打款并上传凭证' }
  },
  'sappUrl/mczjapp/ProjectBuy/purchaseRecordShow': ({ fields, member }) => {
    const it = purchaseBy(member, fields.id)
    const { account_number, bank, payee, project_name } = it.issue
    // pay_amount covers the shares bought, without the gift. A share costs 1.00 yuan, so the count
    // times 100 is the price in cents: 500 shares make 50,000 cents, or 500 yuan.
    return {
      data: {
        id: it.id,
        true_name: member.true_name,
        mobile: member.mobile,
        project_name,
        payee,
        account_number,
        bank,
        buy_info: {
          ...proof(it),
          detail_id: it.id,
          pay_amount: inYuan(sharesIn(it) * 100),
          pay_time: it.create_time,
          gift_stock: giftIn(it),
          verify_advice: it.verify_advice,
        },
      },
    }
  },
  'sappUrl/mczjapp/ProjectBuy/uploadCredential': ({ fields, files, member }) => {
    // Arguments are worked out from left to right: an unknown order is refused first, then a
    // missing picture, and prove runs only with both. Of several files, the first one counts.
    prove(purchaseBy(member, fields.order_id), files[0]?.path ?? refuse('请选择图片'))
    return { msg: '上传成功，请等待审核' }
  },
}

export const changes: Changes = {
  [`${detail}/isReadData`]: 'mczj_tk id',
  'sappUrl/mczjapp/ProjectBuy/trueBuying': 'mczj_tk id sum',
  'sappUrl/mczjapp/ProjectBuy/uploadCredential': 'id order_id',
}
