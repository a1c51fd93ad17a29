/*
 * Walks one member through a paid exam by handing requests straight to answer with the merged
 * handlers of three modules. The steps share the orders, exam results and cash account they
 * change, so each builds on the ones before: the application gives the member a broker's place,
 * payment opens the paper, and the result settles who keeps the fee.
 */
import { expect, test } from 'vitest'
import { answer } from '../server/answer'
import { startSession } from '../server/sessions'
import { accountOf } from '../world/cash'
import { li } from '../world/members'
import { holderOf, nodeOf, superiorOf } from '../world/tree'
import { calls as applications } from './applications'
import { calls as exams } from './exams'
import { calls as fees, routes } from './fees'
import { questionBy } from './questions'

const calls = { ...applications, ...exams, ...fees }
/**
 * BROKERS is the track that order_list filters by, SENIORS the single exam type that is ordered
 * and taken.
 */
const [BROKERS, SENIORS] = [2, 7]

test('a broker applies, pays part by part, gets money back until the exam, passes it and rises', async () => {
  const public_tk = startSession(li)
  // biome-ignore lint/suspicious/noExplicitAny: every call answers in its own way
  const call = async (name: string, fields: object): Promise<any> =>
    answer(calls, name, { fields: { public_tk, ...fields }, files: [], phone: 'test', origin: 'http://a' })
  const ask = (action: string, fields = {}) => call(`sappUrl3/${action}`, fields)
  const train = (action: string, fields = {}) =>
    call(`sappUrl/tavoapp/Train/${action}`, { type_id: SENIORS, score_type: 2, ...fields })
  const orders = async (status: number) =>
    (await ask('tavoapp/ExamADAPay/order_list', { status, type_id: BROKERS })).data
  const pay = async (count: number) => {
    const [{ id }] = await orders(0)
    const { data } = await ask('tavoapp/ExamADAPay/get_order', { id, status: BROKERS })
    for (const part of data.slice(0, count)) {
      const { qrcode_url } = await ask('tavoapp/ExamADAPay/ada_apy', { id: part.id, type_id: SENIORS })
      const page = { setHeader: () => page, end: () => page }
      routes['services/exam_fee/']({} as never, page as never, qrcode_url.split('/').at(-1))
    }
    return id
  }

  const [contact] = (await ask('vbhyapp/AgentInfo/apply_agent_in')).data
  expect(await ask('vbhyapp/AgentInfo/apply_agent_end', contact)).toMatchObject({ err_code: 0 })
  const broker = nodeOf(li, 'broker')!
  // The account object is kept and read again later, while had holds the plain number from before
  // any payment.
  const earned = accountOf(holderOf(superiorOf(broker)!), 'service')
  const had = earned.usable

  expect(await train('getTestQuestion')).toMatchObject({ err_code: 2 })
  await ask('tavoapp/ExamADAPay/create_order', { type_id: SENIORS })
  const refunded = await pay(1)
  expect(await orders(0)).toMatchObject([{ is_refund: 1 }])
  // One part of 1,000,000 cents was paid; less 5% that leaves 950,000 cents, or 9500.00.
  expect((await ask('tavoapp/ExamADAPay/refund_deal', { id: refunded })).msg).toContain('9500.00元')

  await ask('tavoapp/ExamADAPay/create_order', { type_id: SENIORS })
  await pay(2)
  expect([await orders(0), (await orders(1)).length, (await orders(2)).length]).toEqual([[], 1, 1])
  expect(earned.usable).toBe(had)

  const { answer_id } = (await train('getTestQuestion')).data
  const right = answer_id.map((id: number) => questionBy(id)?.answer)
  const outcome = await train('resultHandle', { subject_id: answer_id, answer: right })
  expect(outcome).toMatchObject({ is_past: 1, msg: expect.stringContaining('100分') })
  // The commission is a fifth of the whole fee: 1,280,000 / 5 = 256,000 cents. With a score on
  // record the order can no longer be refunded.
  expect([broker.level, earned.usable - had, (await orders(1))[0].is_refund]).toEqual(['senior', 256_000, 0])
})
