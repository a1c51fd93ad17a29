/*
 * Takes three purchase pages to their last tap, where the sign-in with the stored password is
 * refused. The member then signs in by hand, and the page must still hold what was typed. The
 * refusal has to be in place before the taps and the good reply before the second sign-in.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const challenge = btoa(`${'048'.repeat(128)}101234567`)
/**
 * The id matches the client_id '1' in the phone's store, which makes this the same member.
 */
const member = { id: 1, mobile: '13800000001', avatar_img: '', friends_tk: 'F1' }
const market = (name: string) => `html/common/mcb_transaction/${name}`
/**
 * The 20000 typed below lies between these two limits.
 */
const product = { id: 1, project_name: '优先股', min_invest_amount: 10_000, max_invest_amount: 50_000, stock_price: 1 }

test.each<[string, object, Record<string, string>, string[]]>([
  [market('mcb_purchase'), {}, { '买入数量(100的整数倍)': '200', '买入单价(0.01至1)': '0.5' }, ['确定并付款', '确定']],
  [
    market('liquidation'),
    { d: { sell_id: 48, not_coin_num: 3500 } },
    { '买入数量(100的整数倍)': '200', '买入单价(0.01至1)': '0.5' },
    ['确定并付款', '确定'],
  ],
  [
    'html/common/hpn/order',
    { d: product },
    { 购买金额: '20000' },
    ['《风险提示》', '《购买协议》', '立即投资', '确定'],
  ],
])('who has to sign in at the last tap on %s finds there what they typed', async (path, extras, typed, taps) => {
  const phone = testPhone({
    store: { public_tk: 'T1', is_login: '1', client_id: '1', my_data: JSON.stringify(member) },
    secrets: { login_credential: 'before' },
    replies: {
      'NewLogin/initialData': { a: challenge },
      // The password has been changed on another phone.
      'NewLogin/doLogin': { err_code: 1, msg: '密码错误' },
      '': { err_code: 300 },
    },
  })
  const page = await phone.visit(path, extras)
  for (const [name, text] of Object.entries(typed)) await page.type(name, text)
  // A button may stand on the page or in a dialog, so the place is looked up anew before each tap.
  for (const name of taps) await (page.has(name) ? page : phone.dialogs).tap(name)
  await phone.pass(1000)
  expect(phone.dialogs.text).toContain('密码错误')
  await phone.dialogs.tap('知道了')

  phone.replies['NewLogin/doLogin'] = { public_tk: 'T2', data: member }
  const signIn = phone.screen('html-common-login-login')
  await signIn.type('请输入电话号码', member.mobile)
  await signIn.type('请输密码', 'secret2')
  await signIn.tap('登录')
  await phone.pass(1000)
  // The one page left is the purchase page: the sign-in pages have closed.
  expect(phone.open).toHaveLength(1)
  expect(Object.fromEntries(Object.keys(typed).map((name) => [name, page.field(name).value]))).toEqual(typed)
})
