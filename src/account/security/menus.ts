/*
 * Defines two menu pages: the security centre, and the choice between SMS and safety question for
 * whoever changes the number. Only the centre depends on state, the e-mail address kept on the
 * phone.
 */
import { fixed } from '../../ui/menus/fixed_page'
import { keptEmail } from './kept_email'

/** What protects the account. */
export const securityCentre = fixed(({ on, reload }) => {
  // The mailbox page fires this at its opener after a change; otherwise the row would go on
  // showing the address read before.
  on('reload', reload)
  return {
    title: '安全中心',
    blocks: [
      {
        entries: [
          { text: '修改手机号', icon: 'phone-o', to: 'html/common/security/modification_num' },
          { text: '填写邮箱', icon: 'envelop-o', value: keptEmail(), to: 'html/common/security/mailbox' },
          { text: '证件上传', icon: 'idcard', to: 'html/common/security/post_card' },
          { text: '安全问题设置', icon: 'question-o', to: 'html/common/security/safety_problem' },
        ],
      },
    ],
  }
})

/** Two ways to prove who wants to change the number. */
export const numberChange = fixed({
  title: '修改电话',
  blocks: [
    {
      entries: [
        { text: '短信验证', icon: 'comment-o', to: 'html/common/security/phone_number' },
        { text: '安全问题', icon: 'question-o', to: 'html/common/security/change_num' },
      ],
    },
  ],
})
