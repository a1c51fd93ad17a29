/** Claims for expenses. Nothing is sent yet, and the values are samples. */
import { toned } from '../../platform/tone'
import { area, form, input, pictures, readOnly } from '../../ui/forms/form'
import { line } from '../../ui/look/rows'
import { fixed } from '../../ui/menus/fixed_page'

/**
 * Submitting shows a toast and sends nothing, whatever was filled in. Most labels are empty, so
 * the placeholder has to tell what belongs in a field. The limit of 50 is also written out in the
 * placeholder of the remark: change both together.
 */
export const expenseClaim = form(
  {
    balance: readOnly('余额', '1280.00元'),
    subject: input('', '请填写报销主题'),
    money: input('', '请填写报销金额', { type: 'amount' }),
    name: input('', '请填写报销人'),
    mobile: input('', '请填写电话号码', { type: 'phone' }),
    account: input('', '请填写报销账户'),
    bank: input('', '请填写开户银行'),
    remark: area('', '请填写报销说明......(50字以内)', { limit: 50 }),
    vouchers: pictures('请上传报销凭证', { placeholder: '上传凭证' }),
  },
  ({ toast }) => ({ title: '报销申请', later: true, submit: () => toast('敬请期待') }),
)

/**
 * All lines are written out here, the masked phone and account numbers too, so the page asks the
 * server for nothing.
 */
export const expenseHistory = fixed({
  title: '历史报销',
  blocks: [
    {
      lines: [
        line('报销金额', '360.00元'),
        line('报销名称', '差旅费'),
        line('姓名', '陈老师'),
        line('报销电话', '138****0000'),
        line('报销银行', '中国工商银行'),
        line('报销账号', '**** **** **** 0000'),
        line('报销时间', '2019-11-20'),
        line('报销状态', toned('待处理', 'gold'), { tag: true }),
      ],
    },
  ],
})
