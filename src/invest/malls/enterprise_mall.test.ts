/*
 * Checks that a company chosen from the mall's home is stored and shows there at once, and that a
 * bid without a company first leads to that choice.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const offer = { id: 12, name: '沐槿生物', true_name: '朱磊', actual_stock: 90000, actual_money: '36000.00' }
const companies = [{ tk: 'T9', company_name: '砚汀仪器', image_url: '' }]

test('the home of the mall shows the projects, and the company that was just chosen', async () => {
  const phone = testPhone({ replies: { projectAllList: { data: [offer] }, platEnter: { data: companies } } })
  const home = await phone.visit('html/common/shop/qwshop/index')
  expect(home.text).toContain('沐槿生物')
  await home.tap('选择企业')
  await phone.screen('html-common-shop-qwshop-choosecompany').tap('砚汀仪器')
  expect([phone.open, phone.stored('vbqw_tk'), phone.stored('vbqw_company_img')]).toEqual([
    ['html-common-shop-qwshop-index'],
    'T9',
    '',
  ])
  expect(home.text).toContain('所属企业：砚汀仪器')
  // The token of the new company is already in the last request, so it was stored before the home
  // loaded again.
  expect(phone.requests.at(-1)?.fields).toMatchObject({ tk: 'T9' })
})

test('a bid needs a company, and then goes out as it was typed', async () => {
  const phone = testPhone({
    replies: { platEnter: { data: companies }, intentionMoney: { err_code: 1, msg: '出价过高' } },
  })
  const page = await phone.visit('html/common/shop/qwshop/buy_submit', { tab: offer })
  await page.type('请输入金额', '90000')
  await page.tap('提交')
  await phone.screen('html-common-shop-qwshop-choose_company').tap('砚汀仪器')
  // The first tap only led to the choice of a company; this one sends the bid.
  await page.tap('提交')
  // The bid is far above the 36000.00 asked, yet goes out unchanged: judging it is left to the
  // server.
  expect(phone.requests.at(-1)?.fields).toMatchObject({ tk: 'T9', project_id: '12', actual_money: '90000' })
  expect(phone.toasts).toEqual(['出价过高'])
})
