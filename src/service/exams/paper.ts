/** The two papers that are scored: the mock exam, and the formal one, which counts. */
import { ifLost, nowhere, silent } from '../../common/change'
import type { Page } from '../../common/page'
import { hasCode, type Reply } from '../../common/server/reply'
import { settings } from '../../common/shared/settings'
import { family } from '../../ui/family'
import ExamPaper from './ExamPaper.vue'
import { BROKERS, CREDIT_MANAGERS, type Exam, LECTURERS, openExams, PLANNERS, type Track } from './tracks'

export interface Paper {
  questions: { title: string; answer: string[] }[]
  /** Of the questions, in the same order. */
  ids: (number | string | null)[]
  /** How planners' answers to the formal exam are sent: 1 joined, 0 as lists to an address of its own. */
  type?: number | string
}

/** Where the questions of each track come from, and where the answers go. */
function addressesOf(track: Track): { questions: string; answers: string } {
  const { sappUrl, sappUrl3 } = settings
  const of = (module: string) => ({
    questions: `${sappUrl}/${module}/getTestQuestion`,
    answers: `${sappUrl}/${module}/resultHandle`,
  })
  if (+track === PLANNERS) return { ...of('mczjapp/Train'), answers: `${sappUrl3}/tavoapp/NewTrain/result_handle` }
  return of(+track <= CREDIT_MANAGERS ? 'tavoapp/Train' : 'mczjapp/LectorTrain')
}

/** What leads to the scores of each track. */
const SCORES: Record<number, string> = { [PLANNERS]: '成绩及证书查看', [LECTURERS]: '成绩查看' }

const MOCK = 1
const FORMAL = 2

const paper = family(ExamPaper)

/** What both papers share. */
const paperOf = (page: Page, score_type: number) => {
  const { ask, change, closePage, extras, toast } = page
  const { _id: type_id, type: track } = extras<Exam>()
  return {
    track,
    load: () => ask(addressesOf(track).questions, { type_id, score_type }),
    refused({ msg }: Reply) {
      toast(msg)
      closePage({ after: 1500 })
    },
    send: (url: string, subject_id: unknown, answer: unknown, lost: () => void) =>
      change(
        url,
        { type_id, score_type, subject_id, answer },
        {
          changed: ifLost(lost),
          seenIn: SCORES[+track] ?? '成绩证书查看',
          look: () => openExams(page, 'see_certificate', { type: track, is_pass: 0, _id: 0 }),
        },
      ),
  }
}

export const mockExam = paper((page) => {
  const { send, ...shared } = paperOf(page, MOCK)
  return {
    title: '模拟考试',
    ...shared,
    async submit({ ids }, answers, lost) {
      const reply = await send(addressesOf(shared.track).answers, ids.join(), answers.join(), lost)
      if (reply) page.closePage()
      return !!reply
    },
  }
})

export const formalExam = paper((page) => {
  const { send, ...shared } = paperOf(page, FORMAL)
  const { track, refused } = shared
  return {
    title: '正式考试',
    ...shared,
    refused: (reply) => (hasCode(reply, 2) ? orderFee(page) : refused(reply)),
    async submit({ ids, type }, answers, lost) {
      const isJoined = +track === PLANNERS && Number(type) === 1
      const isOlder = +track === PLANNERS && `${type}` === '0'
      const url = isOlder ? `${settings.sappUrl}/mczjapp/Train/resultHandle` : addressesOf(track).answers
      const reply = await send(url, isJoined ? ids.join() : ids, isJoined ? answers.join() : answers, lost)
      if (reply) await showResult(page, reply.is_past)
      return !!reply
    },
  }
})

/** The fee isn't paid yet: its order is made, and the list of orders takes the place of the exam. */
async function orderFee(page: Page) {
  const { after, change, closePage, extras, toast } = page
  const { _id: type_id, type: platform } = extras<Exam>()
  toast('您还未缴费，请先缴费')
  const noticed = new Promise<void>((done) => after(1000, done))
  const showOrders = () => openExams(page, 'pay/order_list', { platform })
  const reply = await change(
    `${settings.sappUrl}/tavoapp/TrainWxPayJson/createOrder`,
    { type_id },
    { changed: ifLost(showOrders), done: silent, seenIn: '订单列表' },
  )
  if (reply) showOrders()
  await noticed
  closePage({ still: true })
}

/** The scores take the place of the exam and of the page that led to it. Credit managers stay where they are. */
async function showResult(page: Page, is_pass: unknown) {
  const { change, closePage, extras, showAlert } = page
  const { _id, type } = extras<Exam>()
  if (+type === CREDIT_MANAGERS) return
  if (+type === BROKERS && Number(is_pass) === 1) {
    // Whatever comes of it: the exam is passed, and its answers can't be sent twice.
    await change(
      `${settings.sappUrl3}/vbhyapp/AgentInfo/allocation`,
      { type_id: _id },
      { changed: nowhere, tell: showAlert, insists: true, seenIn: '企业客户' },
    )
  }
  openExams(page, 'see_certificate', { type, _id, is_pass })
  closePage({ page: 'opener', after: 500 })
  closePage({ after: 500 })
}
