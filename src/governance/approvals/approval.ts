/** A matter that goes up the organs, and the calls about it. */
import type { ChangeOptions } from '../../common/change'
import { askCompany, changeCompany } from '../../common/company'
import type { Page } from '../../common/page'
import { settings } from '../../common/shared/settings'

/** Who looks at it, as text or number: see `ORGANS.approvals`. */
export const EXECUTIVES = 1
export const BOARD = 2
export const SHAREHOLDERS = 3

export interface Approval {
  id: number | string
  /** 1 submitted by the executives, 2 by the directors, 3 forwarded by the directors. */
  resolution_type_id: number | string
  type_title?: string
  content?: string
  staff_name?: string
  create_time?: string
  /** After `trub_url` and "/". */
  approval_url?: string[]
  /** Its place in `STATES`. */
  approval_result?: number | string
  /** What the chair has done with a matter of the executives': 1 nothing yet, 0 left it to the board, 2 forwarded it. */
  director_is_sure?: number | string
}

/** How the votes stand. The member's own is 1 against, 2 for it; a vote is sent as 0 or 1. */
export interface Votes {
  is_sure?: number | string
  yes?: number | string
  no?: number | string
}

export interface Remark {
  id: number | string
  staff_name?: string
  head_portrait?: string
  create_time?: string
  content?: string
  reply?: { staff_name?: string; create_time?: string; content?: string }[]
}

export const STATES = ['待审批', '审批中', '未通过', '已通过', '已失效'] as const

/** Attachments and the portraits of who remarks lie at an address of their own. */
export const attached = (name?: string | null) => (name ? `${settings.trub_url}/${name}` : '')

const OLDER = { base: 'website_url', token: 'address' } as const
/** All calls about one matter. */
export function callsAbout(page: Page, id: number | string | undefined, person_type: number | string | undefined) {
  const call = (action: string) => `EnterpriseResolutionApproval/${action}`
  const about = (action: string, fields: object) => askCompany(page, call(action), { id, ...fields })
  return {
    show: () => about('show', { person_type }),
    vote: (is_agree: number, how: ChangeOptions) =>
      changeCompany(
        page,
        'EnterpriseResolutionApprovalResult/create',
        { approval_id: id, is_agree },
        { ...OLDER, ...how },
      ),
    forward: (director_is_sure: number, how: ChangeOptions) =>
      changeCompany(page, call('isSubmit'), { id, director_is_sure }, { ...OLDER, ...how }),
    /** Tells the executives how it stands. */
    report: (how: ChangeOptions) => changeCompany(page, call('sureIsPass'), { id }, { ...OLDER, ...how }),
    remarks: (number: number) => about('remarks', { page: number }),
    // Another remark on the same matter is no repetition.
    remark: (content: string, how: ChangeOptions) =>
      changeCompany(page, call('remark'), { id, content }, { about: `remark on ${id}: ${content}`, ...how }),
    reply: (comment_id: number | string, content: string, how: ChangeOptions) =>
      changeCompany(
        page,
        call('reply'),
        { id, comment_id, content },
        { about: `answer to ${comment_id}: ${content}`, ...how },
      ),
  }
}
