/*
 * Drives the boxes and waiting layers of a blank page on a test phone, by taps and by time that
 * the test moves on itself. `tavo` and `createMask` belong to one page, so what an earlier call
 * left showing decides how the next one answers. A refused call returns false, a successful one
 * undefined.
 */
import { expect, test, vi } from 'vitest'
import { testPhone } from '../../testing'

async function open() {
  const phone = testPhone()
  const page = await phone.blankPage()
  const screen = phone.screen('blank')
  return { phone, screen, page, tavo: page.tavo, createMask: page.createMask }
}

test('one box at a time, each with an id of its own; its button and its close mark answer', async () => {
  const { screen, tavo } = await open()
  const told: string[] = []
  const show = (title?: string) =>
    tavo.sc_alert(
      title,
      '你已成为会员!',
      '返回商城',
      () => told.push('button'),
      () => told.push('close'),
    )
  show('恭喜你！小主')
  expect(screen.element.querySelector('#box0')?.textContent).toBe('恭喜你！小主你已成为会员!返回商城')
  // While box0 stands, new layers are refused. `closeWaiting` answers false for another reason: it
  // finds no waiting layer, and it must leave the box alone.
  expect([show(), tavo.showWaiting(), tavo.closeWaiting(), tavo.pop_bool]).toEqual([false, false, false, false])
  await screen.tap('返回商城')
  show()
  expect(screen.element.querySelector('#box1')?.textContent).toContain('标题')
  await screen.tap('关闭')
  // The index is 2 and not 3, because the refused `show()` in between used up no number.
  expect([told, tavo.index, tavo.pop_bool, screen.text]).toEqual([['button', 'close'], 2, true, ''])
})

test('a waiting layer ends after its seconds, or when it is closed; then a box can show', async () => {
  const { phone, screen, tavo } = await open()
  const isWaiting = () => !!screen.element.querySelector('#wait[role=progressbar]')
  tavo.showWaiting(3)
  // After 2900 ms two ticks have passed and one second is left; the tick at 3000 ms takes the
  // layer away.
  await phone.pass(2900)
  expect([isWaiting(), tavo.sc_alert()]).toEqual([true, false])
  await phone.pass(100)
  expect(isWaiting()).toBe(false)
  // Without seconds no countdown starts, so a whole minute changes nothing.
  tavo.showWaiting()
  await phone.pass(60_000)
  expect(isWaiting()).toBe(true)
  tavo.closeWaiting()
  expect([isWaiting(), tavo.closeWaiting(), tavo.sc_alert()]).toEqual([false, false, undefined])
})

test('the countdown of a waiting layer ends with the page', async () => {
  const { phone, page, tavo } = await open()
  tavo.showWaiting(60)
  page.closePage()
  await phone.pass(5000) // what is left to do after a page was drawn or closed
  // An interval that outlived its page would still be counted here; the end of the page's life has
  // to clear it.
  expect(vi.getTimerCount()).toBe(0)
})

test('a text field loses the focus, so that the keyboard hides', async () => {
  const { screen, tavo } = await open()
  // The field has to lie within the page's element, as a focus elsewhere is left alone.
  const field = screen.element.children[0].appendChild(document.createElement('input'))
  field.focus()
  tavo.showWaiting()
  tavo.closeWaiting()
  expect(document.activeElement).not.toBe(field)
})

test('a box with formatted text answers with the place of the tapped button', async () => {
  const { phone, screen, createMask } = await open()
  const tapped: number[] = []
  const show = (buttons: string[]) =>
    createMask('介绍', '<p>服务<img src="x" onerror="steal()"></p>', buttons, (index) => tapped.push(index))
  show(['确定', '取消'])
  expect(show(['确定'])).toBe(false)
  await phone.pass()
  // The tags stay, but the picture has lost both its attributes, the handler included.
  expect(screen.element.querySelector('[role=dialog] p')?.outerHTML).toBe('<p>服务<img></p>')
  await screen.tap('取消')
  show(['确定'])
  expect(screen.buttons).toEqual(['确定'])
  await screen.tap('确定')
  expect([tapped, screen.text]).toEqual([[1, 0], ''])
})
