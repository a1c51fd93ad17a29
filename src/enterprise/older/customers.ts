/** How the member organisation looks after its customers. These pages show what they will hold; they keep nothing yet. */
import { NOWHERE } from '../../common/opening'
import { area, choice, date, form, input } from '../../ui/forms/form'
import { line } from '../../ui/look/rows'
import { fixed } from '../../ui/menus/fixed_page'

/**
 * `path('record/index')` gives `html/mczj/customer_info/record/index`.
 */
const path = (name: string) => `html/mczj/customer_info/${name}`

/**
 * Entry to the three branches below: questions, service records and the form for a new customer.
 */
export const customers = fixed({
  title: '客户信息',
  blocks: [
    {
      entries: [
        { text: '客户消息', note: '客户提出的问题和您的回复', icon: 'chat-o', to: path('message/index') },
        { text: '服务记录', note: '每次服务的时间、方式和内容', icon: 'records-o', to: path('record/index') },
        { text: '添加客户', note: '登记新客户的联系方式', icon: 'add-o', to: path('add_friend/index') },
      ],
    },
  ],
})

/**
 * Question, customer and day, newest first. The `reply` page shows the first row, so a change of
 * order changes that page too.
 */
const QUESTIONS = [
  ['企业路演需要提前准备哪些资料？', '云杉科技 林女士', '2026-12-28'],
  ['优先股的股息什么时候发放？', '澄湖文化 周先生', '2026-12-26'],
  ['服务协议可以续签几年？', '青野农业 许女士', '2026-12-21'],
  ['商城会员的保证金如何退还？', '星桥物流 陆先生', '2026-12-15'],
]

export const messages = fixed(({ openPage }) => ({
  title: '客户消息',
  blocks: [
    {
      rows: QUESTIONS.map(([title, customer, day]) => ({
        title,
        lines: [customer],
        side: day,
        icon: 'question-o',
        // No row is handed over: whichever question is tapped, the page shows the first one.
        tap: () => openPage(path('message/pro_reply')),
      })),
    },
  ],
}))

/**
 * Reads its customer, day and question from `QUESTIONS[0]`, so that it agrees with the top row of
 * the list. The suggested answer is fixed text written for that question and has to change with
 * it.
 */
export const reply = fixed({
  title: '回复',
  blocks: [
    {
      heading: '客户的问题',
      text: QUESTIONS[0][0],
      lines: [line('客户', QUESTIONS[0][1]), line('时间', QUESTIONS[0][2])],
    },
    {
      heading: '参考回复',
      text: '请准备营业执照、近一年的财务报表和商业计划书。路演前三天，客服会与您核对时间、地点和参会人。',
      lines: [],
    },
  ],
})

/**
 * What was done, for whom, when and in which way. The columns are read by position, here and in
 * `record`, so a new one belongs at the end.
 */
const RECORDS = [
  ['路演资料辅导', '云杉科技 林女士', '2026-12-27', '上门拜访'],
  ['年度财务规划', '澄湖文化 周先生', '2026-12-19', '电话沟通'],
  ['会员续期提醒', '青野农业 许女士', '2026-12-08', '线上会议'],
]

/**
 * The link at the top opens the form for a new record, which doesn't add to this list.
 */
export const records = fixed(({ openPage }) => ({
  title: '服务记录',
  link: { text: '新增', tap: () => openPage(path('record/create_journal')) },
  blocks: [
    {
      rows: RECORDS.map(([title, customer, day, way]) => ({
        title,
        badge: way,
        lines: [customer],
        side: day,
        icon: 'notes-o',
        // As with the questions, every row opens the same details, those of the first record.
        tap: () => openPage(path('record/see_details')),
      })),
    },
  ],
}))

/**
 * Heading and lines come from `RECORDS[0]`, but the two texts below are fixed and fit that record
 * alone. Editing only tells that there is nothing yet.
 */
export const record = fixed(({ toast }) => ({
  title: '记录详情',
  link: { text: '编辑', tap: () => toast(NOWHERE) },
  blocks: [
    {
      heading: RECORDS[0][0],
      lines: [line('客户', RECORDS[0][1]), line('服务时间', RECORDS[0][2]), line('服务方式', RECORDS[0][3])],
    },
    { heading: '服务内容', text: '核对了商业计划书和财务报表，确认了路演的讲解顺序。', lines: [] },
    { heading: '后续安排', text: '一周后确认参会名单，并预约场地。', lines: [] },
  ],
}))

/** Without a button: what is typed goes nowhere yet. */
const draft = { button: '', submit() {}, note: '该功能敬请期待，填写的内容暂不保存。' }

/**
 * `draft` is spread into the options and brings the empty button, the idle `submit` and the note
 * that nothing is kept. The ways offered are those that occur in `RECORDS`.
 */
export const newRecord = form(
  {
    customer: input('客户姓名', '请输入客户姓名'),
    day: date('服务时间'),
    way: choice('服务方式', ['上门拜访', '电话沟通', '线上会议']),
    content: area('服务内容', '请输入服务内容', { limit: 200 }),
    plan: area('后续安排', '请输入后续安排', { limit: 200 }),
  },
  () => ({ title: '新增记录', ...draft }),
)

/**
 * Shares `draft` with the form above, so both change together once one of them is to save
 * something.
 */
export const newCustomer = form(
  {
    name: input('客户姓名', '请输入客户姓名'),
    mobile: input('联系电话', '请输入联系电话', { type: 'phone' }),
    company: input('所在企业', '请输入所在企业'),
    remark: area('备注', '请输入备注', { limit: 100 }),
  },
  () => ({ title: '添加客户', ...draft }),
)
