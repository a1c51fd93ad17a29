/** Pages of lecturers that are written down. */
import { fixed } from '../../ui/menus/fixed_page'
import { feeEntry, useExamTypes } from '../exams/exam_menu'
import { learningPage } from '../exams/learning'
import { LECTURERS } from '../exams/tracks'
import { lecturerPage } from './lecturer_call'

/**
 * Sent as `_id` to all three paper pages, which differ in their address and name.
 */
const EXAM = 11

/** Lecturers have one exam: its papers stand side by side. */
export const lecturerLearning = learningPage((page) => {
  // `types` and `isMissed` are refs that change once `load` has its answer, and `load` serves as
  // the retry as well.
  const { types, isMissed, load } = useExamTypes(page, LECTURERS)
  // The text is both the label of the entry and the `post_name` that the opened page gets.
  const paper = (text: string, icon: string, to: string) => ({
    text,
    icon,
    tone: 'blue' as const,
    to: `html/common/examination/${to}`,
    extras: { name: '', _id: EXAM, post_name: text, type: LECTURERS },
  })
  // A function, so that the refs are read anew on each call. A plain object would keep the values
  // from before the types had loaded.
  return () => ({
    title: '讲师学习',
    filmsAt: lecturerPage('video'),
    exams: [
      feeEntry(LECTURERS, types.value),
      paper('专题练习', 'edit', 'exam'),
      paper('模拟考试', 'underway-o', 'exam_mock'),
      paper('正在考试', 'medal-o', 'exam_formal'),
      { text: '成绩查看', icon: 'certificate', to: lecturerPage('see_achievement'), extras: { type: LECTURERS } },
    ],
    isMissed: isMissed.value,
    retry: load,
  })
})

/** Samples until there are real ones. */
export const materials = fixed(({ toast }) => ({
  title: '资料专区',
  blocks: [
    {
      rows: Array.from({ length: 4 }, () => ({
        icon: 'description-o',
        title: '融资居间服务框架协议',
        lines: ['8k'],
        buttons: [{ text: '下载', tone: 'grey' as const, tap: () => toast('敬请期待') }],
      })),
    },
  ],
}))
