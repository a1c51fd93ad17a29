/*
 * Hands the exam types of the opener's track to a page component. The refs are read inside the
 * returned function, so a later load or retry shows.
 */
import { family } from '../../ui/family'
import { examMenu, useExamTypes } from './exam_menu'
import LearningPage from './LearningPage.vue'
import type { Exam } from './tracks'

export const learningPage = family(LearningPage)

/** For planners and brokers: every member may take every exam. */
export const learning = learningPage((page) => {
  const { type: track } = page.extras<Exam>()
  const { types, isMissed, load } = useExamTypes(page, track)
  return () => ({ title: '学习培训', exams: examMenu(track, types.value), isMissed: isMissed.value, retry: load })
})
