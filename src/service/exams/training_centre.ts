/*
 * Lists the exam types of a track as menu entries, with the scores last. After a failed load one
 * entry to retry replaces the exams, while the scores stay within reach.
 */
import { fixed } from '../../ui/menus/fixed_page'
import { examEntry, scoresEntry, useExamTypes } from './exam_menu'
import type { Exam } from './tracks'

/** All exams of a track, one below the other. */
export const trainingCentre = fixed((page) => {
  const { type: track } = page.extras<Exam>()
  const { types, isMissed, load } = useExamTypes(page, track)
  const exams = () =>
    isMissed.value
      ? [{ text: '没有收到考试列表，点击重试', icon: 'replay', tap: load }]
      : types.value.map((type) => examEntry(track, type, 'medal-o'))
  return () => ({
    title: '培训中心',
    blocks: [{ entries: [...exams(), scoresEntry(track, '成绩查询')] }],
  })
})
