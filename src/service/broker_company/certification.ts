/*
 * Collects four texts and three pictures, checks them in the browser, and sends them in one call.
 * The first thing missing is named in a toast and stops the sending. Once the call has succeeded
 * the page closes, and the company's home page is told to reload.
 */
import { allFilled, firstFailure } from '../../common/flow'
import { form, input, pictures } from '../../ui/forms/form'
import { byPath } from '../../ui/media/pictures'
import { companyCall } from './company_call'

/**
 * At most one picture fits in each slot, so a list of them is either empty or holds one.
 */
const paper = (placeholder: string) =>
  pictures('', { placeholder, max: 1, sheet: '选择图片', gallery: '从相册中选择', folder: '_doc/agent/imgs' })

/**
 * The keys of the four texts are also the names under which they are sent, so renaming one changes
 * the call.
 */
const fields = {
  company_business_name: input('公司名称', '请输入公司名称'),
  credit_code: input('统一信用代码', '请输入统一信用代码', { type: 'id' }),
  tel: input('公司电话', '请输入公司电话', { type: 'phone' }),
  oper_mobile: input('法人电话', '请输入法人电话', { type: 'phone' }),
  licence: paper('上传营业执照'),
  front: paper('点击上传身份证正面照'),
  back: paper('点击上传身份证反面照'),
}

/** Hands in the papers of the brokers' company. */
export const certification = form(fields, ({ change, closePage, fire, toast }) => ({
  title: '经纪公司认证',
  button: '保存',
  inHeader: true,
  groups: { licence: '营业执照', front: '法人身份证明' },
  // The pictures are taken out by name, so `texts` holds just what goes as plain fields.
  async submit({ back, front, licence, ...texts }) {
    const { company_business_name, credit_code, oper_mobile, tel } = texts
    const papers = [licence, front, back]
    // The order here is the order of the complaints: texts from top to bottom, then the pictures,
    // which share one message.
    const wrong = firstFailure([
      ...allFilled(
        { 公司名称: company_business_name, 信用代码: credit_code, 公司电话: tel, 法人电话: oper_mobile },
        (title) => `${title}不能为空`,
      ),
      [papers.some(({ length }) => !length), '上传图片不能为空'],
    ])
    if (wrong) return toast(wrong)
    const changed = () => fire('html-common-service_system-agent-agent_company', 'reload')
    const how = { files: byPath(papers.flat()), changed, seenIn: '经纪公司' }
    // After a failure the page stays open with what was filled in, so the member can try again.
    if (await change(companyCall('VbhyAgentCompanyBusinessInfoVerify/add'), texts, how)) closePage()
  },
}))
