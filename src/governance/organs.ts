/**
 * A company's organs and the offices in them. The server knows both by number, and the same number means another organ,
 * or another office, on nearly every page: each page reads its own list, and none follows from another.
 */

/** The organ's name by its number, from 1 on, on each kind of page. */
export const ORGANS = {
  /** The entries of the shareholders' powers. */
  powers: ['董事会', '高管层', '债权人', '监事会'],
  /** Meetings, and what they resolved. */
  meetings: ['股东会', '董事会', '监事会', '高管'],
  /** Whose approvals are shown. */
  approvals: ['高管层', '董事会', '股东会'],
  /** Whom the supervisors advise; nobody is number 1. */
  suggestions: ['', '董事会', '高管层'],
} as const

export const organOf = (page: keyof typeof ORGANS, number: unknown) => ORGANS[page][Number(number) - 1] ?? ''

/** The office's name by its `level`, from 0 on, on each page that shows or offers it. */
export const OFFICES = {
  directors: {
    /** To choose from for a new member. */
    offered: ['普通董事', '副董事长', '董事长', '执行董事'],
    /** While the board is being formed, also as its shareholders see it. */
    forming: ['普通董事', '副董', '董事长', '执行董事'],
    listed: ['董事', '副董事长', '董事长', '执行董事'],
  },
  supervisors: {
    /** Nobody is invited as vice-chair. */
    offered: ['普通监事', '', '监事主席'],
    forming: ['普通监事', '监事副主席', '监事主席'],
    listed: ['普通监事', '监事副主席', '监事主席'],
  },
  executives: {
    /** For a new member, and on the older page that manages them. */
    offered: ['董秘', '财务副总', '副经理', '总经理'],
    /** As the board sees them. */
    appointed: ['财务副总', '副经理', '总经理', '执行总经理'],
    /** Among the company's staff and departments. */
    listed: ['财务副总', '副经理', '总经理', '执行代理人'],
  },
} as const

/** Who has none comes without a `level`, or with an empty one. */
export const officeOf = (names: readonly string[], level: unknown) =>
  level === '' ? '' : (names[Number(level ?? -1)] ?? '')
