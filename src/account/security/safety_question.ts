/** Asked when the member wants to change the number and has lost the old one. */
export interface SafetyQuestion {
  id: number | string
  title: string
}

/** An answer as it is saved. Only the field in which it is set can hold line breaks. */
export const plainAnswer = (typed: string) => typed.replace(/[\r\n]/g, '').trim()
