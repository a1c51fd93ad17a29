import { expect, test } from 'vitest'
import { nowhere } from '../../../common/change'
import { pages } from '../../../pages'
import { testPhone } from '../../../testing'
import { area, form, input } from '../form'

const url = 'http://sappurl.test/any/Letter'
/** The page fills it in itself. */
const FORMER = '旧'.repeat(60)
const LONG = '长'.repeat(50)

async function letter() {
  pages['test/letter'] = async () =>
    form(
      { text: area('信', '写点什么', { start: FORMER }), to: input('收信人', '写给谁') },
      ({ ask, change, showConfirm, toast }) => ({
        title: '写信',
        async submit({ to }) {
          if (!to) return toast('还不知道写给谁')
          if (to === '周宁' && !(await showConfirm('确定写给周宁吗？'))) return
          if (to === '赵敏' && !(await ask(`${url}/find`))?.ok) return toast('没有这个人')
          await change(`${url}/send`, { to }, { changed: nowhere })
        },
      }),
    )
  const phone = testPhone({
    replies: { 'Letter/find': { err_code: 1 }, 'Letter/send': ({ to }) => (to === '李强' ? {} : { err_code: 1 }) },
  })
  const page = await phone.visit('test/letter')
  await phone.pass(10) // no event counts in the moment in which its listener came
  const back = async () => {
    phone.phone.back()
    await phone.pass()
    return phone.dialogs.text
  }
  return { phone, page, back }
}

test('the back key asks before it drops a long text', async () => {
  const { phone, page, back } = await letter()
  await page.type('写点什么', LONG)
  expect(await back()).toContain('退出后不会保留')
  await phone.dialogs.tap('继续填写')
  expect(page.field('写点什么').value).toBe(LONG)
  await back()
  await phone.dialogs.tap('退出')
  expect(page.isOpen).toBe(false)
})

test.each([
  ['a short text', '短信', '', false, false],
  ['a few words in what the page had filled in', `${FORMER.slice(1)}，改了几个字`, '', false, false],
  ['what has been sent', LONG, '李强', true, false],
  ['what was refused before it went out', LONG, '', true, true],
  ['what the server has refused', LONG, '王芳', true, true],
  ['what was refused by a call before it', LONG, '赵敏', true, true],
  ['what the member has not confirmed', LONG, '周宁', true, true],
])('the back key and %s', async (_what, text, to, sends, asks) => {
  const { phone, page, back } = await letter()
  await page.type('写点什么', text)
  await page.type('写给谁', to)
  if (sends) await page.tap('提交')
  if (to === '周宁') await phone.dialogs.tap('取消')
  await back()
  expect(page.isOpen).toBe(asks)
})
