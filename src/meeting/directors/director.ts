/** Directors as their calls name them, and what the meeting that they prepare is called there. */
import type { Page } from '../../common/page'
import { settings } from '../../common/shared/settings'
import { type Person, person } from '../../ui/people/person'

export interface Director extends Person {
  id: number
}

export const folder = 'html/common/meeting/meet_ger'

/** The calls about committees are spread over two controllers. */
export const committeeCall = (action: string) => `${settings.sappUrl}/mczjapp/MczjDirectorConfirm/${action}`
export const newCommitteeCall = (action: string) => `${settings.sappUrl}/mczjapp/NewMczjDirectorConfirm/${action}`

/** By name or mobile number. */
export const findDirectors = ({ ask }: Page, n_m: string) =>
  ask(newCommitteeCall('getDirectorlist'), { n_m }, { wait: true })
export const findHint = '请输入主任姓名或电话'
export const nobodyFound = '查询不到数据'

export const directorRow = (it: Director) => person(it, { side: '详情' })
export const openDirector = ({ openPage }: Page, d: Director) => openPage(`${folder}/director_detail`, { d })

export interface PreparedMeeting {
  id: number
  title: string
  true_name: string
  /** Empty until one has been found. */
  company_name: string
  status: number
  meet_start_date: string
  meet_addr: string
  province: string
  city: string
  district: string
}

/** A director without a meeting has an empty list there, or an empty text or record. */
export const meetingIn = (found: unknown) =>
  found && typeof found === 'object' && 'id' in found ? (found as PreparedMeeting) : undefined
export const companyOf = ({ company_name }: { company_name?: string }) => company_name || '待匹配'
