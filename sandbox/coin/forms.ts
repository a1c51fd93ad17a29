/** The printed forms that go with the conversion of a warrant. */
import { pdf } from '../server/pdf'
import { send } from '../server/sending'
import type { Subsystem } from '../server/subsystem'

const BLANK = '________'
/**
 * Leaves an empty line before the first party and after each one. Two parties make six lines, the
 * date being the last.
 */
const signed = (...parties: string[]) => [
  '',
  ...parties.flatMap((party) => [`${party}（签字）：${BLANK}`, '']),
  `日期：${BLANK}`,
]

/**
 * The keys are both the headings and the file names without .pdf, so renaming one moves its form
 * to another address.
 */
const FORMS: Record<string, string[]> = {
  优先股转优先收益权申请书: [
    `申请人：${BLANK}    身份证号：${BLANK}`,
    `企业名称：${BLANK}    权证编号：${BLANK}`,
    '',
    `本人自愿申请将所持上述企业优先股${BLANK}股，`,
    `转换为“两个中心”优先收益权${BLANK}股。`,
    '转换后，本人不再享有该企业优先股股东权益，',
    '改为享受“两个中心”优先收益权权益及政策。',
    '本人已阅读并理解《投资风险提示》与《收益权购买协议》。',
    ...signed('申请人'),
  ],
  '债权转让协议(转收益权)': [
    `甲方（转让方）：${BLANK}    身份证号：${BLANK}`,
    `乙方（受让方）：${BLANK}`,
    '',
    '一、甲方将其持有的债权及相应优先股股东权益转让给乙方。',
    `二、转让数量：${BLANK}股，对应优先收益权：${BLANK}股。`,
    '三、乙方自转让之日起行使股东权益，甲方享受优先收益权权益。',
    '四、甲方保证所转让的权益没有质押、冻结或其他争议。',
    '五、本协议一式两份，甲乙双方各执一份，签字后生效。',
    ...signed('甲方', '乙方'),
  ],
}

export const routes: Subsystem['routes'] = {
  'img_url/static/upload/tavo/'(request, response, below) {
    const title = below.replace(/\.pdf$/, '')
    // A title that has no form gives a document with the heading alone.
    send(request, response, below, pdf(title, ...(FORMS[title] ?? [])))
  },
}
