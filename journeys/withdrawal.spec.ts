/*
 * Withdraws money in four ways and checks each by the balance or the message that follows. The
 * first journey goes through a refused password, the second through a crash after the server has
 * taken the payment, the third types the password with overlapping touches and the fourth uses no
 * touch at all. The amounts hang together: each withdrawal of 100 costs 102 with its fee, so
 * 2192.50 becomes 2090.50.
 */
import type { Page } from '@playwright/test'
import { expect, front, open, pay, test } from './phone'

test('a withdrawal, with a wrong payment password on the way, lowers the balance', async ({ member: phone }) => {
  await open(phone, 'html/common/money/index')
  await expect(front(phone)).toContainText('5915.50')
  await phone.getByRole('button', { name: '考证服务费账户' }).tap()
  await phone.getByRole('button', { name: '提现', exact: true }).tap()
  await expect(front(phone)).toContainText('可提现金额￥2192.50')
  await phone.getByLabel('金额').fill('100')
  await phone.getByRole('button', { name: '确定提现' }).tap()

  // The wrong password comes first: had it cost anything, the balance checked below would be lower
  // than one withdrawal explains.
  await pay(phone, '111111')
  await phone.getByRole('button', { name: '知道了' }).tap()
  await expect(phone.getByText('密码输入错误，请重新输入！')).toBeVisible()
  await pay(phone, '123456')
  await expect(phone.getByRole('alertdialog')).toContainText('提现申请成功')
  await phone.getByRole('button', { name: '知道了' }).tap()
  await expect(front(phone)).toContainText('可提现金额￥2090.50') // the fee as well

  // One step back for each of the two pages opened from the overview, where the total has fallen
  // by the same 102, from 5915.50 to 5813.50.
  await phone.keyboard.press('Escape')
  await phone.keyboard.press('Escape')
  await expect(front(phone)).toContainText('5813.50')
  await phone.getByRole('button', { name: '考证服务费账户' }).tap()
  await phone.getByRole('button', { name: '账单明细' }).tap()
  await expect(front(phone)).toContainText('-100.00')
})

test('a withdrawal on its way as the phone dies is paid again only on purpose', async ({
  member,
  context,
  restart,
}) => {
  // Checks the balance before it pays, so the second call with 2090.50 also proves that the first
  // payment was booked.
  async function withdraw(phone: Page, balance: string) {
    await open(phone, 'html/common/money/adapay_draw', { old: 1 })
    await expect(front(phone)).toContainText(`可提现金额￥${balance}`)
    await phone.getByLabel('金额').fill('100')
    await phone.getByRole('button', { name: '确定提现' }).tap()
    await pay(phone, '123456')
  }
  // It arrives; its answer doesn't.
  const isPaid = new Promise((paid) =>
    context.route('**/AdaPayDraw/draw', (route) => route.fetch().then(paid), { times: 1 }),
  )
  // The route above must already be in place. It passes the request on but never answers the page,
  // and it does so once, so a later payment would go through.
  await withdraw(member, '2192.50')
  // Crashing any sooner could kill the request before the server has it.
  await isPaid
  const devtools = await context.newCDPSession(member)
  // The page that should answer this command dies of it, so a failure here is expected.
  devtools.send('Page.crash').catch(() => {})
  await member.waitForEvent('crash')

  const phone = await restart()
  await phone.getByRole('tab', { name: '我的' }).tap()
  await withdraw(phone, '2090.50')
  const question = phone.getByRole('dialog').filter({ hasText: '提交的“资金提现”结果未知' })
  await question.getByRole('button', { name: '取消' }).tap()
  await expect(question).toBeHidden()
  await open(phone, 'html/common/money/service_assets')
  // Unchanged after the refusal; a second payment would have left 1988.50.
  await expect(front(phone)).toContainText('2090.50')
})

test('a payment password that is typed with two thumbs loses no digit', async ({ member: phone }) => {
  await open(phone, 'html/common/money/adapay_draw', { old: 1 })
  await phone.getByLabel('金额').fill('100')
  await phone.getByRole('button', { name: '确定提现' }).tap()
  const pad = phone.getByRole('dialog', { name: '请输入支付密码' })
  await expect(pad).toBeVisible()
  await phone.waitForTimeout(500) // the member has seen it
  const devtools = await phone.context().newCDPSession(phone)
  const touch = (type: 'touchStart' | 'touchEnd', touchPoints: { x: number; y: number }[]) =>
    devtools.send('Input.dispatchTouchEvent', { type, touchPoints })
  // All places are measured before the first touch, so nothing slow comes between the digits. The
  // `id` tells the fingers apart.
  const places = await Promise.all(
    [...'123456'].map(async (digit, id) => {
      const { x, y, width, height } = (await pad.getByRole('button', { name: digit, exact: true }).boundingBox())!
      return { id, x: x + width / 2, y: y + height / 2 }
    }),
  )
  // Each finger comes down before the last one has gone.
  for (const [i, place] of places.entries()) {
    // For the digit 2 the start names the fingers on 1 and 2, then the end names the one on 1: the
    // finger on 2 is still down when 3 is touched.
    await touch('touchStart', i ? [places[i - 1], place] : [place])
    if (i) await touch('touchEnd', [places[i - 1]])
  }
  await touch('touchEnd', [])
  await expect(phone.getByRole('alertdialog')).toContainText('提现申请成功')
})

test('the keyboard alone is enough for a withdrawal', async ({ member: phone }) => {
  // The same name may also stand on a page further down, so the last match is taken.
  const named = (name: string) =>
    phone
      .getByRole('button', { name, exact: true })
      .or(phone.getByRole('textbox', { name, exact: true }))
      .last()
  // Presses Tab once a round until the control has the focus. The waits of 1 ms matter, as every
  // control passed on the way costs a failed round.
  const goTo = (name: string) =>
    expect(async () => {
      await phone.keyboard.press('Tab')
      await expect(named(name)).toBeFocused({ timeout: 1 })
    }).toPass({ intervals: [1] })
  async function press(name: string) {
    await goTo(name)
    await expect(named(name)).toHaveCSS('outline-style', 'solid') // or nobody sees where they are
    await phone.keyboard.press('Enter')
  }

  await open(phone, 'html/common/money/service_assets')
  await press('提现')
  await goTo('金额')
  await phone.keyboard.type('100')
  await press('确定提现')
  for (const digit of '123456') await press(digit)
  await expect(phone.getByRole('alertdialog')).toContainText('提现申请成功')
  // Works only if the message has taken the focus, so this checks that as well.
  await phone.keyboard.press('Enter')
  await expect(front(phone)).toContainText('可提现金额￥2090.50')
})
