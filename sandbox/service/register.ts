/** What the public register says about a company. */
import { between, oneOf } from '../basics/draws'

/**
 * A `credit_code` that is given is used as it is; otherwise one is made from the drawn number.
 */
interface Known {
  name: string
  credit_code?: string
  /** Its legal representative. */
  leader: string
  /** What it does: "仪器制造". */
  kind: string
}

/**
 * Each draw gets the company's name and a label of its own, such as 'year' or 'capital'. The later
 * dates are counted from the drawn year.
 */
export function registered({ credit_code, kind, leader, name }: Known) {
  const year = between(2008, 2019, name, 'year')
  // The month runs from 01 to 09 and the day from 10 to 19, so the date exists in any month and
  // needs no padding.
  const start = `${year}-0${between(1, 9, name, 'month')}-1${between(0, 9, name, 'day')} 00:00:00`
  // Fifteen digits, from which two other numbers are cut. 330101234567890 gives the org_no
  // 23456789-0 and the credit code 91330101234567890, which is filled up with an X to 18
  // characters.
  const number = `33010${between(1_000_000_000, 9_999_999_999, name, 'number')}`
  // An empty `kind` adds nothing to the scope, not even the separator. The first change record has
  // the same day as check_date.
  return {
    name,
    status: '存续',
    start_date: start,
    econ_kind: '有限责任公司(自然人投资或控股)',
    term_start: start,
    team_end: start.replace(`${year}`, `${year + 30}`),
    check_date: `${year + 5}-03-18 00:00:00`,
    regist_capi: `${oneOf([100, 300, 500, 1000], name, 'capital')}万元人民币`,
    no: number,
    belong_org: '杭州市市场监督管理局',
    oper_name: leader,
    org_no: `${number.slice(-9, -1)}-${number.slice(-1)}`,
    credit_code: credit_code ?? `9133${number.slice(2)}`.padEnd(18, 'X'),
    scope: `${kind && `${kind}；`}企业管理咨询；商务信息咨询；会议及展览服务。（依法须经批准的项目，经相关部门批准后方可开展经营活动）`,
    partners: [
      { stock_name: leader, stock_type: '自然人股东', stock_percent: '60%' },
      { stock_name: '杭州同舟企业管理合伙企业', stock_type: '企业法人', stock_percent: '40%' },
    ],
    employees: [
      { Job: '执行董事兼总经理', Name: leader },
      { Job: '监事', Name: oneOf(['沈嘉禾', '罗星野', '陆青禾'], name, 'supervisor') },
    ],
    industry: {
      Industry: '租赁和商务服务业',
      SubIndustry: '商务服务业',
      MiddleCategory: '咨询与调查',
      SmallCategory: kind,
    },
    change_records: [
      {
        ChangeDate: `${year + 5}-03-18 00:00:00`,
        ProjectName: '注册资本变更',
        BeforeContent: '100万元',
        AfterContent: '增加至登记的注册资本',
      },
      {
        ChangeDate: `${year + 2}-11-02 00:00:00`,
        ProjectName: '住所变更',
        BeforeContent: '上城区',
        AfterContent: '西湖区',
      },
    ],
  }
}
