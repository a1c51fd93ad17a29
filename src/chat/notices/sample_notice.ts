import { fixed } from '../../ui/menus/fixed_page'

/** What a notice looks like. Nothing leads here. */
export const sampleNotice = fixed({
  title: '服务通知',
  blocks: [
    {
      heading: '系统升级通知',
      text: '尊敬的会员：\n本周日凌晨系统升级，期间部分服务暂停使用，请您提前安排。\n感谢您的理解与支持。',
    },
  ],
})
