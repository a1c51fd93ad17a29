/**
 * A company's way into the enterprise mall: the papers that it hands in step by step, and the two reviews of them. The
 * step that it has reached stands with the company.
 */
import { numberOf, type Step, stepAfter, stepsBefore } from '../../src/enterprise/mall_entry/steps'
import { between } from '../basics/draws'
import { paper } from '../pictures/drawings'
import { type Call, type Calls, type Changes, refuse } from '../server/calls'
import { inform } from '../world/articles'
import { accountOf, book } from '../world/cash'
import { claimsOf } from '../world/companies/claims'
import { type Company, hasReached, isInMall, reach } from '../world/companies/companies'
import { may, memberBehind, type Person } from '../world/companies/people'
import { areaOf } from '../world/members'
import { review } from '../world/reviews'
import { holderOf, nodes } from '../world/tree'
import { profileOf } from './profiles'

/** By the code that calls name them with, and the step that asks for them. */
const PAPERS: Record<string, [name: string, step: Step]> = {
  YYZZ: ['营业执照', 'contact'],
  GSZC: ['公司章程', 'company papers'],
  GDJY: ['栖梧服务股东会决议', 'company papers'],
  CWBB: ['财务报表', 'company papers'],
  FZMX: ['负债明细表', 'company papers'],
  JRJJ: ['融资居间服务框架协议', 'agreements'],
  XYGLJ: ['信用管理居间服务协议', 'agreements'],
  XYGLB: ['信用管理居间服务协议', 'agreements'],
  SSJJ: ['三师居间服务协议', 'agreements'],
  XXZF: ['收款证明', 'deposit'],
  GQJZ: ['股权捐赠协议', 'expert reports'],
  GQZS: ['债转股服务合同', 'expert reports'],
  GQBG: ['股权变更证明', 'expert reports'],
}
/**
 * The order matters: the place in this list plus one is the `agreement_id` that
 * `ServiceApply/info` gives out and `ServiceApply/pdf` turns back into a code. SSJJ is 4.
 */
const AGREEMENTS = ['JRJJ', 'XYGLJ', 'XYGLB', 'SSJJ', 'GQJZ', 'GQZS']
/** A text, which is reviewed with the papers. */
const INTRODUCTION = 'GSJJ'
/**
 * Any code but the introduction has to be a key of `PAPERS`, or the lookup throws. XYGLJ and XYGLB
 * share one name, so a name alone does not lead back to a single code.
 */
const nameOf = (code: string) => (code === INTRODUCTION ? '公司简介' : PAPERS[code][0])

/** To be downloaded and signed. Some names differ from those that the signed ones have. */
const TEMPLATES: Record<string, string> = {
  JRJJ: '金融居间服务框架协议',
  XYGLB: '信用管理居间服务协议铂金版',
  XYGLJ: '信用管理居间服务协议金钻版',
  SSJJ: '三师居间服务协议',
  GQJZ: '股权捐赠协议',
  GQZS: '债转股服务合同',
  QYLY: '企业路演专项金使用规定',
  LMRZ: '联盟融资居间服务协议',
}

/** `fee` is what the company's broker earns when it becomes a member, in cents. */
const TIERS = {
  1: { name: '铂金版', deposit: '10,000.00', code: 'XYGLJ', fee: 100_000 },
  2: { name: '金钻版', deposit: '30,000.00', code: 'XYGLB', fee: 300_000 },
} as const

/**
 * What the mall knows of a company beyond its `step` and `stepState`, which stand with the company
 * itself.
 */
interface Application {
  tier: keyof typeof TIERS
  /** Where the pictures of each paper lie, by the path that they have on the phone: one that is sent again counts once. */
  papers: Record<string, Map<string, string>>
  /** The codes of what was sent back. */
  failed: string[]
}

/**
 * The key is the company object, not its id, so a copy of a company would get an application of
 * its own.
 */
const applications = new Map<Company, Application>()

/**
 * Makes the application when it is first asked for and returns the same object from then on.
 * Callers rely on that and change it in place.
 */
function applicationOf(company: Company): Application {
  const known = applications.get(company)
  if (known) return known
  const made = begun(company)
  applications.set(company, made)
  return made
}

/** Whoever has come this far has handed in what the steps before asked for. */
function begun(company: Company): Application {
  const { step, stepState } = company
  // For a company that starts out as sent back: CWBB and the introduction in the first review,
  // GQBG at any other step. The list is used only if `stepState` says so.
  const sentBack = step === 'first review' ? ['CWBB', INTRODUCTION] : ['GQBG']
  // Every paper of an earlier step gets two drawn pages, under the keys 1 and 2. XYGLB is left out
  // because the tier starts as 1, whose agreement is XYGLJ.
  const papers = Object.entries(PAPERS)
    .filter(([code, [, asked]]) => stepsBefore(step).includes(asked) && code !== TIERS[2].code)
    .map(([code, [name]]) => [
      code,
      new Map([1, 2].map((page) => [`${page}`, paper(page > 1 ? `${name}（续）` : name)])),
    ])
  return { tier: 1, papers: Object.fromEntries(papers), failed: stepState === 'sent back' ? sentBack : [] }
}

/** What a company is called in the mall; nothing before it is a member. */
export const tierOf = (company: Company) => (isInMall(company) ? `${TIERS[applicationOf(company).tier].name}会员` : '')

/**
 * Files the pictures of one paper, once the code and the upload have been checked. The
 * introduction is not in `PAPERS` and is refused here, as it comes as a text.
 */
function keep(company: Company, code: string, { files }: Pick<Call, 'files'>) {
  if (!PAPERS[code]) refuse('资料类型不存在')
  if (!files.length) refuse('请上传图片')
  const { papers } = applicationOf(company)
  papers[code] ??= new Map()
  for (const { field, path } of files) papers[code].set(field, path)
  // The profile shows a single licence picture, so the first one of the latest upload replaces
  // what was there.
  if (code === 'YYZZ') profileOf(company).licence_img = files[0].path
}

/** The steps before the deposit go on taking papers until it is paid: whoever lost a connection sends them all again. */
function mayFill({ company, person }: Pick<Call, 'company' | 'person'>, step: Step) {
  may(person, 'legal representative')
  if (company.certification !== 'passed') refuse('您的企业尚未完成认证')
  if (!hasReached(company, step)) refuse('请先完成上一步')
  if (hasReached(company, 'first review')) refuse('资料已提交审核')
}
/**
 * Moves on only from the step itself. A company at 'agreements' that sends GSZC again stays there;
 * without the comparison it would fall back to the step after 'company papers'.
 */
const passStep = (company: Company, step: Step) => company.step === step && reach(company, stepAfter(step))

/**
 * One of the two reviews, as `handIn` and `send` need it: the codes that it covers, the step at
 * which it waits, and what happens and is said when it passes.
 */
interface Stage {
  title: string
  codes: string[]
  step: Step
  pass: (company: Company) => void
  passed: string
}
/**
 * Codes come in the order of `PAPERS`. For 'company papers' they are GSZC, GDJY, CWBB and FZMX.
 */
const codesOf = (...steps: Step[]) => Object.keys(PAPERS).filter((code) => steps.includes(PAPERS[code][1]))
const FIRST: Stage = {
  title: '会员初审',
  codes: [...codesOf(...stepsBefore('first review')), INTRODUCTION],
  step: 'first review',
  pass: (company) => reach(company, stepAfter('first review')),
  passed: '初审已通过，三师报告已完成，请下载查看并上传股权资料。',
}
const FINAL: Stage = {
  title: '会员终审',
  codes: codesOf('expert reports'),
  step: 'final review',
  // `payBroker` is called from here only, so the fee is tied to passing the final review.
  pass(company) {
    reach(company, 'membership', 'done')
    payBroker(company)
  },
  passed: '终审已通过，已成为企业商城会员。',
}

/**
 * Books the fee for whoever holds the broker's place in the tree: 100,000 cents, or 1,000.00, for
 * tier 1 and three times that for tier 2. If no node has the broker's `oid`, nothing is booked and
 * the membership stands all the same.
 */
function payBroker(company: Company) {
  const broker = nodes.find(({ oid }) => oid === company.broker)
  if (!broker) return
  const { fee } = TIERS[applicationOf(company).tier]
  const remark = `${company.company_name}入驻商城`
  book(accountOf(holderOf(broker), 'deal'), fee, 'issue fee', { oid: broker.oid, remark })
}

/**
 * Opens the review of a stage and sets the company to waiting there. The papers have to be kept
 * before. `failed` is emptied first, so it holds only what the latest review sent back.
 */
function handIn(company: Company, person: Person, { codes, pass, passed, step, title }: Stage) {
  const member = memberBehind(person)
  const application = applicationOf(company)
  const { company_name } = company
  const facts = { 企业: company_name, 会员类型: TIERS[application.tier].name }
  application.failed = []
  reach(company, step, 'waiting')
  // The reviewer sees names, not codes. XYGLJ and XYGLB would show the same name twice, hence the
  // set.
  review(member, title, facts, {
    items: [...new Set(codes.map(nameOf))],
    // Inside this method `pass` still means the stage's own function, taken from the parameter: a
    // method's short form does not bind its name in its body.
    pass() {
      pass(company)
      inform(member, title, `${company_name}的${passed}`)
    },
    sendBack(reason, failed) {
      // Turns the names that were sent back into codes. Since two codes can share a name, a code
      // counts only if the company has pictures under it: 信用管理居间服务协议 leads to XYGLJ for a company
      // that sent that one, and not to XYGLB as well. The introduction has no pictures and is let
      // through without them.
      const isOwn = (code: string) => code === INTRODUCTION || application.papers[code]?.size
      application.failed = codes.filter((code) => isOwn(code) && failed.includes(nameOf(code)))
      reach(company, step, 'sent back')
      inform(member, title, `${company_name}的资料被退回：${reason}`)
    },
  })
}

/** The first picture hands the case in; those that follow belong to it. */
function send({ company, fields, files, person }: Call, stage: Stage) {
  may(person, 'legal representative')
  // There are three ways in: papers that were sent back, the start of the final review from
  // 'expert reports', and further pictures for a case that is already waiting.
  const isBack = company.step === stage.step && company.stepState === 'sent back'
  const isNew = stage === FINAL && company.step === 'expert reports'
  const isWaiting = company.step === stage.step && company.stepState === 'waiting'
  if (!(isBack || isNew || isWaiting)) refuse('当前没有需要补充的资料')
  if (!stage.codes.includes(fields.type)) refuse('资料类型不存在')
  const { failed, papers } = applicationOf(company)
  // The first upload after a refusal clears the pictures of all failed papers, not just of the
  // type it brings. `handIn` then sets the company to waiting, so the uploads that follow add to
  // the new pictures instead of clearing them. A call without files clears nothing and is refused
  // by `keep`.
  if (isBack && files.length) for (const code of failed) papers[code]?.clear()
  keep(company, fields.type, { files })
  if (!isWaiting) handIn(company, person, stage)
  return { msg: '上传成功' }
}

/**
 * The pair holds the number for the normal case and the one for sent back: with [0, 2] a waiting
 * company gets 0 and one that was sent back gets 2.
 */
const reviewed = (company: Company, [waiting, failed]: [number, number]) => {
  const codes = applicationOf(company).failed
  const is_verify = company.stepState === 'sent back' ? failed : waiting
  return { is_verify, no_pass_name: codes.map(nameOf), no_pass_array: codes }
}

/**
 * Makes the call for a step whose papers come one type at a time. The first paper already moves
 * the company on; the others of the step still get in, as `mayFill` accepts steps that have been
 * reached until the first review begins.
 */
const fill =
  (step: Step): Calls[string] =>
  (call) => {
    mayFill(call, step)
    if (!codesOf(step).includes(call.fields.type)) refuse('资料类型不存在')
    keep(call.company, call.fields.type, call)
    passStep(call.company, step)
    return { msg: '上传成功' }
  }

const report = ({ company_name }: Company, name: string) => `documents/${company_name}${name}.pdf`

/** What the three professionals have found. */
function reports(company: Company) {
  const total = Number(profileOf(company).company_assets)
  // Claims are in cents, the assets are not, so the sum is divided before the two are compared:
  // 20,000,000 cents are 200,000. With a draw of 25 percent, `creditor_stock` is then 50,000.
  const owed = claimsOf(company).reduce((sum, { cents }) => sum + cents, 0) / 100
  const figure = (number: number) => number.toLocaleString('en')
  return {
    zcgq: {
      total_assets: figure(total),
      liabilities: figure(owed),
      creditor_stock: figure(Math.floor((owed * between(10, 40, company.id, 'converted')) / 100)),
      net_assets: figure(total - owed),
    },
    jz: [report(company, '尽职调查报告')],
    zc: [report(company, '资产评估报告'), report(company, '资产评估明细表')],
    sj: [report(company, '审计报告')],
  }
}

export const calls: Calls = {
  'ServiceApply/kas': ({ company }) => {
    if (company.certification !== 'passed') refuse('您的企业尚未完成认证，无法享受该服务功能。')
    const { addr, company_name, district, image_logo, province, type_name } = company
    // An address that already begins with the province is taken as complete; any other gets its
    // area and district put in front.
    const where = addr.startsWith(province) ? addr : areaOf(company) + district + addr
    return { data: { image_logo, card_type: tierOf(company), company_name, type_name, addr: where } }
  },

  'NewServiceApply/limitView': ({ company }) =>
    company.certification === 'passed' ? { data: numberOf(company.step) } : refuse('您的企业尚未完成认证'),
  'NewServiceApply/export': ({ fields }) => ({
    url: `documents/${TEMPLATES[fields.type] ?? refuse('模板不存在')}.pdf`,
  }),
  'NewServiceApply/getCompanName': ({ company }) => ({ company_name: company.company_name }),
  'NewServiceApply/submit1': (call) => {
    const { company, fields } = call
    const { company_content, contact, mobile, product_content } = fields
    mayFill(call, 'contact')
    // The contact is checked before `keep` stores a picture, and `keep` refuses a call without
    // pictures. So the texts are written and the step is passed only when everything has come.
    if (!contact || !mobile) refuse('请填写企业联系人')
    keep(company, 'YYZZ', call)
    const texts = { company_introduction: company_content, product_introduction: product_content }
    Object.assign(profileOf(company), { contact, contact_mobile: mobile, ...texts })
    passStep(company, 'contact')
    return { msg: '提交成功' }
  },
  'NewServiceApply/submit2': fill('company papers'),
  'NewServiceApply/tjType': (call) => {
    mayFill(call, 'agreements')
    const tier = Number(call.fields.service_type)
    // A missing type becomes NaN, which is neither 1 nor 2. The `return` also tells the compiler
    // that `tier` is one of the two from here on.
    if (tier !== 1 && tier !== 2) return refuse('请选择协议类型')
    const application = applicationOf(call.company)
    application.tier = tier
    delete application.papers[TIERS[tier === 1 ? 2 : 1].code] // signed for the other edition
    return { msg: '提交成功' }
  },
  'NewServiceApply/submit3': fill('agreements'),
  'NewServiceApply/getServiceType': ({ company }) => {
    const { tier } = applicationOf(company)
    return {
      data: {
        company_name: company.company_name,
        content: `《信用管理居间服务协议》${TIERS[tier].name}信用保证金`,
        money: TIERS[tier].deposit,
      },
      bank: { company_name: '沐辰之家信息服务有限公司', bank_name: '澄湖银行杭州分行', card_no: '6200000000000208' },
      service_type: tier,
    }
  },
  'NewServiceApply/submit4': (call) => {
    mayFill(call, 'deposit')
    // Has to come before `handIn`: without a picture it refuses, and no review is opened. There is
    // no `passStep` here because `handIn` itself moves the company to the first review.
    keep(call.company, 'XXZF', call)
    handIn(call.company, call.person, FIRST)
    return { msg: '提交成功，请等待审核' }
  },
  'NewServiceApply/serviceSpeed': ({ company }) =>
    hasReached(company, 'first review')
      ? reviewed(company, [hasReached(company, 'expert reports') ? 1 : 0, 2])
      : refuse('请先提交会员申请资料'),
  'NewServiceApply/noIntro': (call) => {
    const { company, fields, person } = call
    may(person, 'legal representative')
    // Stored whatever the type is, so a text can come along with a paper. An empty one leaves the
    // introduction as it was.
    if (fields.enterprise_introduce) profileOf(company).company_introduction = fields.enterprise_introduce
    if (fields.type !== INTRODUCTION) return send(call, FIRST)
    if (company.step !== 'first review' || company.stepState !== 'sent back') refuse('当前没有需要补充的资料')
    // Papers that were sent back too still have to come.
    const application = applicationOf(company)
    // If only the introduction had failed, the list is now empty and the review opens again. With
    // CWBB still on it the company stays sent back, until `send` takes that paper and hands the
    // case in.
    application.failed = application.failed.filter((code) => code !== INTRODUCTION)
    if (!application.failed.length) handIn(company, person, FIRST)
    return { msg: '提交成功' }
  },

  /** For the reports and for the final review: the step tells which. */
  'ServiceApply/serviceSpeed': ({ company }) => {
    if (!hasReached(company, 'expert reports')) refuse('会员初审尚未通过')
    // From here on the answer is about the final review: 3 waiting, 4 member, 5 sent back. Before
    // that the company stands at the reports, which are given out once their step no longer waits.
    if (hasReached(company, 'final review')) return reviewed(company, [isInMall(company) ? 4 : 3, 5])
    return company.stepState === 'waiting' ? refuse('三师报告未完成', 2) : { data: reports(company) }
  },
  'ServiceApply/submit': (call) => send(call, FINAL),
  'ServiceApply/info': ({ company }) => {
    if (!isInMall(company)) refuse('您的企业还不是商城会员')
    const { papers } = applicationOf(company)
    const { jz, sj, zc } = reports(company)
    return {
      data: AGREEMENTS.filter((code) => papers[code]?.size).map((code) => ({
        type_name: nameOf(code),
        agreement_id: AGREEMENTS.indexOf(code) + 1,
        img: [...papers[code].values()],
      })),
      dcbg: [
        { type_name: '尽职调查报告', img: jz },
        { type_name: '资产评估报告', img: zc },
        { type_name: '审计报告', img: sj },
      ],
    }
  },
  'ServiceApply/pdf': ({ company, fields }) => {
    // Ids count from 1, so 4 leads to place 3, SSJJ. An id outside the list gives no code, finds
    // no papers and is refused before `nameOf` would throw on it.
    const code = AGREEMENTS[Number(fields.id) - 1]
    if (!applicationOf(company).papers[code]?.size) refuse('协议不存在')
    return { url: report(company, nameOf(code)) }
  },
}

export const changes: Changes = {
  'NewServiceApply/submit1': 'tk contact mobile company_content product_content',
  'NewServiceApply/submit2': 'tk type',
  'NewServiceApply/tjType': 'tk service_type',
  'NewServiceApply/submit3': 'tk type service_type',
  'NewServiceApply/submit4': 'tk type',
  'NewServiceApply/noIntro': 'tk type is_verify enterprise_introduce',
  'ServiceApply/submit': 'tk type is_verify',
}
