import { expect, test, vi } from 'vitest'
import { pages } from '../../../pages'
import { testPhone } from '../../../testing'
import { type FormField, field, form, input } from '../form'
import NumberField from '../NumberField.vue'

const FIELDS: Record<string, () => FormField<unknown>> = {
  金额: () => input('金额', '', { type: 'amount' }),
  份数: () => input('份数', '', { type: 'count' }),
  数量: () => field<number | undefined>(NumberField, { label: '数量' }, 1),
}
const ONE_KEY = /./gu
const WHOLE = /.+/gu

/** What the form gets of a text that is typed key by key or pasted, and what stands there then. */
async function sent(name: string, text: string, pieces: RegExp) {
  const send = vi.fn()
  pages['test/form'] = () => form({ it: FIELDS[name]() }, () => ({ title: '申请', submit: ({ it }) => send(`${it}`) }))
  const phone = testPhone()
  const page = await phone.visit('test/form')
  await page.type(name, '')
  for (const [piece] of text.matchAll(pieces)) await page.type(name, page.field(name).value + piece)
  await page.tap('提交')
  return { got: send.mock.lastCall?.[0], stands: page.field(name).value, told: phone.toasts.join() }
}

test.each([
  ['金额', '2500.00', '2500.00'],
  ['金额', '￥1,280.50元', '1280.50'],
  ['金额', '１２。５', '12.5'],
  ['金额', '1.15万元', '11500'],
  ['金额', '转你500元。', '500'],
  ['份数', '2500.00', '2500'],
  ['份数', '2千人', '2000'],
  ['数量', '2,500.00', '2500'],
  ['数量', '1万', '10000'],
])('%s: "%s" goes out as %s, typed key by key or pasted', async (name, text, number) => {
  for (const pieces of [ONE_KEY, WHOLE])
    expect(await sent(name, text, pieces)).toEqual({ got: number, stands: number, told: '' })
})

test.each([
  ['金额', '1万2', '数字'],
  ['金额', '1万2千', '数字'],
  ['金额', '5千五', '数字'],
  ['金额', '5-10', '数字'],
  ['金额', '1e3', '数字'],
  ['金额', '5毛', '数字'],
  ['金额', '转你500元手续费2元', '数字'],
  ['份数', '2.5', '整数'],
  ['份数', '-5', '整数'],
  ['数量', '1万2', '整数'],
  ['数量', '2.5', '整数'],
  ['数量', 'abc', '整数'],
])('%s: "%s" is no number: it stays, and nothing goes out', async (name, text, kind) => {
  for (const pieces of [ONE_KEY, WHOLE])
    expect(await sent(name, text, pieces)).toEqual({ got: undefined, stands: text, told: `“${name}”请填一个${kind}` })
})
