/** New companies, which somebody with shares in them or a claim on them registers through a broker. */
import { type Call, type Calls, type Changes, refuse } from '../server/calls'
import { inform } from '../world/articles'
import { centsOf } from '../world/cash'
import { claim, proveClaim } from '../world/companies/claims'
import { companies } from '../world/companies/companies'
import { enter, found } from '../world/companies/people'
import { changeStake, holdStake, proveStake } from '../world/companies/stakes'
import { review, reviews } from '../world/reviews'
import { appoint, holderOf, nodeBy, nodeOf, nodes } from '../world/tree'
import { profileOf } from './profiles'

/**
 * Also the key by which `register` finds its own reviews among the others.
 */
const TITLE = '企业注册'

/** Whoever registers a company leads it, until its people decide otherwise. */
function register({ fields, files, member }: Call) {
  const { beginTime, companyName, companyNumber, creditor_rights, id, regist_type, stock_percent } = fields
  // Decides which of the two the form has to prove: 1 is a claim in money, anything else a share
  // in percent.
  const isCreditor = `${regist_type}` === '1'
  if (!companyName?.trim()) refuse('请输入企业名称')
  if (companies.some(({ company_name }) => company_name === companyName)) refuse('该企业已注册，请在【进入企业】中申请')
  // The company isn't founded until its review passes, so a name that is still under review has to
  // be looked for in the facts. This relies on the key 企业名称 below.
  if (reviews.some(({ facts, title }) => title === TITLE && facts.企业名称 === companyName))
    refuse('该企业的注册正在审核')
  // Checks the form of the code, not its check digit. A missing number is tested as the text
  // "undefined", which is too short.
  if (!/^[0-9A-Z]{18}$/i.test(companyNumber)) refuse('请输入18位统一社会信用代码')
  const cents = isCreditor ? centsOf(creditor_rights) : 0
  const percent = Number(stock_percent)
  // Put as a negation so that text that isn't a number is refused: NaN fails both comparisons. 100
  // is allowed, 0 isn't.
  if (!isCreditor && !(percent > 0 && percent <= 100)) refuse('请输入有效持股比例')
  const proofs = files.map(({ path }) => path)
  const broker = nodeBy(id)

  const facts = {
    企业名称: companyName,
    统一社会信用代码: companyNumber,
    经纪人: holderOf(broker).true_name,
    ...(isCreditor ? { 债权金额: `${creditor_rights}元`, 债权日期: beginTime } : { 持股比例: `${stock_percent}%` }),
    证明: `${proofs.length}张`,
  }
  // Nothing is founded before `pass` runs; it works with the values read from the form above.
  review(member, TITLE, facts, {
    pass() {
      const company = found(member, { company_name: companyName, broker: broker.oid })
      // The broker may have left the tree while the review was waiting, and a member who already
      // is a client keeps that place.
      if (nodes.includes(broker) && !nodeOf(member, 'client')) appoint(member, 'client', broker)
      // `profileOf` makes up a licence number when it begins a record, so the real one is written
      // over it.
      profileOf(company).business_licence = companyNumber
      // The claim or the stake hangs on this person, who therefore has to enter first.
      const person = enter(company, member, [isCreditor ? 'creditor' : 'shareholder'])
      if (isCreditor) proveClaim(claim(person, cents), proofs)
      else {
        const stake = holdStake(person, 'named')
        changeStake(stake, { stock_percent: percent })
        proveStake(stake, proofs)
      }
      inform(member, '企业注册', `${companyName}已注册，请在【我的企业】中进入。`)
    },
    sendBack: (reason) => void inform(member, '企业注册', `${companyName}的注册未通过：${reason}`),
  })
  return { msg: '提交成功，请等待审核' }
}

export const calls: Calls = {
  'Login/getHyAgent': ({ fields: { name = '' } }) => {
    const brokers = nodes.filter(({ role }) => role === 'broker')
    // Without a name the search is for "", which every name includes, so all brokers are listed.
    // This `found` hides the imported function of the same name within the call.
    const found = brokers.filter((node) => holderOf(node).true_name.includes(name))
    if (!found.length) refuse('没有找到该经纪人')
    return {
      data: found.map((node) => {
        const { avatar_img, mobile, true_name } = holderOf(node)
        return { hy_client_id: node.oid, true_name, mobile, avatar_img }
      }),
    }
  },
  'Login/regist': register,
}

export const changes: Changes = {
  'Login/regist': 'regist_type companyName companyNumber stock_percent creditor_rights beginTime id',
}
