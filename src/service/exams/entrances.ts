/** The two pages that lead to the papers of one exam. */
import { family } from '../../ui/family'
import { line } from '../../ui/look/rows'
import ExamEntrance from './ExamEntrance.vue'
import { BROKERS, type Exam } from './tracks'

const entrance = family(ExamEntrance)

const papersOf = ({ _id, type }: Exam) => {
  const to = (page: string) => ({ to: `html/common/examination/${page}`, extras: { _id, type } })
  return {
    practice: { icon: 'edit', ...to('exam') },
    mock: { text: '模拟考试', icon: 'underway-o', ...to('exam_mock') },
    formal: to('exam_formal'),
  }
}

const RULES = [
  line('试题总分：', '100分'),
  line('总时间：', '30分钟'),
  line('合格：', '80分'),
  line('题型：', '单选题（100分）'),
]

export const examEntrance = entrance(({ extras }) => {
  const exam = extras<Exam>()
  const { practice, mock, formal } = papersOf(exam)
  return {
    heading: `${exam.name ?? ''}考试`,
    exam: { text: '正式考试', ...formal },
    ways: [{ text: '考前练习', ...practice }, mock],
    rules: RULES,
  }
})

/** The same for brokers and credit managers, who only get here for the exam that is their next one. */
export const ownEntrance = entrance(({ extras }) => {
  const exam = extras<Exam>()
  const { practice, mock, formal } = papersOf(exam)
  return {
    exam: { text: exam.name, ...formal },
    ways: [
      { text: '专题练习', ...practice },
      mock,
      { text: '学习资料', icon: 'description-o' },
      { text: '线下培训', icon: 'friends-o' },
    ],
    tone: +exam.type === BROKERS ? 'blue' : 'green',
  }
})
