/*
 * Follows a member's money from an order to the shares it buys, and on to a warrant; sends
 * somebody without a ticket through the exchange; and measures a signature. Each step works on the
 * page that the one before left in front, so their order matters. Amounts and counts seen on one
 * page are looked for again on later ones.
 */
import type { Locator, Page } from '@playwright/test'
import { back, expect, front, open, pay, tap, test } from './phone'

/**
 * Several buttons may bear the same name, on the page and in a box; the last in the document is
 * meant.
 */
const answer = (phone: Page, name: string) => phone.getByRole('button', { name, exact: true }).last().tap()

/** Chooses a card, and types the code that the bank has sent. */
async function payByCard(phone: Page) {
  await front(phone).getByRole('radio', { name: '银行卡支付' }).tap()
  await answer(phone, '知道了')
  await phone.getByRole('button', { name: '中国工商银行(3445)' }).tap()
  await tap(phone, '确认支付')
  await answer(phone, '确认')
  await front(phone).getByPlaceholder('短信验证码').fill('123456')
  await front(phone).getByRole('button', { name: '确认', exact: true }).tap()
}

test('a member orders a right to income, pays for it and holds it; shares become a warrant', async ({
  member: phone,
}) => {
  // An older order is in the way until it is paid or cancelled.
  await open(phone, 'html/common/hpn/order_list')
  await tap(phone, /未支付/)
  await tap(phone, '取消订单')
  await answer(phone, '确认')
  await answer(phone, '知道了')
  await answer(phone, '知道了')
  await expect(front(phone)).not.toContainText('未支付')
  await back(phone)

  await open(phone, 'html/common/hpn/index')
  await front(phone).getByRole('button', { name: '立即投资' }).nth(1).tap()
  await front(phone).getByRole('textbox', { name: '购买金额' }).fill('20000')
  for (const name of ['《风险提示》', '《购买协议》']) await front(phone).getByRole('checkbox', { name }).tap()
  await tap(phone, '立即投资')
  await answer(phone, '确定')
  // Amount and state together pick the new order out of the list; once it is paid, the same row is
  // found by 已支付.
  await tap(phone, /20000\.00.*未支付/)
  await tap(phone, '支付')
  await payByCard(phone)
  await expect(front(phone)).toContainText('订单交易成功')
  await tap(phone, '查看订单')
  await tap(phone, /20000\.00.*已支付/)
  await answer(phone, '知道了')
  await tap(phone, '结束犹豫期')
  await answer(phone, '确认')
  await answer(phone, '知道了')
  await tap(phone, '查看收益权')
  await tap(phone, /砚汀仪器/)
  await expect(front(phone)).toContainText('股份数：20000股')
  // The headings are those of the pages passed on the way in, in reverse, so each step back must
  // land on the right one.
  for (const name of ['购买优先收益权', '订单详情', '订单列表']) {
    await back(phone)
    await expect(front(phone).getByRole('heading', { name }).first()).toBeVisible()
  }

  await open(phone, 'html/common/stock/index')
  await tap(phone, '购买优先股')
  await tap(phone, /砚汀仪器/)
  await tap(phone, '兑换数字权证')
  await answer(phone, '确认兑换')
  const told = phone.getByRole('status').filter({ hasText: '兑换成功' })
  // The count comes from the message, so the entry below is held against what was really
  // exchanged.
  const [count] = /\d+/.exec(await told.innerText()) ?? []
  await open(phone, 'html/common/dawn_circle/index')
  await tap(phone, /Ⅰ类/)
  // The Swedish locale writes a date as YYYY-MM-DD, and the time zone keeps the day independent of
  // the machine's own.
  const today = new Date().toLocaleDateString('sv', { timeZone: 'Asia/Shanghai' })
  // `^` ties the entry to the top of the page, so the newest has to come first.
  await expect(front(phone)).toContainText(new RegExp(`^数字资产${today} [\\d:]+ 单笔权证数量${count}股`))
})

test('who has no ticket is sent from the meeting to the exchange, and then accepted', async ({ li: phone }) => {
  await open(phone, 'html/common/meeting/meeting_now/detail', { type_id: 200, meeting_id: 18, list_type: 0 })
  await tap(phone, '会议报名')
  await answer(phone, '去兑换')
  await tap(phone, '查看')
  await tap(phone, '兑换入场券')
  await tap(phone, '确定兑换')
  await pay(phone, '123456')
  await expect(front(phone)).toContainText('已拥用')
  await back(phone)
  await tap(phone, '会议报名')
  await expect(phone.getByText('报名成功')).toBeVisible()
})

/** Where something is drawn on the pad: its width and height in the picture. */
const drawn = (pad: Locator) =>
  pad.evaluate((canvas: HTMLCanvasElement) => {
    const { data, width } = canvas.getContext('2d')!.getImageData(0, 0, canvas.width, canvas.height)
    // A pixel has four bytes, and the first, red, tells dark from light. With a width of 400, byte
    // 8020 is point 2005: column 5, row 5. Transparent points have red 0 and would count as dark,
    // so the pad needs a light ground.
    const dark = [...data.keys()].filter((place) => place % 4 === 0 && data[place] < 99).map((place) => place / 4)
    const [columns, rows] = [dark.map((point) => point % width), dark.map((point) => Math.floor(point / width))]
    // With nothing drawn, the second `reduce` has no first value and throws, so an empty pad fails
    // the test.
    const extent = (places: number[]) =>
      places.reduce((a, b) => Math.max(a, b), 0) - places.reduce((a, b) => Math.min(a, b))
    return { wide: extent(columns), high: extent(rows) }
  })

test('a name that is written along the phone stands upright in its picture', async ({ member: phone }) => {
  await open(phone, 'html/common/stock/signature')
  const pad = front(phone).getByRole('img', { name: '签名区域' })
  await pad.hover() // once the page has come to rest
  await phone.mouse.move(250, 200)
  await phone.mouse.down()
  await phone.mouse.move(230, 600, { steps: 8 })
  await phone.mouse.up()
  const { wide, high } = await drawn(pad)
  // The stroke runs 400 down and 20 across. Turned upright it is about 400 wide, where 350 to 449
  // rounds to 4, and stays under 40 high.
  expect([Math.round(wide / 100), high < 40]).toEqual([4, true])
})
