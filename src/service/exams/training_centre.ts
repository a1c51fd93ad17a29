import { fixed } from '../../ui/menus/fixed_page'
import { examEntry, scoresEntry, useExamTypes } from './exam_menu'
import type { Exam } from './tracks'

/** All exams of a track, one below the other. */
export const trainingCentre = fixed((page) => {
  const { type: track } = page.extras<Exam>()
  const { types } = useExamTypes(page, track)
  return () => ({
    title: '培训中心',
    blocks: [
      { entries: [...types.value.map((type) => examEntry(track, type, 'medal-o')), scoresEntry(track, '成绩查询')] },
    ],
  })
})
