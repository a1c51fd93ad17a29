/*
 * Tests the form for suggestions, its loading of kinds, and the list with its detail page on a
 * simulated phone. Replies that change during a test are functions or are replaced between two
 * steps, so a later request gets a different answer from the same call.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const FOLDER = 'html/vbqw/legalPerson/suggest'
const start = (replies: object) => testPhone({ store: { vbqw_tk: 'T1' }, replies: { ...replies } })

test('a suggestion is sent whole; its pictures stay for the next one', async () => {
  let reply = { err_code: 1, msg: '您没有该权限' }
  const phone = start({ 'SuggestionType/index': { data: [{ id: 3, title: '高管履职' }] }, create: () => reply })
  const page = await phone.visit(`${FOLDER}/add`)
  await page.tap('提交')
  await phone.pass(1) // within the moment of its drawing a field takes no click
  page.field('建议类型').click()
  await phone.pass()
  await phone.dialogs.tap('高管履职')
  // Spaces around a lone 0 don't make a title: the form reports it as not filled in.
  await page.type('请输入建议标题', ' 0 ')
  await phone.pass(3500)
  await page.tap('提交')
  expect(phone.toasts).toEqual(['建议类型没有选择或填写', '建议标题没有选择或填写'])

  await page.type('请输入建议标题', '归档')
  await page.type('请输入建议内容', '统一编号')
  phone.device.pictures = [new Blob(['1'], { type: 'image/png' })]
  await page.tap('添加图片')
  await phone.dialogs.tap('从手机相册选择')
  await page.tap('提交')
  await phone.dialogs.tap('知道了')
  reply = { err_code: 0, msg: '建议已提交' }
  page.target('提交').click()
  await page.tap('提交')
  const sent = phone.requests.filter(({ to }) => to.endsWith('create')).map(({ fields }) => fields)
  const known = { suggestion_type: '3', title: '归档', content: '统一编号', tk: 'T1' }
  // Two calls are expected, the refused one and the accepted one; the double tap adds none. Both
  // carry the same texts and picture, so a refusal loses nothing.
  expect(sent).toEqual([known, known].map((fields) => ({ ...fields, 1: expect.anything() })))
  expect(['请输入建议标题', '请输入建议内容'].map((name) => page.field(name).value)).toEqual(['', ''])
  expect(page.has('查看图片1')).toBe(true)
})

test.each([
  [`${FOLDER}/add`, '建议类型'],
  ['html/vbqw/legalPerson/approval/add', '审批类型'],
])('%s asks again for the kinds that did not come', async (path, label) => {
  // The key is only the end of the call's name, which lets one reply serve both pages.
  const phone = start({ 'Type/index': 'lost' })
  const page = await phone.visit(path, { type_id: '2' })
  await phone.pass(1)
  phone.replies['Type/index'] = { data: [{ id: 3, title: '高管履职' }] }
  page.field(label).click()
  await phone.pass()
  expect(phone.dialogs.text).toContain('高管履职')
})

test('the unread ones have one number for the list and a letter for the page', async () => {
  const it = { id: 7, title: '归档', content: '统一编号', suggestion_img: ['a.png'] }
  let unread = [it]
  const phone = start({
    'SupervisorSuggestion/index': ({ read_type }: { read_type: string }) =>
      read_type === '1' ? { data: unread } : { err_code: 1, msg: '暂无' },
    'SupervisorSuggestion/show': () => {
      unread = []
      return { data: [it] }
    },
  })
  const list = await phone.visit(`${FOLDER}/list`, { extras: { type_id: '2' } })
  // The first tap opens the choice under its present text, the second picks the state. Two taps
  // thus make one request.
  await list.tap('未读')
  await list.tap('已读')
  expect([list.has('归档'), phone.toasts]).toEqual([false, ['暂无']])
  await list.tap('已读')
  await list.tap('未读')
  await list.tap('归档')
  expect([phone.screen('detail.html').has('统一编号'), list.has('归档')]).toEqual([true, false])
  // The fourth request opens the suggestion with 'n'. The fifth is the list asking again, and by
  // then the entry is no longer unread.
  expect(phone.requests.map(({ fields }) => [fields.read_type, fields.type ?? fields.id])).toEqual([
    ['1', '2'],
    ['2', '2'],
    ['1', '2'],
    ['n', '7'],
    ['1', '2'],
  ])
})
