/*
 * Drives the exam papers and the practice page on a simulated phone with prepared replies, and
 * checks what is sent, what the member reads and which pages stay open. The tests of papers start
 * with `open`, which puts a blank entrance below the paper. Loading the questions is the first
 * request, so a submission is found at `requests[1]`. Time moves by `phone.pass`, which is how the
 * delays of the pages are measured.
 */
import { expect, test } from 'vitest'
import { type Replies, testPhone } from '../../testing'

const exams = 'html/common/examination/'
const idOf = (name: string) => `html-common-examination-${name}`
/**
 * The ids start at 11, so that an id sent in place of a position, or the reverse, shows: three
 * questions have the ids 11, 12 and 13.
 */
const paper = (count = 3, type?: number) => ({
  type,
  data: {
    res: Array.from({ length: count }, (_, n) => ({ title: `第${n + 1}问`, answer: ['A、对', 'B、错'] })),
    answer_id: Array.from({ length: count }, (_, n) => 11 + n),
  },
})

/** Opens a paper from the page that leads to it. */
async function open(name: 'exam_mock' | 'exam_formal', track: number | string, replies: Replies) {
  // The test's own replies are spread last and so replace the default paper of three questions.
  const phone = testPhone({ replies: { getTestQuestion: paper(), ...replies } })
  await phone.blankPage('entrance')
  // The entrance must be the opener, because after a scored exam the paper closes its opener as
  // well as itself.
  const page = await phone.visit(exams + name, { _id: 5, type: track }, { opener: 'entrance' })
  return { phone, page }
}

// Tracks come as text and as numbers, since both must lead to the same address. The mock exam
// joins its answers whatever the paper says. The formal one joins them only for planners with type
// 1: track 4 with type 1 still sends lists, and track 1 with type 0 goes to the older address.
test.each([
  ['exam_mock', '1', 1, 'sappUrl3/tavoapp/NewTrain/result_handle', 'joined'],
  ['exam_mock', 2, undefined, 'sappUrl/tavoapp/Train/resultHandle', 'joined'],
  ['exam_formal', '1', 1, 'sappUrl3/tavoapp/NewTrain/result_handle', 'joined'],
  ['exam_formal', 1, 0, 'sappUrl/mczjapp/Train/resultHandle', 'lists'],
  ['exam_formal', 3, undefined, 'sappUrl/tavoapp/Train/resultHandle', 'lists'],
  ['exam_formal', '4', 1, 'sappUrl/mczjapp/LectorTrain/resultHandle', 'lists'],
] as const)('%s of track %j, whose paper says %s, is sent to %s, %s', async (name, track, type, address, form) => {
  // A refusal ends the submission at this request, so neither scores nor an allocation follow. It
  // is given under both names because the address differs by row.
  const refusal = { err_code: 1, msg: '稍后再试' }
  const { phone, page } = await open(name, track, {
    getTestQuestion: paper(3, type),
    result_handle: refusal,
    resultHandle: refusal,
  })
  // The first question gets A, the second is passed over and the third gets B, which leaves the
  // one open question that the dialog counts.
  await page.tap('A、对')
  await page.tap('下一题')
  await page.tap('下一题')
  await page.tap('B、错')
  expect(phone.requests).toHaveLength(1) // no question waits for the network
  await page.tap('提交')
  expect(phone.dialogs.text).toContain('剩余1道题未选择，是否现在就提交答案？')
  await phone.dialogs.tap('确定')

  const { base, fields, to } = phone.requests[1]
  expect(`${base}/${to}`).toBe(address)
  // These two fields are set apart so that the rest can be compared exactly with what the paper
  // itself sends.
  const { public_tk, uuid, ...sent } = fields
  const about = { type_id: '5', score_type: name === 'exam_mock' ? '1' : '2' }
  // The skipped question keeps an empty place, as `A,,B` or as an empty `answer[1]`, so that
  // answers and ids still match by position.
  expect(sent).toEqual(
    form === 'joined'
      ? { ...about, subject_id: '11,12,13', answer: 'A,,B' }
      : {
          ...about,
          'subject_id[0]': '11',
          'subject_id[1]': '12',
          'subject_id[2]': '13',
          'answer[0]': 'A',
          'answer[1]': '',
          'answer[2]': 'B',
        },
  )
})

const [, two, three] = paper().data.res
// The first question goes in three ways: as null within the list, as an absent key of an object
// while three ids remain, and together with its id. The ids 12 and 13 must be left each time.
test.each<[string, object]>([
  ['is null', { res: [null, two, three] }],
  ['was taken out', { res: { 1: two, 2: three } }],
  ['was taken out, as was its number,', { res: { 1: two, 2: three }, answer_id: [12, 13] }],
])('a question that %s takes its number along', async (_, rest) => {
  const { phone, page } = await open('exam_mock', 1, {
    getTestQuestion: { data: { ...paper().data, ...rest } },
    result_handle: { err_code: 1, msg: '稍后再试' },
  })
  await page.tap('B、错')
  await page.tap('提交')
  await phone.dialogs.tap('确定')
  // The first question on show is now the second of the paper, so B belongs to id 12 and the empty
  // place after the comma to id 13.
  expect(phone.requests[1].fields).toMatchObject({ subject_id: '12,13', answer: 'B,' })
})

test('answers survive whatever becomes of a submission, and go out again as they were', async () => {
  // Each submission takes the next outcome: a lost reply, a refusal, then success. A fourth
  // request would find none left.
  const outcomes = ['lost', { err_code: 1, msg: '系统繁忙' }, { err_code: 0, msg: '您的成绩为90分' }]
  const { phone, page } = await open('exam_mock', 1, { result_handle: () => outcomes.shift() as object })
  for (const option of ['A、对', 'B、错', 'A、对']) {
    await page.tap(option)
    await page.tap('下一题')
  }
  for (let sent = 0; sent < 3; sent++) {
    expect(page.target('A、对').getAttribute('aria-checked')).toBe('true')
    // The round after the lost reply goes through `phone.insist`. The other rounds tap twice at
    // once, and as three requests are expected in all, a double tap may send just one.
    await (sent === 1 ? phone.insist(page, '提交') : Promise.all([page.tap('提交'), page.tap('提交')]))
    await phone.pass(4000)
  }
  const answers = phone.requests.slice(1).map(({ fields }) => fields.answer)
  expect([answers, page.isOpen]).toEqual([['A,B,A', 'A,B,A', 'A,B,A'], false])
})

test('the back key asks before it drops answers, and not once the server has them', async () => {
  // Track 3 is used because credit managers are not taken to their scores: the paper is still open
  // after the submission, and the back key has something to close.
  const { phone, page } = await open('exam_formal', 3, { resultHandle: { msg: '恭喜', is_past: 1 } })
  const back = async () => {
    phone.phone.back()
    await phone.pass()
    return phone.dialogs.text
  }
  await page.tap('A、对')
  expect(await back()).toContain('答案不会保留')
  await phone.dialogs.tap('继续答题')
  expect(page.target('A、对').getAttribute('aria-checked')).toBe('true')
  await page.tap('提交')
  await phone.dialogs.tap('确定')
  // No dialog is answered here, so the page closes only if the back key no longer asks.
  await back()
  expect(page.isOpen).toBe(false)
})

test('after a lost answer to the formal exam nobody knows the result', async () => {
  const { phone, page } = await open('exam_formal', 1, { result_handle: 'lost' })
  await page.tap('提交')
  await phone.dialogs.tap('确定')
  expect(phone.dialogs.text).toContain('结果未知')
  await phone.dialogs.tap('知道了')
  // Having read the notice doesn't settle the matter: the back key still asks, now in words about
  // the unknown result instead of the lost answers.
  phone.phone.back()
  await phone.pass()
  expect(phone.dialogs.text).toContain('提交结果未知，退出后')
})

test('an exam whose fee is unpaid gives way to the order list, however long the order takes', async () => {
  // Code 2 in the reply to the questions means an unpaid fee. The notice needs 1000 ms and the
  // order 3000 ms, and the exam closes when both are over: it is still open at 2000 ms and gone at
  // 3000 ms.
  const { phone, page } = await open('exam_formal', 2, {
    getTestQuestion: { err_code: 2, msg: '未缴费' },
    'TrainWxPayJson/createOrder': () => new Promise((done) => setTimeout(() => done({}), 3000)),
    order_list: { data: [] },
  })
  expect(phone.toasts).toEqual(['您还未缴费，请先缴费'])
  await phone.pass(2000)
  expect(page.isOpen).toBe(true)
  await phone.pass(1000)
  expect(phone.open).toEqual(['entrance', idOf('pay-order_list')])
  // The track travels on under the name `platform`, which is what the order list reads.
  expect(phone.phone.pages.find(idOf('pay-order_list'))?.extras).toEqual({ platform: 2 })
})

test.each([
  ['no questions', paper(0), '暂无该项考试试题'],
  ['a refusal', { err_code: 1, msg: '考试尚未开放' }, '考试尚未开放'],
])('a paper with %s closes after the member has read why', async (_what, getTestQuestion, words) => {
  // The page closes 1500 ms after the words appear, so it is checked at 1400 ms and again 100 ms
  // later.
  const { phone, page } = await open('exam_formal', 1, { getTestQuestion })
  await phone.pass(1400)
  expect([phone.toasts, page.isOpen]).toEqual([[words], true])
  await phone.pass(100)
  expect(page.isOpen).toBe(false)
})

/**
 * Even as a refusal the reply carries words for the broker, and they are shown before the scores
 * open.
 */
const allotted = { err_code: 1, msg: '平台将为您分配企业' }
// An empty fourth column means that no dialog is expected. As any text contains the empty string,
// the check of the dialog proves something for the two rows of brokers alone.
test.each([
  ['brokers read who they will serve, then see their scores', 2, allotted, '平台将为您分配企业', true],
  ['brokers see their scores also when nobody knows whom they will serve', 2, 'lost', '结果未知', true],
  ['credit managers stay where they are', 3, allotted, '', false],
  ['lecturers see their scores at once', 4, allotted, '', true],
])('after a pass %s', async (_who, track, allocation, told, showsScores) => {
  const { phone, page } = await open('exam_formal', track, {
    getTestQuestion: paper(1),
    resultHandle: { msg: '恭喜', is_past: 1 },
    'AgentInfo/allocation': allocation,
    examScore: { data: [] },
  })
  await page.tap('A、对')
  await page.tap('提交')
  expect(phone.dialogs.text).toContain(told)
  if (told) await phone.dialogs.tap('知道了')
  // Exam and entrance close 500 ms after the scores open, which leaves the scores alone. For
  // credit managers both pages stay.
  await phone.pass(500)
  expect(phone.open).toEqual(showsScores ? [idOf('see_certificate')] : ['entrance', idOf('exam_formal')])
  if (showsScores) {
    const { extras } = phone.phone.pages.find(idOf('see_certificate')) ?? {}
    expect(extras).toEqual({ type: track, _id: 5, is_pass: 1 })
  }
})

// Practice first gets the ids of its questions and then each text by its id. The explanation names
// the id, so `因为7` proves that it belongs to question 7.
test('practice tells the answer at the first tap, and hides it with the next question', async () => {
  const phone = testPhone({
    replies: {
      getQuestionId: { data: [7, 8] },
      examQuestionText: ({ id }) => ({
        data: { title: `问${id}`, content: ['A、是'], answer: 'A', analyze: `因为${id}` },
      }),
    },
  })
  const page = await phone.visit(`${exams}exam`, { _id: 1, type: 1 })
  expect(page.text).toContain('单选题(2题)1、问7')
  await page.tap('A、是')
  expect(page.text).toContain('正确答案：A答案解析：因为7')
  await page.tap('下一题')
  // The second question has the same answer A, so its absence shows that the explanation was
  // hidden and not merely exchanged.
  expect([page.has('2、问8'), page.text.includes('正确答案')]).toEqual([true, false])
})
