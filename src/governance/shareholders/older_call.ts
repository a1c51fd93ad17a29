const FAILED = '请求错误'

/** How the older pages ask: without the session, whose codes are refusals like any other, and for ten seconds. */
export const OLDER_CALL = {
  bare: true,
  timeout: 10_000,
  texts: { timeout: FAILED, abort: FAILED, error: FAILED, parsererror: FAILED },
}
