/** Whatever can't be done ends with a text for the member. */
export class Refusal extends Error {
  constructor(
    readonly err_code: number,
    msg: string,
    readonly more: object,
  ) {
    super(msg)
  }
}

/**
 * Ends a call with a text for the member: `if (!amount) refuse('请输入金额')`. The app reads 0, 100 and 300 in its own way.
 */
export function refuse(msg: string, err_code = 1, more: object = {}): never {
  throw new Refusal(err_code, msg, more)
}
