/*
 * Ends the session of one member in different ways, signs in a second one and checks that no page,
 * company entry or downloaded file of the first remains. Each way gets a phone with the same pages
 * open, and the last one does nothing, so that the second sign-in alone has to clear everything.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const challenge = btoa(`${'048'.repeat(128)}101234567`)
/**
 * The id is also the last digit of the number: member 2 has 13800000002, which is typed in below.
 */
const member = (id: number) => ({ id, mobile: `1380000000${id}`, avatar_img: '', friends_tk: `F${id}` })

/** One of each kind: a hidden one, too, a room, and what somebody is filling in. */
const PAGES = [
  'html/common/login/change_pw',
  'html/common/meeting/meet_ger/apply_history',
  'html/common/stock/index',
  'html/common/shop/qwshop/index',
  'html/vbqw/index',
  'html/vbqw/legalPerson/suggest/add',
  'html/vbqw/enterService/road_show/apply',
  'html/common/message',
  'html/common/chat/chat',
]

type Phone = ReturnType<typeof testPhone>
/**
 * Makes a way out of an answer: a blank page asks for something arbitrary, and the code in the
 * answer is what ends the session.
 */
const ended = (answer: object) => async (phone: Phone) => {
  phone.replies['Any/call'] = answer
  const asking = await phone.blankPage('asking')
  void asking.ask('http://sappurl.test/Any/call')
  await phone.pass(1000)
}

/** How the session of the first member ends. */
const WAYS: [string, (phone: Phone) => Promise<unknown>][] = [
  [
    'a sign-out',
    async (phone) => {
      const settings = await phone.visit('html/common/setting')
      await settings.tap('退出')
      await phone.dialogs.tap('确定')
    },
  ],
  ['the server', ended({ err_code: 100, msg: '请重新登录' })],
  ['a renewal without a password', ended({ err_code: 300, msg: '' })],
  ['another sign-in', async () => {}],
]

test.each(WAYS)('after %s the next member finds nothing that the former one had open or chosen', async (_by, end) => {
  const phone = testPhone({
    store: {
      public_tk: 'T1',
      is_login: '1',
      client_id: '1',
      my_data: JSON.stringify(member(1)),
      vbqw_tk: 'C1',
      vbqw_company_name: '砚汀仪器',
      vbqw_company_img: 'a.png',
      mczj_tk: 'M1',
    },
    replies: {
      'NewLogin/initialData': { a: challenge },
      'NewLogin/doLogin': { public_tk: 'T2', data: member(2) },
    },
  })
  phone.device.contents.set('_downloads/三师居间服务协议.pdf', new Blob(['x']))
  for (const path of PAGES) await phone.visit(path)
  await end(phone)
  // Some ways may have opened the sign-in page already; that one is then used instead of a second.
  if (!phone.open.includes('html-common-login-login')) await phone.visit('html/common/login/login')
  const page = phone.screen('html-common-login-login')
  await page.type('请输入电话号码', '13800000002')
  await page.type('请输密码', 'secret2')
  await page.tap('登录')
  await phone.pass(1000)
  expect(phone.stored('client_id')).toBe('2')
  // The sign-in page has to be gone as well, not just the pages from `PAGES`.
  expect(phone.open).toEqual([])
  expect(phone.phone.store.keys().filter((key) => /^(vbqw|mczj)_/.test(key))).toEqual([])
  expect([...phone.device.contents.keys()]).toEqual([])
})
