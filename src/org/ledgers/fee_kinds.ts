/** By which numbers the ledgers of fees find what to show. */

/** `need_type`: which account of a role. */
export const ROLE_FEES = { exams: 0, deals: 1, dividends: 2 }

/** `type`: which account of a council. */
export const COUNCIL_FEES = { exams: 1, deals: 4 }

/** In place of a role: the founder of a department, whose allowances lie with the fees for deals. */
export const ALLOWANCES = 7
