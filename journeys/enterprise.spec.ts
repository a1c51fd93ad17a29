/*
 * Takes a company through certification and admission to the mall, each with one refusal on the
 * way, and ends with the download of an agreement. It plays both sides: the phone hands in the
 * papers, while a second browser page gives the verdicts in the sandbox. After a verdict the phone
 * leaves its page and comes in again, which is how it gets to see the new state. The small helpers
 * keep to the page in front, while sheets and dialogs are sought on the whole phone.
 */
import { readFile } from 'node:fs/promises'
import type { Page } from '@playwright/test'
import { expect, front, test } from './phone'

/**
 * The exact name matters because labels contain one another, such as 下载 and 下载完成.
 */
const button = (phone: Page, name: string) => front(phone).getByRole('button', { name, exact: true })
const tap = (phone: Page, name: string) => button(phone, name).first().tap()
const read = (phone: Page, text: string) => expect(front(phone)).toContainText(text)
const type = (phone: Page, field: string, text: string) => front(phone).getByPlaceholder(field).fill(text)

/** All that proves a company, in the order of the form. */
const CERTIFIED = ['执照', '法人身份证正面', '法人身份证反面', '联系人身份证正面', '联系人身份证反面']
/**
 * A relative path is resolved from the working directory, so the tests have to be started where
 * `public` lies.
 */
const PICTURE = 'public/static/img/headimg/5.png'

async function pick(phone: Page, tile: string) {
  // Waiting and tapping start together, since the chooser could open before a wait that came after
  // the tap.
  const [chooser] = await Promise.all([phone.waitForEvent('filechooser'), tap(phone, tile)])
  await chooser.setFiles(PICTURE)
}
/** From a sheet that offers the camera, too. */
async function pickInSheet(phone: Page, tile: string) {
  // The first tap only opens the sheet; the chooser comes with the gallery button, so the wait
  // belongs to that second tap.
  await tap(phone, tile)
  const gallery = phone.getByRole('button', { name: '从相册选择' })
  const [chooser] = await Promise.all([phone.waitForEvent('filechooser'), gallery.tap()])
  await chooser.setFiles(PICTURE)
}

test('a company is certified at the second try, joins the mall in eight steps, and keeps an agreement', async ({
  member: phone,
  server,
  browser,
}) => {
  // A context of its own keeps the reviewer's cookies and storage apart from the member's. The
  // page is used again for each verdict.
  const organisation = await (await browser.newContext()).newPage()
  /** Decides about this company's case: passes it, or sends it back for the papers that are ticked. */
  async function decide(title: string, verdict = '通过', ...failed: string[]) {
    // Loaded anew each time, so that the case just handed in is in the list.
    await organisation.goto(`${server.address}sandbox/reviews`)
    // Title and company together pick the case, because other companies may wait for the same kind
    // of review.
    const matter = organisation.locator('form').filter({ hasText: title }).filter({ hasText: '杞安食品' })
    for (const paper of failed) await matter.getByLabel(paper).check()
    await matter.getByRole('button', { name: verdict }).click()
    // The case leaves the list when it is decided. Without this wait the phone could look again
    // before the verdict counts.
    await expect(matter).toBeHidden()
  }

  await phone.getByRole('tab', { name: '服务' }).tap()
  await tap(phone, '我的企业')
  // The first round is sent back, so the second has to start from the failed state and pass.
  for (const [state, verdict] of [
    ['未认证', '退回'],
    ['认证(未通过)', '通过'],
  ]) {
    await tap(phone, '杞安食品有限公司')
    await tap(phone, '企业服务管理')
    await expect(phone.getByRole('status').filter({ hasText: '您的企业尚未完成认证' })).toBeVisible()
    await tap(phone, state)
    await front(phone).getByPlaceholder('请选择地区').tap()
    await phone.getByRole('button', { name: '确认' }).tap()
    for (const paper of CERTIFIED) await pick(phone, `上传${paper}`)
    await tap(phone, '提交')
    await read(phone, '认证(审核中)')
    await decide('企业认证', verdict)
    await phone.keyboard.press('Escape')
  }
  await tap(phone, '杞安食品有限公司')
  await tap(phone, '企业服务管理')
  await tap(phone, '入驻商城')
  await read(phone, '非会员')

  await tap(phone, '成为商城会员')
  await tap(phone, '下一步')
  await type(phone, '请输入企业联系人姓名', '王芳')
  await type(phone, '请输入企业联系人电话', '13800000001')
  // Seven characters eight times make 56, within the 50 to 100 that the field asks for.
  await type(phone, '请输入50~100个字', '专注健康食品。'.repeat(8))
  // Twelve characters ten times make 120, within 100 to 150.
  await type(phone, '请输入100~150个字', '产品取材天然，工艺可靠。'.repeat(10))
  await pickInSheet(phone, '上传营业执照')
  await tap(phone, '下一步')

  for (const paper of ['上传公司章程', '栖梧服务股东会决议', '财务报表', '负债明细表']) await pick(phone, paper)
  await tap(phone, '下一步')

  for (const paper of ['融资居间服务框架协议', '信用管理居间服务协议', '三师居间服务协议']) await pick(phone, paper)
  await tap(phone, '确定支付')
  await phone.getByRole('radio', { name: '金钻版' }).tap()
  await phone.getByRole('button', { name: '确认', exact: true }).tap()
  await read(phone, '30,000.00')
  await pickInSheet(phone, '上传收款证明')
  await tap(phone, '提交')

  await read(phone, '(初审)待审核')
  // Ticking a single paper makes the refusal name it, and below only that one is handed in again.
  await decide('会员初审', '退回', '财务报表')
  await phone.keyboard.press('Escape')
  await tap(phone, '成为商城会员')
  await tap(phone, '下一步')
  await read(phone, '未通过内容：财务报表')
  await pick(phone, '财务报表')
  await tap(phone, '提交')
  await read(phone, '(初审)待审核')
  await decide('会员初审')
  await phone.keyboard.press('Escape')

  await tap(phone, '下一步')
  await read(phone, '企业总资产')
  for (const paper of ['股权捐赠协议', '债转股服务合同', '股权变更证明']) await pick(phone, paper)
  await tap(phone, '资料确认上传')
  // The notice has to be answered before the page goes on to the state of the final review.
  await phone.getByRole('alertdialog').getByRole('button').tap()
  await read(phone, '(终审)待审核')
  await decide('会员终审')
  await phone.keyboard.press('Escape')

  await tap(phone, '下一步')
  await tap(phone, '返回商城')
  await tap(phone, '下载')
  await phone.getByRole('alertdialog').getByRole('button').tap()
  const [file] = await Promise.all([
    phone.waitForEvent('download'),
    phone.getByRole('dialog', { name: '下载完成' }).getByRole('button', { name: '打开' }).tap(),
  ])
  expect(file.suggestedFilename()).toBe('杞安食品有限公司融资居间服务框架协议.pdf')
  // The name alone proves little; these first five bytes show that the content is a PDF.
  expect((await readFile(await file.path())).subarray(0, 5).toString()).toBe('%PDF-')
})
