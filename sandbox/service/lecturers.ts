/**
 * Members who want to teach: they apply, pass the exam, and take part in a training. How that went is decided by the
 * organisation.
 */
import { daysAgo } from '../basics/times'
import { type Calls, type Changes, each, refuse } from '../server/calls'
import { examTypes, hasPassed, resultOf } from '../world/exams'
import { type Member, wang } from '../world/members'
import { review } from '../world/reviews'

/**
 * Payment, passing and the exam's name in the refusal are all looked up by this one id.
 */
const EXAM = 11

/**
 * Dates aren't stored: `details` works them out from `starts`, so the trainings move along with
 * today.
 */
interface Training {
  id: number
  title: string
  place: string
  /** Its first day, from today on. */
  starts: number
}

/**
 * The first entry is also the one that `wang` has signed up for from the start.
 */
const trainings: Training[] = [
  { id: 1, title: '第12期讲师集训', place: '杭州市西湖区文三路120号 三楼教室', starts: 20 },
  { id: 2, title: '第13期讲师集训', place: '上海市浦东新区世纪大道88号 会议中心', starts: 48 },
  { id: 3, title: '第14期讲师集训', place: '成都市锦江区东大街12号 学习中心', starts: 76 },
]
/**
 * The id comes from a form field, hence Number. The entry itself is returned, not a copy, and
 * `details` relies on that.
 */
const trainingBy = (id: unknown) => trainings.find((it) => it.id === Number(id)) ?? refuse('没有这期集训')

interface Lecturer {
  /** When the member applied. */
  since?: string
  /** The one that the member has signed up for. */
  training?: Training
  /**
   * 'open' until the review is decided. `details` sends it as a number: open 0, passed 1, failed
   * 2.
   */
  outcome: 'open' | 'passed' | 'failed'
}

/**
 * The calls change this record in place, so they count on `each` handing back the same object for
 * the same member.
 */
const lecturerOf = each((member): Lecturer => {
  const isKnown = member === wang
  return {
    since: isKnown ? daysAgo(290, 10) : undefined,
    training: isKnown ? trainings[0] : undefined,
    outcome: 'open',
  }
})

/**
 * A member without a result for the exam counts as not having paid.
 */
const isPaid = (member: Member) => !!resultOf(member, EXAM)?.isPaid

function details(member: Member, it: Training) {
  const { outcome, training } = lecturerOf(member)
  // `daysAgo` counts backwards, so the sign is turned round for days to come. With `starts` 20, an
  // offset of -40 gives daysAgo(20), twenty days back, and an offset of 2 gives daysAgo(-22). The
  // cut at 16 characters leaves off the seconds.
  const day = (offset: number, hour: number) => daysAgo(-(it.starts + offset), hour).slice(0, 16)
  // Works by identity, as both sides come out of `trainings`.
  const hasSigned = training === it
  return {
    id: it.id,
    title: it.title,
    apply_start_date: day(-40, 9),
    apply_end_date: day(-5, 18),
    sign_start_date: day(0, 8),
    sign_end_date: day(0, 9),
    sign_addr: it.place,
    meet_start_date: day(0, 9.5),
    meet_end_date: day(2, 17),
    pay_status: Number(isPaid(member)),
    apply: Number(hasSigned),
    sign: Number(hasSigned && outcome !== 'open'),
    exam_status: hasSigned ? ['open', 'passed', 'failed'].indexOf(outcome) : 0,
  }
}

const brief = ({ id, title }: Training) => ({ id, title })

export const calls: Calls = {
  'sappUrl/mczjapp/LectorTrain/getLectorStatus': ({ member }) => {
    const { outcome, since, training } = lecturerOf(member)
    const standing = {
      is_lector: Number(outcome === 'passed'),
      is_exam: Number(hasPassed(member, EXAM)),
      create_time: since,
    }
    // Somebody who hasn't applied gets an empty string in place of the standing, and likewise for
    // a training that isn't there.
    return {
      data: since ? standing : '',
      train_data: trainings.map(brief),
      // Who was sent back can sign up again.
      my_train_data: training && outcome !== 'failed' ? brief(training) : '',
    }
  },
  'sappUrl/mczjapp/LectorTrain/applyLector': ({ member }) => {
    const lecturer = lecturerOf(member)
    // `since` doubles as the mark of having applied, so it has to be checked before the next line
    // sets it.
    if (lecturer.since) refuse('您已申请，无需重复申请')
    lecturer.since = daysAgo(0)
    return { msg: '申请成功，请通过讲师考试' }
  },
  'sappUrl/mczjapp/LectorTrain/getTrainDetail': ({ fields, member }) => ({
    data: details(member, trainingBy(fields.id)),
  }),
  'sappUrl/mczjapp/LectorTrain/lectorApply': ({ fields, member }) => {
    const lecturer = lecturerOf(member)
    const training = trainingBy(fields.id)
    // The refusals come before anything is changed. After a failed training this one lets the
    // member through to sign up again.
    if (lecturer.training && lecturer.outcome !== 'failed') refuse('您已报名其他集训')
    if (!hasPassed(member, EXAM)) refuse(`请先通过${examTypes.find(({ id }) => id === EXAM)?.type_name}考试`)
    // Puts the outcome back to 'open', or a second attempt would still show the failure of the
    // first.
    Object.assign(lecturer, { training, outcome: 'open' })
    // Makes the function that the review runs later. It writes to the record held here, so the
    // next status call shows the decision.
    const decide = (outcome: Lecturer['outcome']) => () => {
      lecturer.outcome = outcome
    }
    const facts = { 集训: training.title, 地点: training.place }
    review(member, '讲师集训', facts, { pass: decide('passed'), sendBack: decide('failed') })
    return { msg: '报名成功，请按时参加集训' }
  },
}

/**
 * The values name the form fields that the call reads: none for applyLector, the training's id for
 * lectorApply.
 */
export const changes: Changes = {
  'sappUrl/mczjapp/LectorTrain/applyLector': '',
  'sappUrl/mczjapp/LectorTrain/lectorApply': 'id',
}
