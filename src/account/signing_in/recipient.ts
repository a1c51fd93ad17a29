import { firstFailure } from '../../common/flow'
import { mobileChecks } from '../../common/text/typed'
import type { Say } from '../../common/words'

/** The number that wants a code. Nothing when something is missing, which the member is told. */
export function recipientIn(form: { mobile: string; captcha: string }, unsolved: string, tell: Say) {
  const wrong = firstFailure([...mobileChecks(form.mobile), [!form.captcha, unsolved]])
  if (!wrong) return form.mobile
  void tell(wrong)
}
