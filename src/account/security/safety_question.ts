/** Asked when the member wants to change the number and has lost the old one. */
export interface SafetyQuestion {
  id: number | string
  title: string
}
