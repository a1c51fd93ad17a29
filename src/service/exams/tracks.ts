/**
 * The service roles that members are certified for. Pages hand a track on as it came, as a number or as its text; here both
 * count alike.
 */
import type { Page } from '../../common/page'
import { settings } from '../../common/shared/settings'

export type Track = number | string

export const PLANNERS = 1
export const BROKERS = 2
export const CREDIT_MANAGERS = 3
export const LECTURERS = 4

/** The colour of a role's pages. */
export const toneOf = (track: Track) => (+track === BROKERS ? 'blue' : +track > CREDIT_MANAGERS ? 'gold' : 'green')

/** One certification of a track. Its fee is ordered under the same id. */
export interface ExamType {
  id: number | string
  type_name: string
}

/** What the pages of an exam are told by their opener. */
export interface Exam {
  /** The id of its type. */
  _id: number | string
  type: Track
  name: string
}

/** The address of a call about exams that all tracks share. */
export const trainCall = (action: string) => `${settings.sappUrl}/tavoapp/Train/${action}`

/** Opens a page about exams, such as `pay/index`. */
export const openExams = ({ openPage }: Page, name: string, extras: object) =>
  openPage(`html/common/examination/${name}`, extras)
