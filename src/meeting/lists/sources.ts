/** Who calls for meetings, and the call that lists theirs. */
import { DIRECTORS_TYPE } from './meeting_row'

export const DIRECTORS_PATH = '/mczjapp/MczjDirectorConfirm/meetList'

export interface Source {
  title: string
  path: string
  /** What it is asked with. */
  fields: { type?: number; status?: number; page?: number; platform_id?: number }
}

export const directors: Source = { title: DIRECTORS_TYPE, path: DIRECTORS_PATH, fields: { type: 1 } }

export interface Platform {
  id: number
  title: string
}

export const sourceOf = ({ id, title }: Platform): Source => ({
  title,
  path: '/tavoapp/PublicPlatformMeet/index',
  fields: { status: 1, page: 1, platform_id: id },
})
