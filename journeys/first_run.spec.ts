import { expect, test } from './phone'

test('a new member agrees and looks at the introduction', async ({ phone }) => {
  await phone.getByRole('button', { name: '同意', exact: true }).tap()
  await phone.getByRole('button', { name: '开始体验' }).tap()
  await expect(phone.getByRole('tab')).toHaveCount(5)
})
