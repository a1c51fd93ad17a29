/*
 * Puts one field at a time on a form page, works it as a member would, and submits to see which
 * value the form holds. What is sent and what stands in the field are checked apart, as a control
 * can correct one without the other.
 */
import { expect, test, vi } from 'vitest'
import { pages } from '../../pages'
import { testPhone } from '../../testing'
import AnswerField from './AnswerField.vue'
import { area, choices, type FormField, field, form, region } from './form'
import NumberField from './NumberField.vue'

const number = (limits: { min?: number; max: number }) =>
  field<number | undefined>(NumberField, { label: '数量', ...limits }, limits.min ?? 1)

/** A form of one field, and what it sends. */
async function open(given: FormField<unknown>) {
  const send = vi.fn()
  pages['test/form'] = () => form({ given }, () => ({ title: '申请', submit: (typed) => send(typed.given) }))
  const phone = testPhone()
  const page = await phone.visit('test/form')
  // Each call submits anew and gives the value of the latest submit, or undefined if there was
  // none.
  const sent = async () => {
    await page.tap('提交')
    return send.mock.lastCall?.[0]
  }
  return { phone, page, sent }
}

// Full-width digits count as plain ones, so "１２" is 12 and comes down to 8; 0 comes up to 2, and
// an emptied field sends undefined, not the least value.
test.each([
  ['3', 3],
  ['0', 2],
  ['', undefined],
  ['１２', 8],
  ['12', 8],
  ['8.5', 8],
  ['0,0 05', 5],
])('a typed "%s" is told at once, between its limits, and stands there when the member goes on', async (text, told) => {
  const { page, sent } = await open(number({ min: 2, max: 8 }))
  await page.type('数量', text)
  expect(await sent()).toBe(told)
  // Stands for the member leaving the field; undefined is compared as an empty text.
  page.field('数量').dispatchEvent(new Event('change', { bubbles: true }))
  await page.tap('提交')
  expect(page.field('数量').value).toBe(`${told ?? ''}`)
})

test('what is too much never stands there, however often it is typed', async () => {
  const { page } = await open(number({ max: 8 }))
  // From the second round on the value is 8 already, so the model doesn't change, yet the field
  // must still be put right.
  for (const text of ['89', '89', '８９']) {
    await page.type('数量', text)
    expect(page.field('数量').value).toBe('8')
  }
})

test('while a keyboard is at work on a number its digits stay as they are', async () => {
  const { page } = await open(number({ max: 8 }))
  const field = page.field('数量') as HTMLInputElement
  // 12 is over the limit of 8, but it may be cut only once the composition has ended, else the
  // keyboard's work would be broken.
  field.value = '12'
  field.dispatchEvent(new InputEvent('input', { bubbles: true, isComposing: true }))
  expect(field.value).toBe('12')
  field.dispatchEvent(new CompositionEvent('compositionend', { bubbles: true }))
  expect(field.value).toBe('8')
})

test('steps end at the limits', async () => {
  const { page, sent } = await open(number({ max: 3 }))
  // Without a min the number starts at 1, so four steps up are more than the limit of 3 has room
  // for.
  for (const name of ['减少', '增加', '增加', '增加', '增加']) await page.tap(name)
  expect(await sent()).toBe(3)
})

test('several can be ticked', async () => {
  const { page, sent } = await open(choices('参会日', ['周一', '周二', '周三']))
  // The second tap on 周三 takes its tick away.
  for (const name of ['周三', '周一', '周二', '周三']) await page.tap(name)
  expect(await sent()).toEqual(['周一', '周二'])
})

test.each([
  [['浙江省', '杭州市', '西湖区'], '330106'],
  [['浙江省', '杭州市', ''], '330102'],
  [['', '', ''], '110101'],
])('a region of which only the names are known, %j, is where its wheels begin', async (names, code) => {
  const [province, city, district] = names
  // The code is empty, so the place has to be found by name. Confirming without turning a wheel
  // sends where the wheels stood at first.
  const known = { province, city, district, code: '' }
  const { page, phone, sent } = await open(region('地区', '请选择', known))
  await phone.pass(1)
  await page.tap('地区')
  await vi.waitFor(() => page.tap('确认')) // the wheels are loaded in real time
  expect(await sent()).toMatchObject({ code })
})

test('another page answers a field; answers for other fields leave it alone', async () => {
  const props = {
    label: '部门经理',
    open() {},
    event: 'addManager',
    read: (answer: { type: string; data: unknown }) => (answer.type === 'manager' ? answer.data : undefined),
    text: (it: { name: string }) => it.name,
  }
  const { page, sent } = await open(field(AnswerField, props, undefined))
  const chosen = { id: 7, name: '程以宁' }
  await page.fire('addManager', { type: 'manager', data: chosen })
  // For this type `read` gives undefined, which must leave the manager chosen before in place.
  await page.fire('addManager', { type: 'executive', data: { id: 8, name: '安若溪' } })
  expect(page.field('部门经理').value).toBe('程以宁')
  expect(await sent()).toEqual(chosen)
})

// The limit counts UTF-16 units, but the cut falls between whole characters: four signs and an
// emoji of two units make 6, so the emoji goes and 4 are left. The joined family goes as one,
// which leaves 2.
test.each([
  ['字'.repeat(9), 5, '5/5'],
  ['四个字后😀', 4, '4/5'],
  ['一家👩‍👩‍👧', 2, '2/5'],
])('a text that stops, "%s", keeps no half character', async (text, length, counted) => {
  const { page, sent } = await open(area('说明', '', { limit: 5, stops: true }))
  await page.type('说明', text)
  expect([page.text.includes(counted), await sent()]).toEqual([true, text.slice(0, length)])
})
