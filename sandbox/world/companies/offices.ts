/**
 * The offices that somebody can hold in a company, the organs they belong to, and the numbers that calls use for them.
 */

/** Somebody has one office at a time in the board, among the supervisors and among the executives. */
export const ORGANS = {
  shareholders: ['shareholder'],
  board: ['director', 'vice chair', 'chair', 'executive director'],
  supervisors: ['supervisor', 'vice chief supervisor', 'chief supervisor'],
  executives: ['secretary', 'finance manager', 'deputy manager', 'general manager', 'acting manager'],
  creditors: ['creditor'],
} as const

export type Organ = keyof typeof ORGANS
export type Office = 'legal representative' | 'hidden shareholder' | 'staff' | (typeof ORGANS)[Organ][number]

/**
 * Offices in the order of their numbers, which differ between calls. What somebody is called by them differs even from
 * page to page, and stands there.
 */
export const LEVELS = {
  /** `EnterpriseDirector/index` and `add`. */
  board: ORGANS.board,
  /** `EnterpriseSupervisor/index` and `add`. */
  supervisors: ORGANS.supervisors,
  /** `EnterpriseExecutive/index` at `sappUrl`, `EnterpriseDirector/executive`, departments: nobody is a secretary there. */
  executives: ['finance manager', 'deputy manager', 'general manager', 'acting manager'],
  /** `EnterpriseExecutive/add`, and all of `EnterpriseExecutive` at `website_url`: nobody is an acting manager there. */
  olderExecutives: ['secretary', 'finance manager', 'deputy manager', 'general manager'],
} as const satisfies Record<string, readonly Office[]>

/** The number of the office that somebody holds there, -1 for none: `levelOf(person, 'board')`. */
export const levelOf = ({ offices }: { offices: Office[] }, list: keyof typeof LEVELS) =>
  (LEVELS[list] as readonly Office[]).findIndex((office) => offices.includes(office))

/** The office behind a number that a call brings: `officeAt('olderExecutives', fields.level)`. */
export const officeAt = (list: keyof typeof LEVELS, level: unknown): Office | undefined => LEVELS[list][Number(level)]

export const organOf = (office: Office) =>
  (Object.keys(ORGANS) as Organ[]).find((organ) => (ORGANS[organ] as readonly Office[]).includes(office))

/** Whether somebody is in an organ: `isIn(person, 'board')` is their `is_director`. */
export const isIn = ({ offices }: { offices: Office[] }, organ: Organ) =>
  offices.some((office) => organOf(office) === organ)
