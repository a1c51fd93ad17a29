/*
 * Sends five kinds of calls that move money, coins or shares, through a gate that cuts the line
 * once the server has replied. The phone then can't know whether the call was carried out: it must
 * say so, and must not send it again. Each entry of `SENDING` makes one test, and the gate both
 * breaks the line and counts the arrivals.
 */
import type { Page } from '@playwright/test'
import { openGate } from './gate'
import { actFor, addPicture, test as base, expect, front, open, pay, tap } from './phone'

const test = base.extend<{ gate: Awaited<ReturnType<typeof openGate>> }>({
  // Each test has a gate of its own, so the counts begin at nothing and a break that wasn't used
  // can't reach the next test.
  gate: async ({ server }, use) => {
    const gate = await openGate(server.address)
    await use(gate)
    gate.close()
  },
  phone: async ({ page, gate }, use) => {
    await page.goto(gate.address)
    await use(page)
  },
})
// The gate signs its own certificate, which the browser would otherwise refuse.
test.use({ ignoreHTTPSErrors: true })

/**
 * The key becomes the test's title, `call` is the end of the path that breaks, and `send` goes as
 * far as the tap that sends it.
 */
const SENDING: Record<string, [call: string, send: (phone: Page) => Promise<unknown>]> = {
  'a withdrawal': [
    'AdaPayDraw/draw',
    async (phone) => {
      await open(phone, 'html/common/money/adapay_draw', { old: 1 })
      await expect(front(phone)).toContainText('可提现金额￥2192.50')
      await phone.getByLabel('金额').fill('100')
      await tap(phone, '确定提现')
      await pay(phone, '123456')
    },
  ],
  'coins for a friend': [
    'giveFriend',
    async (phone) => {
      await open(phone, 'html/common/dawn_circle/gift_coin_friends')
      await front(phone).getByPlaceholder('请输入好友名字').fill('李强')
      await front(phone).getByPlaceholder('请输入好友电话').fill('13800000002')
      await front(phone).getByPlaceholder('请输入赠送数量').fill('10')
      await tap(phone, '完成')
    },
  ],
  'an order for coins': [
    'buy_mcb_by_have',
    async (phone) => {
      await open(phone, 'html/common/mcb_transaction/mcb_purchase')
      await front(phone).getByPlaceholder('买入数量(100的整数倍)').fill('100')
      await front(phone).getByPlaceholder('买入单价(0.01至1)').fill('0.01')
      await tap(phone, /^确定/)
      await tap(phone, '确定')
    },
  ],
  'coins for a video': [
    'Mcb/reward_create',
    async (phone) => {
      await open(phone, 'html/common/lcs_star/red_bag', { d: { id: 2, nick_name: '李强', video_name: '投资' } })
      await front(phone).getByLabel('赠送沐辰币').fill('8')
      await tap(phone, '确定赠送')
      await phone.getByRole('button', { name: '确认' }).tap()
    },
  ],
  'an issue of shares': [
    'issueFirstStock',
    async (phone) => {
      await actFor(phone, 'T208001')
      await open(phone, 'html/vbqw/enterService/enterMall/getFunds/index')
      await front(phone).getByLabel('融资金额').fill('100000')
      for (const label of ['收款单位', '收款账户', '收款银行'])
        await front(phone).getByLabel(`请填写${label}：`).fill('62220000')
      // Twelve characters, six times over: 72 in each field.
      for (const label of ['公司简介', '发展历程', '企业规划'])
        await front(phone).getByLabel(`请填写${label}：`).fill('产品取材天然，工艺可靠。'.repeat(6))
      await addPicture(phone, '选择图片')
      await tap(phone, '提交')
    },
  ],
}

for (const [what, [call, send]] of Object.entries(SENDING))
  test(`${what}: the line breaks before the answer, and it arrives once`, async ({ member: phone, gate }) => {
    // Must be set before sending, or the answer would get through.
    gate.breakAt(call)
    await send(phone)
    await expect(phone.getByRole('alertdialog')).toContainText('结果未知')
    // 2 would mean that the app or the browser had repeated the call, and that the server had
    // carried it out twice.
    expect(gate.arrivals(call)).toBe(1)
  })
