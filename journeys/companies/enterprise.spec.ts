/*
 * Certifies a company and takes it into the mall, with both the certification and the first review
 * failing once before they pass. The phone hands in the papers, `decide` gives the verdict, and
 * going back and in again shows the new state. At the end an agreement is downloaded and checked
 * to be a real PDF.
 */
import { readFile } from 'node:fs/promises'
import { back, expect, read, see, tap, test } from '../phone'
import { applyForMall, attach, certify, handInShares } from './companies'

test('a company is certified at the second try, joins the mall in eight steps, and keeps an agreement', async ({
  member: phone,
  decide,
}) => {
  await phone.getByRole('tab', { name: '服务' }).tap()
  await tap(phone, '我的企业')
  // The empty list sends the certification back without naming a paper, which is why the second
  // round meets 认证(未通过); `undefined` lets it pass.
  for (const [state, failed] of [
    ['未认证', []],
    ['认证(未通过)', undefined],
  ] as const) {
    await tap(phone, '杞安食品有限公司')
    await tap(phone, '企业服务管理')
    await expect(phone.getByRole('status').filter({ hasText: '您的企业尚未完成认证' })).toBeVisible()
    await tap(phone, state)
    await certify(phone)
    await decide('企业认证', '杞安食品', failed)
    await back(phone)
  }
  await tap(phone, '杞安食品有限公司')
  await tap(phone, '企业服务管理')
  await tap(phone, '入驻商城')
  await see(phone, '非会员')

  await applyForMall(phone)
  await decide('会员初审', '杞安食品', ['财务报表'])
  await back(phone)
  await tap(phone, '成为商城会员')
  await tap(phone, '下一步')
  await see(phone, '未通过内容：财务报表')
  // Only the paper that was turned down is attached again; the others stay as handed in.
  await attach(phone, '财务报表')
  await tap(phone, '提交')
  await see(phone, '(初审)待审核')
  await decide('会员初审', '杞安食品')
  await back(phone)

  await tap(phone, '下一步')
  await handInShares(phone)
  await decide('会员终审', '杞安食品')
  await back(phone)

  await tap(phone, '下一步')
  await tap(phone, '返回商城')
  await tap(phone, '下载')
  await read(phone)
  const [file] = await Promise.all([
    phone.waitForEvent('download'),
    phone.getByRole('dialog', { name: '下载完成' }).getByRole('button', { name: '打开' }).tap(),
  ])
  expect(file.suggestedFilename()).toBe('杞安食品有限公司融资居间服务框架协议.pdf')
  // A PDF begins with these five characters, so an error page saved under the right name would
  // fail here.
  expect((await readFile(await file.path())).subarray(0, 5).toString()).toBe('%PDF-')
})
