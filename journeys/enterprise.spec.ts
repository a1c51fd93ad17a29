import type { Page } from '@playwright/test'
import { expect, front, test } from './phone'

const tap = (phone: Page, name: string) => front(phone).getByRole('button', { name, exact: true }).tap()

const PAPERS = ['执照', '法人身份证正面', '法人身份证反面', '联系人身份证正面', '联系人身份证反面']
async function attach(phone: Page, name: string) {
  const [chooser] = await Promise.all([phone.waitForEvent('filechooser'), tap(phone, name)])
  await chooser.setFiles('public/static/img/headimg/5.png')
}

test('a member chooses a company, certifies it after a first refusal, and finds its services open', async ({
  member: phone,
  server,
  browser,
}) => {
  await phone.getByRole('tab', { name: '服务' }).tap()
  await tap(phone, '我的企业')
  await tap(phone, '杞安食品有限公司')
  await tap(phone, '企业服务管理')
  await expect(phone.getByRole('status').filter({ hasText: '您的企业尚未完成认证' })).toBeVisible()

  const certify = async () => {
    await front(phone).getByPlaceholder('请选择地区').tap()
    await phone.getByRole('button', { name: '确认' }).tap()
    for (const name of PAPERS) await attach(phone, `上传${name}`)
    await tap(phone, '提交')
    await expect(front(phone)).toContainText('认证(审核中)')
  }
  const organisation = await (await browser.newContext()).newPage()
  const decide = async (name: string) => {
    await organisation.goto(`${server.address}sandbox/reviews`)
    await organisation.locator('form', { hasText: '杞安食品有限公司' }).getByRole('button', { name }).click()
  }
  const again = async () => {
    await phone.keyboard.press('Escape')
    await tap(phone, '杞安食品有限公司')
  }

  await tap(phone, '未认证')
  await certify()
  await decide('退回')
  await again()
  await tap(phone, '认证(未通过)')
  await certify()
  await decide('通过')
  await again()
  await expect(front(phone)).toContainText('已认证')
  await tap(phone, '企业服务管理')
  await expect(front(phone).getByRole('heading', { name: '企业服务' })).toBeVisible()
})
