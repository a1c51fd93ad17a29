/**
 * A card of the member: a bank card, or the settlement card to which the payout service pays. That service names some
 * fields in its own way.
 */
export interface BankCard {
  id: number | string
  /** The bank. */
  b_bank_name?: string
  bank_name?: string
  /** The number. */
  card_no?: string
  card_id?: string
  /** Its last digits. */
  card_mowei?: string
  /** Debit or credit. */
  cardtype?: string
  b_logo?: string
  logo?: string
  b_background_logo?: string
  /** The phone number that the bank holds. */
  card_mobile?: string
  /** The branch, and where it is. */
  open_bank?: string
  bank_province?: string
  bank_city?: string
  bank_area?: string
  /** 1: verified for withdrawals. */
  is_use?: number | string
  /** Below 2: the phone number may be changed. */
  is_mobile?: number | string
  /** 0: the branch may be changed. */
  is_addr?: number | string
}

export const bankOf = ({ b_bank_name, bank_name }: BankCard) => b_bank_name || bank_name || ''
export const numberOf = ({ card_no, card_id }: BankCard) => card_no || card_id || ''

/** What may be changed about a card, as its editor is told: everything, the phone number, or the branch. */
export const EDITS = { all: 0, mobile: 1, branch: 2 }

/** Nothing when the card stays as it is. */
export function editOf({ is_mobile, is_addr }: BankCard) {
  const [mobile, branch] = [Number.parseInt(`${is_mobile}`, 10) < 2, `${is_addr}` === '0']
  if (mobile) return branch ? EDITS.all : EDITS.mobile
  return branch ? EDITS.branch : undefined
}
