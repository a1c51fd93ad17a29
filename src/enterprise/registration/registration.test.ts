/*
 * Plays a company's registration on a simulated phone, from the choice of a broker to the form and
 * the proof of shares. The form's tests start from `open`, which visits the broker list first and
 * fills in the company's name and code. What they compare are toasts, dialogs, events and the
 * exact fields of the requests.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

/**
 * Screens are known by their path with dashes in place of slashes.
 */
const LIST = 'html-vbqw-register-index'
const FORM = 'html-vbqw-register-info'
const brokers = [{ hy_client_id: 21073, true_name: '贺斌', mobile: '13800000073' }]
const session = { public_tk: 'T1' }

test('a broker is found by name, and a name that nobody has leaves the list as it was', async () => {
  const phone = testPhone({
    replies: {
      'Login/getHyAgent': ({ name }) =>
        name === '张' ? { err_code: 100, msg: '没有找到该经纪人' } : name ? 'timeout' : { data: brokers },
    },
  })
  const page = await phone.visit('html/vbqw/register/index')
  // With an empty field the search sends nothing: the one request is that of the opening list.
  await page.tap('搜索')
  expect(phone.requests).toHaveLength(1)
  for (const name of ['张', '李']) {
    await page.type('请输入经纪人姓名', name)
    // Two taps at once make one request, so the two names bring the count from 1 to 3. 张 is
    // refused and 李 times out.
    await Promise.all([page.tap('搜索'), page.tap('搜索')])
    await phone.pass(3500)
  }
  expect([phone.requests.length, phone.toasts]).toEqual([3, ['没有找到该经纪人', '请求超时']])
  // This broker came with the opening list, which both failed searches have left in place.
  await page.tap('贺斌')
  expect(phone.dialogs.text).toContain('贺斌 13800000073')
  await phone.dialogs.tap('确定')
  // The id travels as `_id`. `toEqual` ignores properties that are undefined, so this line takes
  // `hy_client_id` out of the expected broker.
  expect(phone.phone.pages.find(FORM)?.extras).toEqual({ _id: 21073, type: 1, ...brokers[0], hy_client_id: undefined })
})

test('a found broker stays until the field is empty, or another name is refused', async () => {
  const found = { hy_client_id: 7, true_name: '张弛', mobile: '13800000007' }
  const phone = testPhone({
    replies: {
      'Login/getHyAgent': ({ name }) =>
        name === '张弛张' ? { err_code: 1, msg: '没有找到该经纪人' } : { data: name ? [found] : brokers },
    },
  })
  const page = await phone.visit('html/vbqw/register/index')
  const shown = () => ['贺斌', '张弛'].filter((name) => page.has(name))
  const type = (name: string) => page.type('请输入经纪人姓名', name)
  const search = async () => {
    await page.tap('搜索')
    await phone.pass(1000)
    return shown()
  }
  await type('张弛')
  expect(await search()).toEqual(['张弛'])
  await type('张弛张')
  expect(shown()).toEqual(['张弛'])
  // Typing alone changed nothing; the refused search brings back the opening list in place of 张弛.
  expect(await search()).toEqual(['贺斌'])
  await type('张')
  await search()
  // Emptying the field restores the opening list without a tap on 搜索.
  await type('')
  expect(shown()).toEqual(['贺斌'])
})

/**
 * A `store` among the replies' options takes the place of the session. The list is visited before
 * the form so that it can be named as its opener.
 */
async function open(replies: Parameters<typeof testPhone>[0] = {}) {
  const phone = testPhone({ store: session, ...replies })
  phone.replies['Login/getHyAgent'] = { data: brokers }
  await phone.visit('html/vbqw/register/index')
  const page = await phone.visit('html/vbqw/register/info', { _id: 21073, ...brokers[0] }, { opener: LIST })
  const submit = async () => {
    await page.tap('提交')
    await phone.pass(3500)
  }
  await page.type('请输入企业名称', '云杉科技')
  await page.type('请输入统一社会信用代码', '91330106MA17891103')
  return { phone, page, submit }
}

test('a shareholder and a creditor say different things, and what one typed waits for the other', async () => {
  // The refusal keeps the form open, so one test can send it in both roles.
  const { page, phone, submit } = await open({ replies: { 'Login/regist': { err_code: 1, msg: '该企业已注册' } } })
  const choose = async (role: string) => {
    await page.tap('您的身份')
    await phone.dialogs.tap(role)
  }
  // The three incomplete attempts stop at the share, then at the claim, then at the letter that
  // has to be confirmed. Nothing is sent until the fourth.
  await submit()
  await page.type('请输入持股比例', '30')
  await choose('我是债权人')
  await submit()
  await page.type('请输入债权金额', '5000')
  await submit()
  await page.tap('债权人告知函')
  await submit()
  const known = { companyName: '云杉科技', companyNumber: '91330106MA17891103', id: '21073', public_tk: 'T1' }
  expect(phone.requests.at(-1)).toMatchObject({ base: 'common_url', to: 'Login/regist' })
  // An exact comparison: the 30 typed as a shareholder must not go along with a creditor's
  // registration.
  expect(phone.requests.at(-1)?.fields).toEqual({
    ...known,
    uuid: 'test-device',
    regist_type: '1',
    creditor_rights: '5000',
    beginTime: '2019-04-01',
  })
  // The share is not typed again, yet 30 is sent, and the creditor's fields stay behind.
  await choose('我是股东')
  await submit()
  expect(phone.requests.at(-1)?.fields).toEqual({
    ...known,
    uuid: 'test-device',
    regist_type: '0',
    stock_percent: '30',
  })
  expect([phone.toasts, page.isOpen]).toEqual([
    ['请填完后再提交', '请填完后再提交', '请确认债权人通知函', '该企业已注册', '该企业已注册'],
    true,
  ])
})

test.each([
  [1, '上传成功！', ['html-common-service reload']],
  [0, '提交成功', []],
])('with %i pictures a registration says "%s" and leaves with its list, once', async (count, words, told) => {
  const { page, phone } = await open({ replies: { 'Login/regist': { msg: '提交成功' } } })
  await phone.blankPage('html-common-service')
  await page.type('请输入持股比例', '30')
  // The picture lies ready in both cases, but is added only when `count` is 1. That decides the
  // words and whether the service page is told to reload.
  phone.device.pictures = [new Blob(['1'], { type: 'image/jpeg' })]
  if (count) await page.tap('添加图片')
  // The second tap must not register the company twice.
  await page.tap('提交')
  await page.tap('提交')
  await phone.pass(1000)
  expect(phone.requests.filter(({ to }) => to === 'Login/regist')).toHaveLength(1)
  expect(phone.toasts).toEqual([words])
  expect(phone.events.map(({ event, to }) => `${to} ${event}`)).toEqual(told)
  // The form and the broker list that opened it are both closed.
  expect(phone.open).toEqual(['html-common-service'])
})

test('proof of shares goes to the company under its numbers, and an escaped answer can be read', async () => {
  const phone = testPhone({
    store: { vbqw_tk: 'T208001', ...session },
    replies: { 'BaseStaff/addStockHolder': escape('{"err_code":1,"msg":"请上传清晰的图片"}') },
  })
  await phone.blankPage('list')
  const page = await phone.visit('html/vbqw/register/uploading', { type: 1 }, { opener: 'list' })
  // The screen has closed its opener, and there is no 提交 before a picture is added.
  expect([phone.open, page.has('提交')]).toEqual([['html-vbqw-register-uploading'], false])
  phone.device.pictures = ['1', '2'].map((text) => new Blob([text], { type: 'image/jpeg' }))
  await page.tap('添加图片')
  await page.tap('提交')
  expect(phone.dialogs.text).toContain('请上传清晰的图片')
  const [{ base, fields }] = phone.requests
  // One tap on 添加图片 took both pictures, which are sent under the keys 1 and 2.
  expect([base, Object.keys(fields).sort()]).toEqual(['vbqwDomain', ['1', '2', 'tk', 'uuid']])
})
