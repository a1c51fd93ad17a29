/*
 * Runs the assistant's tab on a simulated phone and checks what it sends, stores, shows and plays.
 * `open` visits the tab as member 1 with a canned answer and hands back `ask`, which types a
 * question, sends it and lets time pass until the answer is drawn. The tests vary the store and
 * the replies, then read the outcome from the page, the toasts, the dialogs, the recorded requests
 * and the stored conversation.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const TAB = 'html/common/lingguo'
const MP3 = btoa('sound')
const memberOf = (id: number) => ({
  is_login: '1',
  public_tk: 't-1',
  my_data: JSON.stringify({ id, nick_name: '芳芳' }),
})

/**
 * A test's `store` replaces that of member 1 as a whole, so `{}` means a guest. Its `replies` are
 * merged by name: `get_answer` stays unless the test names it, too.
 */
async function open(start: Parameters<typeof testPhone>[0] = {}) {
  const phone = testPhone({
    store: memberOf(1),
    ...start,
    replies: { get_answer: { msg: '<b>1 枚</b>', voice_data: MP3 }, ...start.replies },
  })
  const page = await phone.visit(TAB)
  const ask = async (question: string) => {
    await page.type('问题', question)
    await page.tap('发送')
    // The answer is formatted text: what draws it comes with the first one.
    for (const _ of '12') await phone.pass(50)
  }
  return { phone, page, ask }
}
const history = (phone: ReturnType<typeof testPhone>, id = 1) => JSON.parse(phone.stored(`lingguo_data_${id}`) ?? '[]')

test('question and answer are kept, the sound is not', async () => {
  const { phone, page, ask } = await open()
  await ask('沐辰币<br/><i>?</i>')
  expect(phone.requests[0].fields).toMatchObject({ question: '沐辰币<br/><i>?</i>', type: '0' })
  // The line break is drawn as one, but the other tags of a question stay readable as typed.
  expect(page.text).toContain('沐辰币 <i>?</i>')
  expect(page.text).toContain('1 枚')
  // `yy` is emptied before an answer is stored; a question never had one.
  expect(history(phone)).toEqual([
    { is_self: 1, content: '沐辰币<br/><i>?</i>', c_type: 1 },
    { is_self: 0, content: '<b>1 枚</b>', c_type: 1, yy: '' },
  ])
  // Drawn anew from the store, the answer has no sound left, so neither button may show.
  await page.fire('reload')
  expect([page.has('播放'), page.has('停止')]).toEqual([false, false])
})

test('a member sees nothing of another one', async () => {
  const lingguo_data_2 = JSON.stringify([{ is_self: 1, content: '别人的问题', c_type: 1 }])
  const { phone, page } = await open({ store: { ...memberOf(1), lingguo_data_2 } })
  expect(page.text).not.toContain('别人的问题')
  // The store must change before the event: a conversation settles whose it is once, when it is
  // set up.
  phone.phone.store.set('my_data', memberOf(2).my_data)
  await page.fire('loginSuccess')
  expect(page.text).toContain('别人的问题')
})

test('an answer plays at once, but never over another one, even one with the same sound', async () => {
  const { phone, page, ask } = await open()
  await ask('一')
  await ask('二')
  // Both answers carry the same `MP3`, so the page must tell them apart by entry: the first is
  // still playing while the second waits for a tap.
  expect(page.buttons.filter((name) => /播放|停止/.test(name))).toEqual(['停止', '播放'])
  await page.tap('播放')
  expect(page.has('停止')).toBe(true)
  await phone.pass(3000)
  expect(page.has('停止')).toBe(false)
})

test.each([
  ['a guest', {}, '你好', '尚未登录'],
  ['a member', memberOf(1), '', '请输入内容'],
])('%s who sends %j reads why not', async (_, store, question, words) => {
  const { phone, ask } = await open({ store })
  await ask(question)
  // One toast and no request: the question is turned down before anything is sent.
  expect([phone.toasts, phone.requests]).toEqual([[words], []])
})

test('a spoken question is recognised by the service that the server names', async () => {
  // One text for each recording, in order. The empty one stands for speech that wasn't understood.
  const heard = ['', '提现多久到账？', '怎么签到？']
  const { phone, page } = await open({
    replies: {
      // The same call serves two ends: type 1 asks which service recognises speech, any other type
      // asks for an answer.
      get_answer: ({ type }) => (type === '1' ? { url: 'http://speech.test/asr', header: 'key' } : { msg: '答' }),
      asr: () => ({ result: { text: heard.shift() } }),
    },
  })
  await page.tap('语音')
  const speak = async () => {
    await page.tap('按住说话')
    await phone.pass(1500)
    await page.tap('按住说话')
    for (const _ of '123') await phone.pass(50)
  }
  await speak()
  expect(phone.dialogs.text).toContain('请说出想要说的话')
  await phone.dialogs.tap('知道了')
  await speak()
  await speak()
  expect(history(phone).map(({ content }: { content: string }) => content)).toEqual([
    '提现多久到账？',
    '答',
    '怎么签到？',
    '答',
  ])
  // The last three letters of the address and the type, so `get_answer` with type 1 reads "wer1".
  // It comes once for three recordings, since the service is remembered, and the empty text is
  // followed by no "wer0".
  expect(phone.requests.map(({ to, fields }) => to.slice(-3) + (fields.type ?? ''))).toEqual([
    'wer1',
    'asr',
    'asr',
    'wer0',
    'asr',
    'wer0',
  ])
})
