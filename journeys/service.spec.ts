/*
 * Leads one member through a single long journey: application, exam fee, exam, certificate. Every
 * stage needs what the one before it left on the server, so the order can't be changed. The fee is
 * paid by saving the QR code as a file, decoding it and fetching the address it holds.
 */
import { readFile } from 'node:fs/promises'
import { createRequire } from 'node:module'
import type { Page } from '@playwright/test'
import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader'
import { passExam } from './exams'
import { expect, front, read, tap, test } from './phone'

const answer = (phone: Page, name: string) => phone.getByRole('dialog').getByRole('button', { name, exact: true }).tap()

/** What the member gets as a file by whatever is tapped. */
async function saved(phone: Page, act: () => Promise<unknown>) {
  // Listening starts before the act, or a download that begins at once would be missed.
  const [download] = await Promise.all([phone.waitForEvent('download'), act()])
  // `path` waits until the download has finished, so the content is complete.
  return { name: download.suggestedFilename(), content: await readFile(await download.path()) }
}

async function textOfCode(picture: Uint8Array) {
  const engine = createRequire(import.meta.url).resolve('zxing-wasm/reader/zxing_reader.wasm')
  // Hands the decoder its engine from the installed package, so that it needn't load it over the
  // network.
  prepareZXingModule({ overrides: { wasmBinary: (await readFile(engine)).buffer as ArrayBuffer } })
  // Only the first code counts. With none found, `code` is undefined and the next line fails the
  // test.
  const [code] = await readBarcodes(new Uint8Array(picture))
  return code.text
}

test('a member becomes a planner, pays for the exam, passes it and saves the certificate', async ({ li: phone }) => {
  await phone.getByRole('button', { name: '客户服务' }).tap()
  await tap(phone, '理财规划师')
  await tap(phone, '申请成为实习理财规划师')
  await expect(front(phone)).toContainText('客服如何获得客户：')
  await phone.getByRole('button', { name: '确定', exact: true }).tap()
  await expect(phone.getByRole('status').filter({ hasText: '申请成功' })).toBeVisible()
  await expect(front(phone).getByText('暂未获得理财规划师身份!')).toBeHidden()

  // The formal exam wants its fee first, and makes the order for it.
  await tap(phone, '初级客服认证')
  await tap(phone, '正式考试')
  await expect(front(phone)).toContainText('订单金额：')
  await tap(phone, '去支付')
  await expect(front(phone)).toContainText('订单状态')
  await tap(phone, '去支付')
  await expect(front(phone).getByRole('img', { name: '二维码' })).toBeVisible()
  const code = await saved(phone, () => tap(phone, '保存二维码'))
  // The box about the saved picture has to go before the page beneath can be tapped.
  await read(phone)
  // Fetched by the test process, not by the phone: this plays the other device that scans the code
  // and pays.
  await fetch(await textOfCode(code.content))
  await tap(phone, '返回')
  // The order was paid outside the app, so the page is asked to load it again.
  await tap(phone, '刷新')
  await expect(front(phone)).toContainText('订单状态已完成')

  await tap(phone, '现在去完成资格认证')
  await passExam(phone, '考前练习')
  // The text of neighbouring elements is joined without spaces, hence one long string for score,
  // name, exam and kind.
  await expect(front(phone)).toContainText('考试成绩:100姓名:李强考试名称:初级客服认证考试类型:正式考试')

  await tap(phone, '获取相关证书')
  await phone.getByRole('listitem').filter({ hasText: '初级客服认证' }).getByRole('button', { name: '下载' }).tap()
  await read(phone)
  const certificate = await saved(phone, () => answer(phone, '打开'))
  expect(certificate.name).toBe('初级客服认证证书.pdf')
  // A PDF starts with these five bytes, so an error page under the right file name would be
  // noticed.
  expect(`${certificate.content.subarray(0, 5)}`).toBe('%PDF-')
})
