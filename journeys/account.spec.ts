/*
 * Walks one phone through the life of an account: registration, a forgotten password, a changed
 * one, an expired session and signing out. The steps form a chain in which each password typed is
 * the one an earlier step has set, so none can be moved or dropped alone. `proveNumber` serves
 * both registration and reset, reading the code from the notice that the app shows. From the
 * expiry on, `public_tk` in the page's store is the measure of whether the member is still signed
 * in.
 */
import type { Page } from '@playwright/test'
import { button, expect, finger, front, open, signIn, tap, test } from './phone'

const mobile = '13900000009'
const fill = (phone: Page, name: string, text: string) => front(phone).getByPlaceholder(name).fill(text)

/** Solves the sum in the picture and types the code that comes for it. */
async function proveNumber(phone: Page, button: string) {
  const picture = front(phone).getByRole('button', { name: '换一张图形验证码' }).locator('img')
  // The sum stands as encoded text in the picture's `src`, so no image has to be read: "7 + 5"
  // there leads to 12 in the field.
  const [, a, b] = /(\d+) \+ (\d+)/.exec(decodeURIComponent((await picture.getAttribute('src')) ?? '')) ?? []
  await fill(phone, '请输入运算结果', `${Number(a) + Number(b)}`)
  // A locator is looked up anew at each use, so this one can first prove that no message is there
  // and later find the new one.
  const told = phone.locator('[role=status], [role=alertdialog]').filter({ hasText: '模拟短信' })
  await expect(told).toHaveCount(0) // an earlier code may still stand there
  await tap(phone, button)
  const [code] = /\d{6}/.exec(await told.innerText()) ?? ['']
  const read = phone.getByRole('button', { name: '知道了' })
  // `isVisible` answers at once instead of waiting, so a message that comes without this button
  // doesn't hold up the test.
  if (await read.isVisible()) await read.tap()
  await fill(phone, '请输入验证码', code)
}

test('somebody registers, forgets the password, changes it, stays signed in with the new one and leaves', async ({
  phone,
  server,
}) => {
  await phone.getByRole('button', { name: '同意', exact: true }).tap()
  await phone.getByRole('button', { name: '开始体验' }).tap()
  await phone.getByRole('tab', { name: '我的' }).tap()
  await phone.getByText('点击登录或注册').tap()
  await tap(phone, '注册账号')
  await fill(phone, '请输入电话号码', '139 0000 0009')
  await fill(phone, '请输入六位以上密码', 'first_1')
  await fill(phone, '请输确认密码', 'first_1')
  await proveNumber(phone, '获取验证码')
  await tap(phone, '注册')
  await expect(phone.getByRole('alertdialog')).toContainText('注册成功')
  await phone.getByRole('button', { name: '知道了' }).tap()

  await tap(phone, '忘记密码')
  await fill(phone, '手机号', mobile)
  await proveNumber(phone, '发送验证码')
  await tap(phone, '找回密码')
  await fill(phone, '请输入新密码', 'second_2')
  await fill(phone, '请确认新密码', 'second_2')
  await tap(phone, '确认')
  await signIn(phone, { mobile, password: 'second_2' })

  await open(phone, 'html/common/setting')
  await tap(phone, '修改密码')
  await fill(phone, '请输入旧密码', 'second_2')
  await fill(phone, '请输入新密码', 'third_3')
  await fill(phone, '请确认新密码', 'third_3')
  await tap(phone, '确认')
  await expect(front(phone)).toContainText('清除缓存')

  // The session runs out: the next call renews it with the changed password, and nobody notices.
  const token = () => phone.evaluate(() => window.pageHost.store.get('public_tk'))
  const old = await token()
  await server.session('expire', mobile)
  await open(phone, 'html/common/security/change_num')
  await expect.poll(token).not.toBe(old)
  // A token that had vanished would differ from the old one as well; this makes sure that a new
  // one took its place.
  expect(await token()).toBeTruthy()
  await phone.keyboard.press('Escape')

  // The second tap of a double tap isn't meant for the question, nor for what lies beside it.
  const question = phone.getByRole('dialog', { name: '退出登录' })
  const touch = await finger(phone)
  // Touches at bare coordinates need the button's place on the screen, which a tap through a
  // locator would find by itself.
  const { x, y } = (await button(phone, '退出').boundingBox())!
  await touch(x + 50, y + 20, 0)
  await expect(question).toBeVisible()
  for (const [i, top] of [468, 120].entries()) await touch(260, top, 150 + i)
  await expect(question).toBeVisible()
  // Both stray touches must leave the question open and the member signed in; only the tap on 确定
  // below may clear the token.
  expect(await token()).toBeTruthy()
  await question.getByRole('button', { name: '确定' }).tap()
  await expect(phone.getByText('点击登录或注册')).toBeVisible()
  expect(await token()).toBe(null)
})
