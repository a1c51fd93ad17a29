/*
 * Opens the scores page with different results and checks what it opens, marks, downloads and
 * tells other pages. `type` is the track; `is_pass` and `_id` describe the exam just taken, and
 * are both 0 when the page is opened without one.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const SCORES = 'html/common/examination/see_certificate'

// The privilege page opens on top only for a pass of type 1. The other two rows change one of
// these values each.
test.each([
  [{ is_pass: 1, _id: 1 }, ['html-common-examination-see_certificate', 'html-common-power_detail']],
  [{ is_pass: 1, _id: 2 }, ['html-common-examination-see_certificate']],
  [{ is_pass: 0, _id: 1 }, ['html-common-examination-see_certificate']],
])('opened with %j the pages %j are open', async (result, open) => {
  const privilege = { data: { title: '专属培训', content: '' } }
  const phone = testPhone({ replies: { examScore: { data: [] }, 'MyPrivilege/show': privilege } })
  await phone.visit(SCORES, { type: 1, ...result })
  expect(phone.open).toEqual(open)
})

test('the exam just taken stands out, wherever the server puts it', async () => {
  // The latest date stands in the middle, so neither the first nor the last row can be marked by
  // its place. With `is_pass` 0 the mark is the class `failed`.
  const data = ['2026-03-01 09:00', '2026-05-02 10:00', '2026-04-01 09:00'].map((create_time) => ({ create_time }))
  const phone = testPhone({ replies: { examScore: { data } } })
  const page = await phone.visit(SCORES, { type: 1, is_pass: 0, _id: 2 })
  const marked = [...page.element.querySelectorAll('.failed')].map(({ textContent }) => textContent)
  expect(marked).toEqual([expect.stringContaining('2026-05-02')])
})

test('a certificate is kept under its own name; brokers have none yet', async () => {
  // The file name has two dots: `cert.final.pdf` is saved as `cert.pdf`, keeping what stands
  // before the first dot and the extension.
  const replies = {
    examScore: { data: [] },
    getExamCertificate: { data: [{ type_name: '初级客服认证', url: 'upload/cert.final.pdf' }] },
    'cert.final.pdf': 'content',
  }
  const phone = testPhone({ replies })
  const page = await phone.visit(SCORES, { type: '1', is_pass: 0, _id: 0 })
  await page.tap('获取相关证书')
  await page.tap('下载')
  await phone.pass(100)
  expect(await phone.device.files.read('_downloads/cert.pdf')).toBeTruthy()

  const brokers = testPhone({ replies })
  const other = await brokers.visit(SCORES, { type: 2, is_pass: 0, _id: 0 })
  await other.tap('获取相关证书')
  // The single request is the one for the scores, so brokers are told without the server being
  // asked for certificates.
  expect([brokers.toasts, brokers.requests.length]).toEqual([['经纪人证书暂未开放'], 1])
})

test('a certificate without a file says so', async () => {
  // The certificate is listed although its address is null, and the tap on download must answer
  // with words.
  const data = [{ type_name: '初级客服认证', url: null }]
  const phone = testPhone({ replies: { examScore: { data: [] }, getExamCertificate: { data } } })
  const page = await phone.visit(SCORES, { type: 1, is_pass: 0, _id: 0 })
  await page.tap('获取相关证书')
  await page.tap('下载')
  expect(phone.toasts).toEqual(['暂无文件'])
})

test('leaving the scores reloads the centres that show a standing', async () => {
  const phone = testPhone({ replies: { examScore: { data: [] } } })
  const centres = ['jjr-index', 'xygls-index', 'service_system-system', 'service_system-lecturer-index']
  // `lcs_index` is opened too but is not among the centres. The exact comparison of events below
  // shows that it is not told to reload.
  for (const name of [...centres, 'service_system-lcs_index']) await phone.blankPage(`html-common-${name}`)
  const page = await phone.visit(SCORES, { type: 1, is_pass: 0, _id: 0 })
  await page.tap('返回')
  expect(phone.events.map(({ event, to }) => `${to} ${event}`)).toEqual(
    centres.map((name) => `html-common-${name} reload`),
  )
  expect(page.isOpen).toBe(false)
})
