/**
 * Who is invited by name and number: shareholders, directors, creditors. The pages differ in their words, in whether
 * they test the number, and in what they do when the server already knows the person (code 3).
 */
import { firstFailure } from '../common/flow'
import { settings } from '../common/shared/settings'

export interface Invitee {
  true_name: string
  mobile: string
}

/** After a lost answer: an invitation by number stands nowhere until it is accepted. */
export const INVITATION_UNKNOWN = '网络中断，结果未知。对方可能已收到邀请，请不要马上重复邀请'

export const nobody = (): Invitee => ({ true_name: '', mobile: '' })

/** What is said of the first field that is wrong; a page without a word for it lets it pass. */
export const wrongWith = (
  { true_name, mobile }: Invitee,
  words: { noName: string; noMobile?: string; wrongMobile?: string },
) =>
  firstFailure([
    [!true_name.trim(), words.noName],
    [words.noMobile && !mobile.trim(), words.noMobile ?? ''],
    [words.wrongMobile && !settings.mobileReg.test(mobile.trim()), words.wrongMobile ?? ''],
  ])
