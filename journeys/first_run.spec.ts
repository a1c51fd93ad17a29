/*
 * Walks a new member from the first launch through the agreement, the introduction and the login,
 * then restarts the phone. The second look at 我的 signs nobody in, so the name must come from what
 * the phone has kept.
 */
import { expect, test } from './phone'

test('a new member agrees, looks at the introduction and signs in; the phone remembers it', async ({
  phone,
  restart,
}) => {
  await phone.getByRole('button', { name: '同意', exact: true }).tap()
  await phone.getByRole('button', { name: '开始体验' }).tap()
  await phone.getByRole('tab', { name: '我的' }).tap()
  await phone.getByText('点击登录或注册').tap()

  await phone.getByPlaceholder('请输入电话号码').fill('138 0000 0001')
  await phone.getByPlaceholder('请输密码').fill('demo123')
  await phone.getByRole('button', { name: '登录', exact: true }).tap()
  await expect(phone.getByText('登录成功')).toBeVisible()
  await expect(phone.getByText(/王芳|芳芳/)).toBeVisible()

  const again = await restart()
  await again.getByRole('tab', { name: '我的' }).tap()
  await expect(again.getByText(/王芳|芳芳/)).toBeVisible()
})
