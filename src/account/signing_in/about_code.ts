import { again, ifLost } from '../../common/change'

/** Told where the last code can't be proven with any more. */
export const NEW_CODE = '网络中断，请重新获取验证码'

/**
 * How `change` sends what fetches a code by SMS, or uses it up: with a lost answer the code that the member reads is worth
 * nothing. `free` lets them ask for another at once.
 */
export const aboutCode = (free: () => unknown) => ({
  ...again,
  changed: ifLost(free),
  lost: NEW_CODE,
})
