import { firstFailure } from '../../common/flow'
import { settings } from '../../common/settings'
import type { Say } from '../../common/words'

/** The number that wants a code. Nothing when something is missing, which the member is told. */
export function recipientIn(form: { mobile: string; captcha: string }, unsolved: string, tell: Say) {
  const wrong = firstFailure([
    [!form.mobile, '请输入手机号'],
    [!settings.mobileReg.test(form.mobile), '请输入正确格式手机号！'],
    [!form.captcha, unsolved],
  ])
  if (!wrong) return form.mobile
  void tell(wrong)
}
