/*
 * Takes one investor from buying shares to money withdrawn, through coins and their sale. What
 * each stage yields is what the next one spends, so none can be left out or moved. `assets` starts
 * again from the home page between stages, and `follow` crosses from server pages, shown in a
 * frame, to the app's own.
 */
import type { Page } from '@playwright/test'
import { attach } from './companies/companies'
import { enter, expect, front, home, pay, see, tap, tapUntil, test } from './phone'

const answer = (phone: Page, name: string) => phone.getByRole('button', { name, exact: true }).last().tap()
const inside = (phone: Page) => front(phone).frameLocator('iframe')
/** Follows a link of a server page. */
const follow = (phone: Page, link: string, title: string) =>
  tapUntil(inside(phone).getByText(link), front(phone).getByRole('heading', { name: title }))
/**
 * Going home first makes this work from whichever page the last stage ended on.
 */
const assets = async (phone: Page, kind: RegExp) => {
  await home(phone)
  await phone.getByRole('tab', { name: '我的' }).tap()
  await tap(phone, '我的资产')
  await tap(phone, kind)
}

test('an investor buys shares, exchanges them for coins, sells some and withdraws the money', async ({
  phone,
  decide,
}) => {
  await enter(phone, { mobile: '13800000002', password: 'demo123' })
  await phone.getByRole('tab', { name: '首页' }).tap()
  await tap(phone, '财富商城')
  await follow(phone, '查看融资项目', '项目列表')
  await tap(phone, /^砚汀仪器/)
  await tap(phone, '立即购买')
  await tap(phone, '确认风险提示')
  await tap(phone, '增加')
  await see(phone, /10000股份数\(股\)\s*2500赠送股\(股\)\s*10000合计金额/)
  await tap(phone, '确认购买')
  await tap(phone, /待支付$/)
  await attach(phone, '上传凭证')
  await tap(phone, '确认提交')
  await see(phone, '待审核')
  // The slip stays at 待审核 until it is decided on, so the shares are looked for after this.
  await decide('投资打款凭证', '李强')

  await assets(phone, /^金融资产/)
  // 10000 bought and 2500 given make 12500.
  await expect(inside(phone).locator('body')).toContainText(/优先股\s*12500 股/)
  await follow(phone, '查看金融资产', '金融资产')
  await tap(phone, '购买优先股')
  // The shares that were bought are picked by their number, apart from the 2500 given.
  await tap(phone, /总股份数：10000股/)
  await tap(phone, '兑换沐辰币')
  await phone.getByRole('dialog').getByRole('textbox').fill('10000')
  await answer(phone, '确定')
  await answer(phone, '确认兑换')
  await pay(phone, '123456')
  await expect(phone.getByText('兑换成功，获得10000枚沐辰币')).toBeVisible()

  // Who has just begun sells up to 200 coins at once.
  await assets(phone, /^数字资产/)
  await tap(phone, /^10524 金币\(个\)$/)
  await tap(phone, '转至交易账户')
  await front(phone).getByPlaceholder('请输入转入数量').fill('200')
  await tap(phone, '确定转入')
  await answer(phone, '确定')
  await pay(phone, '123456')
  await answer(phone, '知道了')
  // 10524 less the 200 moved leaves 10324.
  await see(phone, /原账户金币总数10324.*交易账户金币总数200/)
  await tap(phone, '金币交易')
  await pay(phone, '123456')
  await expect(front(phone).getByRole('button', { name: '我已仔细阅读', exact: true })).toBeEnabled()
  await tap(phone, '我已仔细阅读')
  await see(phone, /金币账户200冻结金币:0资金账户800.00/)
  await tap(phone, '卖出')
  await front(phone).getByPlaceholder('卖出数量(100的整数倍)').fill('200')
  await front(phone).getByPlaceholder('卖出单价(0.01至1)').fill('0.10')
  await tap(phone, '确定卖出')
  await answer(phone, '确定')
  await expect(phone.getByRole('alertdialog')).toContainText('委托成功，已全部成交')
  await answer(phone, '知道了')
  // The lookahead refuses the old balance, so this waits until the sale's money has come. The new
  // sum isn't fixed here; it is read from the page and carried through the checks below.
  await see(phone, /金币账户0冻结金币:0资金账户(?!800.00)/)
  const [, funds] = /资金账户\s*([\d.]+)/.exec(await front(phone).innerText()) ?? []

  await tap(phone, /^资金账户/)
  await see(phone, `总金额（元）${funds}`)
  await tap(phone, '提现')
  await tap(phone, '绑定')
  await tap(phone, '确定绑定')
  await answer(phone, '知道了')
  // The withdrawal needs a bound account, so the binding and its consent come before the amount.
  await phone.getByRole('dialog', { name: '模拟微信登录' }).getByRole('button', { name: '同意' }).tap()
  await answer(phone, '知道了')
  await front(phone).getByPlaceholder('请输入需提现金额').fill('80')
  await tap(phone, '确定提现')
  await answer(phone, '知道了')
  await tap(phone, '确定提现80元')
  await expect(phone.getByText('提现成功')).toBeVisible()
  // Two decimals, as the page writes them: 815.5 less 80 must read 735.50.
  const left = (Number(funds) - 80).toFixed(2)
  await assets(phone, /^现金资产/)
  await see(phone, `现金总资产${left}元`)
  await tap(phone, /^充值 保证金 售币账户/)
  await see(phone, `总金额（元）${left}`)
  await tap(phone, '账单')
  // The withdrawal stands before the sale, so the bill has its latest entry first.
  await see(phone, /提现.*-80\.00.*售币.*\+/)
})
