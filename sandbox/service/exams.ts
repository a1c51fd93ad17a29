/** Papers, their scores and what they bring. */
import { type Call, type Calls, type Changes, refuse } from '../server/calls'
import { pdf } from '../server/pdf'
import { send } from '../server/sending'
import type { Subsystem } from '../server/subsystem'
import { examTypeBy, examTypes, hasPassed, PASS, resultOf, takeExam, triesOf } from '../world/exams'
import { members } from '../world/members'
import { keepFee } from './fees'
import { questionBy, questionsOf } from './questions'

/**
 * The error code that tells an unpaid exam from other refusals.
 */
const UNPAID = 2

/** The formal exam wants its fee first; lecturers are examined for nothing, and pay for their training later. */
function examOf({ fields, member }: Call) {
  const type = examTypeBy(fields.type_id)
  // Only a score_type of 2 is formal. Any other value, or none, means a mock exam, which needs no
  // fee and brings keepFee no work.
  const isFormal = Number(fields.score_type) === 2
  if (isFormal && type.track !== 4 && !resultOf(member, type.id)?.isPaid) refuse('您还未缴费', UNPAID)
  return { type, isFormal }
}

/**
 * Sends titles and options but not the right answers; the field called answer holds the options.
 * answer_id runs parallel to res, and the ids come back as subject_id when the paper is handed in.
 */
function paper(call: Call) {
  const { type } = examOf(call)
  const questions = questionsOf(type)
  return {
    type: 1,
    data: {
      res: questions.map(({ title, options }) => ({ title, answer: options })),
      answer_id: questions.map(({ id }) => id),
    },
  }
}

/** Ids and answers come as lists, or joined by commas. */
const entries = (sent: unknown): string[] => (typeof sent === 'string' ? sent.split(',') : Object.values(sent ?? {}))

function score(call: Call) {
  const { fields, member } = call
  // Runs the same fee check as handing out the paper, so a formal result can't be handed in unpaid
  // either.
  const { type, isFormal } = examOf(call)
  const answers = entries(fields.answer)
  const ids = entries(fields.subject_id)
  // Ids and answers are matched by place, so lists of different length can't be scored, and
  // neither can an empty paper.
  if (ids.length !== answers.length || !ids.length) refuse('答卷不完整，请重新提交')
  const right = ids.filter((id, place) => questionBy(id)?.answer === answers[place]).length
  // Divides by the length of the full paper, not by the number of answers sent, so a question left
  // out counts as wrong: 9 right out of 20 give 45 points.
  const points = Math.round((100 * right) / questionsOf(type).length)
  // Has to come before takeExam. keepFee books the commission only while the exam has no score
  // yet; once the result is stored it would return without booking. The same check keeps a second
  // attempt from paying the commission again.
  if (isFormal) keepFee(member, type)
  const isPassed = takeExam(member, type, isFormal ? 'formal' : 'mock', points)
  // A mock exam is told its points only; the words on passing or failing belong to the formal one.
  const words = !isFormal ? '' : isPassed ? '，恭喜您通过考试！' : `，未达到${PASS}分，请继续努力`
  return { msg: `您的成绩为${points}分${words}`, is_past: Number(isPassed) }
}

/**
 * In these requests type is a track, which groups several exams, unlike type_id, which names one
 * exam.
 */
const inTrack = ({ type }: Call['fields']) => examTypes.filter(({ track }) => track === Number(type))

export const calls: Calls = {
  'sappUrl/tavoapp/Train/index': ({ fields }) => ({
    data: inTrack(fields).map(({ id, type_name }) => ({ id, type_name })),
  }),
  'sappUrl/tavoapp/Train/getQuestionId': ({ fields }) => ({
    data: questionsOf(examTypeBy(fields.type_id)).map(({ id }) => id),
  }),
  'sappUrl/tavoapp/Train/examQuestionText': ({ fields }) => {
    const { title, options, answer, analyze } = questionBy(fields.id) ?? refuse('试题不存在')
    return { data: { title, content: options, answer, analyze } }
  },

  'sappUrl/mczjapp/Train/getTestQuestion': paper,
  'sappUrl/tavoapp/Train/getTestQuestion': paper,
  'sappUrl/mczjapp/LectorTrain/getTestQuestion': paper,
  'sappUrl3/tavoapp/NewTrain/result_handle': score,
  'sappUrl/mczjapp/Train/resultHandle': score,
  'sappUrl/tavoapp/Train/resultHandle': score,
  'sappUrl/mczjapp/LectorTrain/resultHandle': score,
  'sappUrl3/vbhyapp/AgentInfo/allocation': ({ fields }) => ({
    msg: `您已通过${examTypeBy(fields.type_id).type_name}，平台将为您分配企业客户`,
  }),

  'sappUrl/tavoapp/Train/examScore': ({ fields, member }) => ({
    true_name: member.true_name,
    data: triesOf(member)
      .map(({ type_id, kind, ...rest }) => ({ ...rest, kind, type: examTypeBy(type_id) }))
      .filter(({ type }) => type.track === Number(fields.type))
      .map(({ type, kind, score, create_time }) => ({
        score,
        type_name: type.type_name,
        score_type: kind === 'mock' ? 1 : 2,
        create_time,
      })),
  }),
  'sappUrl/tavoapp/Train/getExamCertificate': ({ fields, member }) => {
    // The link made from each passed exam has to keep the form that certificate takes apart:
    // member id, slash, exam name, then the fixed ending.
    const passed = inTrack(fields).filter(({ id }) => hasPassed(member, id))
    if (!passed.length) refuse('您还没有获得证书')
    return {
      data: passed.map(({ type_name }) => ({ type_name, url: `certificates/${member.id}/${type_name}证书.pdf` })),
    }
  },
}

const answers = 'type_id score_type subject_id answer'

export const changes: Changes = {
  'sappUrl3/tavoapp/NewTrain/result_handle': answers,
  'sappUrl/mczjapp/Train/resultHandle': answers,
  'sappUrl/tavoapp/Train/resultHandle': answers,
  'sappUrl/mczjapp/LectorTrain/resultHandle': answers,
  'sappUrl3/vbhyapp/AgentInfo/allocation': 'type_id',
}

/** One certificate: "1001/初级客服认证证书.pdf". Nothing when there is none. */
function certificate(path: string) {
  // The example gives id "1001" and name "初级客服认证". The name has to equal a type_name exactly, so
  // renaming an exam type breaks links handed out earlier.
  const [id, name] = path.replace(/证书\.pdf$/, '').split('/')
  const member = members.find((member) => member.id === Number(id))
  const type = examTypes.find(({ type_name }) => type_name === name)
  if (!member || !type || !hasPassed(member, type.id)) return
  // Can't be empty here, as hasPassed has just held for the same member and exam.
  const { score, create_time } = resultOf(member, type.id)!
  return pdf(
    '资格证书',
    `${member.true_name} 通过“${type.type_name}”考试，成绩 ${score} 分，特发此证。`,
    `证书编号：LQ${type.id}${member.id}`,
    `发证日期：${create_time.slice(0, 10)}`,
    '澜启服务中心',
  )
}

export const routes: Subsystem['routes'] = {
  'img_url/certificates/': (request, response, below) => send(request, response, below, certificate(below)),
}
