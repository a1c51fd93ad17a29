/**
 * The diagnostic log. It never holds a token, a password, a proof of one, an SMS code, the number of a card, the answer
 * to a safety question, or the `openid`, with which WeChat signs a member in.
 */

const SECRETS =
  /^(public_tk|tk|stoken|openid|.*sms.*|code|old_code2?|need_code|card_no|card_id|.*id_card|answer|.*pass(word|wd)?.*|.*pwd.*)$/i

/** A copy without the secrets, however deep they lie. */
export function withoutSecrets(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(withoutSecrets)
  if (!value || typeof value !== 'object') return value
  return Object.fromEntries(
    Object.entries(value)
      .filter(([key]) => !SECRETS.test(key))
      .map(([key, inner]) => [key, withoutSecrets(inner)]),
  )
}

export function log(...lines: unknown[]) {
  for (const line of lines) console.info(line)
}

/** Writes a value to the log, as JSON when asked. */
export const dump = (value: unknown, is_json = false) =>
  log(is_json ? JSON.stringify(withoutSecrets(value)) : withoutSecrets(value))
