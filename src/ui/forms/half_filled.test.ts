import { expect, test } from 'vitest'
import { pages } from '../../pages'
import { testPhone } from '../../testing'
import { area, form } from './form'

/** The page fills it in itself. */
const FORMER = '旧'.repeat(60)

test('the back key asks before it drops a long text, unless that has just been sent', async () => {
  pages['test/letter'] = async () =>
    form({ text: area('信', '写点什么', { start: FORMER }) }, ({ toast }) => ({
      title: '写信',
      submit: () => toast('收到'),
    }))
  const phone = testPhone()
  const back = async () => {
    phone.phone.back()
    await phone.pass()
    return phone.dialogs.text
  }
  const visit = async () => {
    const page = await phone.visit('test/letter')
    await phone.pass(10) // no event counts in the moment in which its listener came
    return page
  }
  const page = await visit()
  await page.type('写点什么', '长'.repeat(50))
  expect(await back()).toContain('退出后不会保留')
  await phone.dialogs.tap('继续填写')
  expect(page.field('写点什么').value).toHaveLength(50)
  await back()
  await phone.dialogs.tap('退出')
  expect(page.isOpen).toBe(false)

  for (const [text, isSent] of [
    ['短信', false],
    [`${FORMER.slice(1)}，改了几个字`, false],
    ['长'.repeat(50), true],
  ] as const) {
    const next = await visit()
    await next.type('写点什么', text)
    if (isSent) await next.tap('提交')
    await back()
    expect(next.isOpen).toBe(false)
  }
})
