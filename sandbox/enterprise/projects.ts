/** What companies offer each other, in the words of their project mall. The enterprise mall shows the same. */
import { inYuan } from '../../src/common/text/amounts'
import { type Calls, type Changes, refuse } from '../server/calls'
import { centsOf } from '../world/cash'
import { type Company, companyBy } from '../world/companies/companies'
import { may } from '../world/companies/people'
import {
  answerIntention,
  type Intention,
  intend,
  intentionBy,
  intentionsFor,
  intentionsOf,
  offer,
  openProjects,
  type Project,
  payIntention,
  projectBy,
  projectsOf,
  QUOTE,
} from '../world/companies/projects'

/** A project as `company` sees it. */
const projectRow = ({ company_id, ...project }: Project, company?: Company) => {
  // The company is looked up for its present name and logo. Without a `company` to compare with,
  // `is_self` is 0.
  const { company_name, image_logo } = companyBy(company_id)
  return {
    id: project.id,
    is_self: Number(company_id === company?.id),
    name: company_name,
    introduce: project.introduce,
    true_name: project.true_name,
    actual_stock: project.shares,
    actual_money: inYuan(project.cents),
    create_time: project.create_time,
    image_url: image_logo,
  }
}

/**
 * Sums are kept in cents and turned into yuan on the way out.
 */
const intentionRow = ({ cents, company_id, id }: Intention) => ({
  id,
  company_name: companyBy(company_id).company_name,
  actual_money: inYuan(cents),
})

/** Each company pays with six digits of its own. */
const passwords = new Map<Company, string>()
/**
 * Holds for a company until it has set a password of its own.
 */
const DEMO = '123456'

export const calls: Calls = {
  'EnterpriseProjectRelease/getQuote': () => ({ data: QUOTE }),
  'EnterpriseProjectRelease/index': ({ fields, person }) => {
    const { actual_money, actual_stock, introduce, mobile, name, true_name, type } = fields
    // The template lets the number 2 and the text "2" both match. Anything else, a missing type
    // included, is offered as stock.
    const kind = `${type}` === '2' ? 'merger' : 'stock'
    offer(person, {
      kind,
      title: name,
      introduce,
      true_name,
      mobile,
      shares: Number(actual_stock),
      cents: centsOf(actual_money),
    })
    return { msg: '发布成功，请等待审核' }
  },
  'EnterpriseProjectRelease/projectList': ({ company }) => ({
    data: projectsOf(company).map((project) => ({
      ...projectRow(project, company),
      intentions: intentionsFor(project)
        .filter(({ state }) => state === 'waiting')
        .map(intentionRow),
    })),
  }),
  'EnterpriseProjectRelease/projectAllList': ({ company }) => ({
    data: openProjects().map((project) => projectRow(project, company)),
  }),
  'EnterpriseProjectRelease/intentionMoney': ({ fields, person }) => {
    // The sum is typed in yuan and kept in cents, which the transfer later compares to the cent.
    intend(person, projectBy(fields.project_id), centsOf(fields.actual_money))
    return { msg: '填写成功' }
  },
  'EnterpriseProjectRelease/sureIntentionMoney': ({ fields, person }) => {
    // Only 1 agrees. Any other value, or none, is passed on as a refusal.
    const isAgreed = `${fields.sure}` === '1'
    answerIntention(person, intentionBy(fields.id), isAgreed)
    return { msg: isAgreed ? '已确认' : '已拒绝' }
  },
  /** What the company can pay for now, with the sum that was agreed. */
  'EnterpriseProjectRelease/intentionList': ({ company }) => ({
    data: intentionsOf(company)
      .filter(({ state }) => state === 'confirmed')
      .map(({ cents, project_id }) => ({
        ...projectRow(projectBy(project_id), company),
        actual_money: inYuan(cents),
      })),
  }),
  'EnterpriseMoneyTransfer/index': ({ company, fields, person }) => {
    // The password belongs to the company, so everybody who pays for it uses the same one.
    if (fields.pay_password !== (passwords.get(company) ?? DEMO)) refuse('支付密码错误', 2)
    // `id` is the project's here, not the intention's: the rows of `intentionList` carry project
    // ids.
    const intention = intentionsOf(company).find(({ project_id }) => project_id === Number(fields.id))
    if (!intention) refuse('请先填写意向金额')
    // Both sides are in cents, so the typed text needn't look like the sum shown. Paying a part or
    // more than was agreed is refused.
    if (centsOf(fields.money) !== intention.cents) refuse('转账金额与意向金额不符')
    payIntention(person, intention)
    return { msg: '转账成功' }
  },
  'EnterprisePayPsw/index': ({ company, fields: { pay_password, repay_password }, person }) => {
    may(person, 'legal representative')
    // Exactly six digits: "012345" passes, "12345" and "12345a" don't. A missing field is tested
    // as the text "undefined" and fails too.
    if (!/^\d{6}$/.test(pay_password)) refuse('支付密码为六位数字')
    if (pay_password !== repay_password) refuse('两次输入的密码不一致')
    // Replaces the earlier password, or the common one. It stays text, because a number would lose
    // leading zeros.
    passwords.set(company, pay_password)
    return { msg: '设置成功' }
  },
}

/**
 * The field names of each call that alters something, parted by blanks. The calls that just list
 * things have no entry.
 */
export const changes: Changes = {
  'EnterpriseProjectRelease/index': 'tk name introduce mobile true_name actual_money actual_stock type',
  'EnterpriseProjectRelease/intentionMoney': 'tk project_id actual_money',
  'EnterpriseProjectRelease/sureIntentionMoney': 'tk id sure',
  'EnterpriseMoneyTransfer/index': 'tk pay_password id money',
  'EnterprisePayPsw/index': 'tk pay_password repay_password',
}
