/** What members may do because they belong to the service organisation. */
import { photo } from '../pictures/drawings'
import { type Calls, refuse } from '../server/calls'

/**
 * A row's place is its id and also picks its pictures, so a row put in between gives those after
 * it other ids and other pictures.
 */
const PRIVILEGES: [title: string, intro: string, ...texts: string[]][] = [
  [
    '专属培训',
    '每月一次线下培训，<b>名额优先</b>',
    '会员每月可参加一次由澄穗研究院主办的线下培训，名额优先预留。',
    '培训内容包括家庭资产规划、客户沟通和合规要求，完成后计入学习记录。',
  ],
  [
    '路演优先席',
    '企业路演前排就座',
    '您可以提前两天预约企业路演的座位，并在会后与企业代表交流。',
    '每场路演至多预约一席。',
  ],
  [
    '客服直达',
    '专人服务，工作日两小时内回复',
    '为您服务的上级客服会在工作日两小时内回复。',
    '遇到账户或资产问题时，您也可以在“我是客服”中直接拨打电话。',
  ],
  ['生日礼遇', '生日当月赠送沐辰币', '生日当月登录澜启，即可领取一份沐辰币礼包。', '礼包自动计入您的原账户。'],
]

/**
 * The first row gets photo 1 as its logo and photo 11 in its content. The two series stay apart
 * for up to ten rows.
 */
const privileges = PRIVILEGES.map(([title, intro, ...texts], i) => ({
  title,
  intro,
  logo_img: photo(i + 1),
  content: [`<img src="/${photo(i + 11)}">`, ...texts.map((text) => `<p>${text}</p>`)].join(''),
}))

/**
 * Ids count from 1: id 4 reads index 3, while 0, 5 or a text that is no number finds nothing and
 * is refused.
 */
export const calls: Calls = {
  'sappUrl/tavoapp/MyPrivilege/index': () => ({ data: privileges }),
  /** What the exam of this type brings. */
  'sappUrl/tavoapp/MyPrivilege/show': ({ fields }) => ({
    data: privileges[Number(fields.id) - 1] ?? refuse('没有这项特权'),
  }),
}
