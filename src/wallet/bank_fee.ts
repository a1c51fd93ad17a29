/** What the bank takes for a withdrawal, and for checking a card, in yuan. */
export const BANK_FEE = '2.00'
