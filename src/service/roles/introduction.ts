import type { Page } from '../../common/page'
import { pageMask } from '../../common/runtime/create_mask'

const introduction = (first: string) =>
  [
    [first, '为个人用户提供业务咨询及系统操作指导服务，获得服务费收益；'],
    ['客服如何获得客户：', '通过APP推广，新用户APP注册在实名认证时，自愿填写专属客服人，即可成为您的服务客户；'],
    [
      '客服考核：',
      '每次解答客户问题，客服可发送服务评价请求，客户对客服服务进行评价，评价等级为：非常满意、很满意、满意、不满意、非常不满意；' +
        '客服通过上月综合评价计算当月应得服务费，如客户评价存在异议，可进行申诉，申诉成功获得补发应得服务费。',
    ],
  ]
    .map(([heading, text]) => `<h3>${heading}</h3><p>${text}</p>`)
    .join('')

/** What members read before they apply as planner or lecturer. `first` is the first heading. */
export function useIntroduction(page: Page, first = '客服服务介绍：') {
  const createMask = pageMask(page)
  /** True when they still want to. */
  return () =>
    new Promise<boolean>((done) => {
      createMask('投资人客服介绍', introduction(first), ['确定', '取消'], (index) => done(index === 0))
    })
}
