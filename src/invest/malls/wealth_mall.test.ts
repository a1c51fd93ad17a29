/*
 * Checks the mall of projects from the list to the proof of payment: the filters for each kind of
 * project, the steps somebody must pass before buying, the purchase itself, and the upload of
 * proofs. The pages run on a simulated phone with canned replies. Several tests change those
 * replies midway, so the order of taps and changes matters. Counting the requests shows that
 * nothing is bought or uploaded twice.
 */
import { expect, test } from 'vitest'
import { type Replies, testPhone } from '../../testing'

const cfshop = (path: string) => `html/common/shop/cfshop/${path}`
const project = { id: 12, project_name: '茶园', schedule_id: 4 }

test('another kind of projects begins without the filters of the first, on all its pages', async () => {
  // Ten rows are enough for the list to offer a next page.
  const ten = { data: Array.from({ length: 10 }, () => project) }
  const phone = testPhone({ replies: { yxg: ten, yxsyq: ten }, store: { mczj_tk: 'M' } })
  const page = await phone.visit(cfshop('index'))
  await page.type('茶园', '山')
  await page.tap('上拉显示更多')
  await page.tap('优先收益权')
  await page.tap('上拉显示更多')
  const filters = { is_search: '', project_name: '', schedule_id: '' }
  const found = { is_search: '1', project_name: '山', schedule_id: '' }
  // The three tokens are taken out, as they have nothing to do with filters. The first request for
  // a kind carries no filter fields at all; a later page carries them all, empty if nothing was
  // searched. The '山' of the first kind must not turn up in the requests for the second.
  expect(
    phone.requests.map(({ fields: { uuid, public_tk, mczj_tk, ...fields }, to }) => [to.split('/').at(-1), fields]),
  ).toEqual([
    ['yxg', {}],
    ['yxg', found],
    ['yxg', { page: '2', ...found }],
    ['yxsyq', {}],
    ['yxsyq', { page: '2', ...filters }],
  ])
})

// Each row gets one step further: signing in, verification, the warning of risks, the purchase. A
// refusal at a step shows its message and opens the page where that step can be done.
test.each<[string, Replies, string[], string]>([
  ['who is not signed in', {}, ['请先登录'], 'html-common-login-login'],
  ['who is not verified', { upTk: { err_code: 101, msg: '请实名' } }, ['请实名'], 'html-common-realName-index'],
  [
    'who knows nothing of the risks',
    { upTk: { tk: 'M' }, getTrueBuyData: { err_code: '1', msg: '请先阅读' } },
    ['请先阅读'],
    'html-common-shop-cfshop-risk_warning',
  ],
  ['who does', { upTk: { tk: 'M' }, getTrueBuyData: {} }, [], 'html-common-shop-cfshop-buy_pro'],
])('%s comes from a project to the right page', async (who, replies, toasts, id) => {
  // The store depends on the exact words of the first row, so they must be changed in both places.
  const store: Record<string, string> = who === 'who is not signed in' ? {} : { public_tk: 't' }
  const phone = testPhone({ store, replies: { getProjectDetail: { data: project }, ...replies } })
  const page = await phone.visit(cfshop('pro_details'), { data: 12, yxg: 1 })
  await page.tap('立即购买')
  expect([phone.toasts, phone.open.at(-1)]).toEqual([toasts, id])
})

test('who has read the risks, but is not verified, is led to where that is done', async () => {
  const phone = testPhone({
    store: { mczj_tk: 'M' },
    replies: { isReadData: {}, getTrueBuyData: { err_code: 101, msg: '请实名' } },
  })
  const page = await phone.visit(cfshop('risk_warning'), { pro_id: 12, yxg: 1 })
  await page.tap('确认风险提示')
  expect([phone.toasts, phone.open.at(-1)]).toEqual([['请实名'], 'html-common-realName-index'])
})

test('units can be counted below nothing, but not bought', async () => {
  const phone = testPhone({ replies: { trueBuying: { msg: '已购买' }, purchaseRecord: { data: [] } } })
  const page = await phone.visit(cfshop('buy_pro'), { data: { pro_id: 12, yxg: 1 } })
  await page.tap('减少')
  // Longer than the 500 ms that `gliding` takes to reach a new figure. One step down from nothing
  // is -1 unit of 10000 yuan, hence -10000.
  await phone.pass(600)
  expect(page.text).toContain('-10000')
  await page.tap('确认购买')
  expect([phone.toasts, phone.requests]).toEqual([['请填写正确格式'], []])
  await page.type('购买份数(份)', '2')
  phone.replies.trueBuying = { err_code: 1, msg: '该项目不在融资中' }
  await page.tap('确认购买')
  expect(phone.dialogs.text).toContain('该项目不在融资中') // beside the former words
  phone.replies.trueBuying = { msg: '已购买' }
  // Forgets the refused try, so that only the double tap below is counted.
  phone.requests.length = 0
  // Not awaited, so the second tap comes while the purchase is still running; it must not buy
  // again.
  page.target('确认购买').click()
  await page.tap('确认购买')
  const sent = phone.requests.filter(({ to }) => to.endsWith('trueBuying'))
  expect(sent.map(({ fields }) => [fields.id, fields.sum])).toEqual([['12', '2']])
})

const picture = () => new Blob(['x'], { type: 'image/png' })
/**
 * By default a proof is stored and its `verify_status` is missing; `buy_info` can replace both.
 */
const order = (buy_info: object) => ({
  data: { id: 3, buy_info: { detail_id: 8, pay_credential: 'old.jpg', ...buy_info } },
})

test('a stored proof is never sent again, and one that has arrived neither', async () => {
  // One answer for each upload: the first picture arrives, the second is refused, and then arrives
  // on the next try.
  const told = [{}, { err_code: 1, msg: '看不清' }, { msg: '已上传' }]
  const phone = testPhone({
    replies: { purchaseRecordShow: order({ verify_status: 2 }), uploadCredential: () => told.shift() ?? {} },
  })
  const page = await phone.visit(cfshop('sure_buy_pro'), { pro_id: 3, link: 2 })
  const sent = () => phone.requests.filter(({ to }) => to.endsWith('uploadCredential'))
  await page.tap('确认提交')
  // The stored old.jpg doesn't count as a chosen picture, so there is nothing to send.
  expect([phone.toasts, sent()]).toEqual([['请选择图片'], []])
  phone.device.pictures.push(picture(), picture())
  await page.tap('上传凭证')
  await page.tap('确认提交')
  await page.tap('确认提交')
  // Two uploads on the first submission and one on the second, for the refused picture alone.
  expect(sent()).toHaveLength(3)
  // `id` is the `detail_id` of the payment, while `order_id` is the purchase itself.
  expect(sent()[0].fields).toMatchObject({ id: '8', order_id: '3' })
  expect(phone.events).toEqual([{ to: 'index', event: 'reload', payload: undefined }])
})

test('after a lost answer the proofs that have not arrived stay, to be sent', async () => {
  // For three pictures: the answers to the first and third get lost, and the second arrives. A
  // lost answer doesn't stop the uploads after it.
  const answers = ['lost', {}, 'lost']
  const phone = testPhone({
    replies: { purchaseRecordShow: order({ pay_credential: '' }), uploadCredential: () => answers.shift() ?? {} },
  })
  const page = await phone.visit(cfshop('sure_buy_pro'), { pro_id: 3 })
  phone.device.pictures.push(picture(), picture(), picture())
  await page.tap('上传凭证')
  // The server now reports a proof under review, and even so the two pictures without an answer
  // have to stay on the page.
  phone.replies.purchaseRecordShow = order({ verify_status: 0 })
  await page.tap('确认提交')
  await phone.dialogs.tap('知道了')
  expect(page.buttons.filter((name) => name.startsWith('查看'))).toEqual(['查看图片1', '查看图片2'])
  await page.tap('确认提交')
  // The page may ask before it sends again, but doesn't have to.
  if (phone.dialogs.has('再次提交')) await phone.dialogs.tap('再次提交')
  // Three uploads at first, then the two that were left.
  expect(phone.requests.filter(({ to }) => to.endsWith('uploadCredential'))).toHaveLength(5)
})

test('new proofs take the place of one that waits, and one that has passed stays', async () => {
  const phone = testPhone({ replies: { purchaseRecordShow: order({ verify_status: '0' }) } })
  const page = await phone.visit(cfshop('sure_buy_pro'), { pro_id: 3 })
  // While a proof waits for review there is nothing to submit until a new picture is chosen.
  expect([page.has('待审核'), page.has('确认提交')]).toEqual([true, false])
  phone.device.pictures.push(picture())
  await page.tap('上传凭证')
  expect(page.buttons).toEqual(['返回', '查看图片1', '删除', '上传凭证', '确认提交'])
  phone.replies.purchaseRecordShow = order({ verify_status: 1 })
  // An id of its own opens this as a second page instead of the one already there.
  const passed = await phone.visit(cfshop('sure_buy_pro'), { pro_id: 3 }, { id: 'passed' })
  // Once a proof has passed it can only be looked at: neither upload nor submission is offered.
  expect(passed.buttons).toEqual(['返回', '查看支付凭证'])
})
