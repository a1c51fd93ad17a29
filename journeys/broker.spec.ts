/*
 * Follows three members through one piece of business: 李强 becomes a broker under 王芳, and the
 * company that the third registers with his help joins the mall. `decide` settles each review
 * between the steps, and what follows relies on its verdict. `cash` reads the wallets before and
 * after, so that the payments are checked as differences and not as fixed balances.
 */
import type { Page } from '@playwright/test'
import { applyForMall, certify, handInShares, type } from './companies/companies'
import { passExam } from './exams'
import { back, expect, front, home, open, see, tap, test } from './phone'

/**
 * The exact name keeps longer labels out, and `last` takes the button that comes latest in the
 * page when several bear the name.
 */
const confirm = (phone: Page, name: string) => phone.getByRole('button', { name, exact: true }).last().tap()

/** Of the new company, as its certification asks for them. */
const FACTS = [
  ['请填写法人姓名', '周宁'],
  ['请填写法人身份证号', '330106199003071226'],
  ['请填写公司电话', '0571-88888888'],
  ['请填写企业邮箱', 'ning@example.com'],
  ['请填写联系人姓名', '周宁'],
  ['请填入详细地址', '文三路 1 号'],
]

/** All that is in a member's accounts together, as the wallet says. */
async function cash(phone: Page) {
  await open(phone, 'html/common/money/index')
  // The digit matters: the text is read only once below, so the amount has to be there by then,
  // not just its label.
  await see(phone, /现金总资产\d/)
  const total = /现金总资产\s*([\d.]+)/.exec(await front(phone).innerText())?.[1]
  // Leaves the wallet again, so the caller finds the member on the page from which `cash` was
  // called.
  await back(phone)
  return Number(total)
}

test('a member becomes a broker, earns the certificate, wins a company for the mall and is paid for it', async ({
  member: wang,
  li,
  zhou,
  decide,
}) => {
  const before = { wang: await cash(wang), li: await cash(li) }

  // 王芳 leads brokers, and takes him on.
  await tap(li, '客户服务')
  await tap(li, '经纪人')
  await tap(li, '申请经纪人')
  await tap(li, '系统推荐')
  await tap(li, '完成')
  await tap(li, '提交')
  await confirm(li, '确认')
  await see(li, '实习经纪人')

  await tap(li, '初级经纪人认证')
  await tap(li, '初级经纪人认证')
  await tap(li, '去支付')
  // The wait for the response starts together with the tap, since a quick answer could be over
  // before a later wait began. Calling the address in it takes the place of scanning the code.
  const [reply] = await Promise.all([li.waitForResponse(/ada_apy/), tap(li, '去支付')])
  await fetch((await reply.json()).qrcode_url)
  await tap(li, '返回')
  await tap(li, '刷新')
  await tap(li, '现在去完成资格认证')
  await passExam(li, '考前练习')
  await expect(li.getByRole('alertdialog')).toContainText('您已通过初级经纪人认证')
  await confirm(li, '知道了')
  await see(li, '考试成绩:100姓名:李强考试名称:初级经纪人认证')
  await tap(li, '获取相关证书')
  await see(li, '初级经纪人认证')
  await home(li)
  expect(await cash(wang)).toBe(before.wang + 40) // a fifth of the fee

  await zhou.getByRole('tab', { name: '服务' }).tap()
  await tap(zhou, '注册企业')
  // Naming 李强 here ties the company to him, which is why it later stands among his clients and
  // pays him.
  await type(zhou, '请输入经纪人姓名', '李强')
  await tap(zhou, '搜索')
  await tap(zhou, /^李强/)
  await confirm(zhou, '确定')
  await type(zhou, '请输入企业名称', '宁舟文具有限公司')
  await type(zhou, '请输入统一社会信用代码', '91330100MA2ABC1234')
  await type(zhou, '请输入持股比例', '80')
  await tap(zhou, '提交')
  await expect(zhou.getByRole('tab', { name: '服务' })).toBeVisible()
  await decide('企业注册', '宁舟文具')

  await tap(zhou, '我的企业')
  await tap(zhou, '宁舟文具有限公司')
  await tap(zhou, '未认证')
  for (const [field, text] of FACTS) await type(zhou, field, text)
  await certify(zhou)
  await decide('企业认证', '宁舟文具')
  await back(zhou)
  await tap(zhou, '宁舟文具有限公司')
  await tap(zhou, '企业服务管理')
  await tap(zhou, '入驻商城')
  await applyForMall(zhou)
  await decide('会员初审', '宁舟文具')
  await back(zhou)
  await tap(zhou, '成为商城会员')
  await tap(zhou, '下一步')
  await handInShares(zhou)
  // Handing in the papers pays nothing yet; the 3000 may come only with the final verdict. The fee
  // for the certificate was paid by the code, so it doesn't lower this balance either.
  expect(await cash(li)).toBe(before.li)
  await decide('会员终审', '宁舟文具')

  await tap(li, '客户服务')
  await tap(li, '经纪人')
  await tap(li, '企业客户')
  // The contact is 王芳, whom `applyForMall` enters, and no longer 周宁 from the certification.
  await see(li, /宁舟文具有限公司联系人：王芳/)
  await home(li)
  expect(await cash(li)).toBe(before.li + 3000)
  await tap(li, '我的资产')
  await tap(li, /^现金资产/)
  await tap(li, /^交易服务费账户/)
  await see(li, '总金额（元）3000.00')
  await tap(li, '交易服务费')
  await see(li, /发行费.*\+3000\.00/)
})
