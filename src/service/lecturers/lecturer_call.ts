import { settings } from '../../common/shared/settings'

/** Calls about a lecturer's standing and trainings. */
export const lecturerCall = (action: string) => `${settings.sappUrl}/mczjapp/LectorTrain/${action}`

/** Calls about the films of a course. */
export const courseCall = (action: string) => `${settings.sappUrl}/tavoapp/VbxyLectorCourseware/${action}`

/** Opens a page of lecturers by its name. */
export const lecturerPage = (name: string) => `html/common/service_system/lecturer/${name}`
