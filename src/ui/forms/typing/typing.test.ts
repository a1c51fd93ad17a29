import { expect, test, vi } from 'vitest'
import { pages } from '../../../pages'
import { testPhone } from '../../../testing'
import { area, form, input } from '../form'

test('Enter leads from field to field and then sends; a refusal leads back to the field that it names', async () => {
  const send = vi.fn()
  const fields = {
    name: input('姓名', '请输入姓名'),
    company: area('企业', '请输入企业名称', { rows: 1 }),
    mobile: input('手机号', '请输入手机号'),
  }
  pages['test/form'] = () =>
    form(fields, ({ toast }) => ({
      title: '申请',
      submit: ({ name, mobile }) => (mobile ? send(name, mobile) : toast('请输入手机号')),
    }))
  const phone = testPhone()
  const page = await phone.visit('test/form')
  const enter = async () => {
    document.activeElement?.dispatchEvent(
      new KeyboardEvent('keydown', { key: 'Enter', bubbles: true, cancelable: true }),
    )
    await phone.pass()
  }
  const [name, mobile] = [page.field('请输入姓名'), page.field('请输入手机号')]

  name.focus()
  await page.type('请输入姓名', '程以宁')
  await enter()
  expect(document.activeElement).toBe(page.field('请输入企业名称'))
  await enter()
  expect(document.activeElement).toBe(mobile)
  await enter()
  expect(phone.toasts).toEqual(['请输入手机号'])
  expect(document.activeElement).toBe(mobile)
  await page.type('请输入手机号', '13800000001')
  await enter()
  expect(send).toHaveBeenCalledWith('程以宁', '13800000001')
})

test('blanks alone are no text; a password keeps its own', async () => {
  const send = vi.fn()
  const fields = {
    title: input('', '标题'),
    content: area('', '内容'),
    remark: input('', '备注'),
    password: input('', '密码', { type: 'password' }),
  }
  pages['test/form'] = () => form(fields, () => ({ title: '投诉', submit: (typed) => send({ ...typed }) }))
  const page = await testPhone().visit('test/form')
  for (const [name, text] of Object.entries({ 标题: '  ', 内容: ' \n', 备注: ' 急 ', 密码: ' ' }))
    await page.type(name, text)
  await page.tap('提交')
  expect(send).toHaveBeenCalledWith({ title: '', content: '', remark: ' 急 ', password: ' ' })
})
