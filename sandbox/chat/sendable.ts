/** Kinds of messages that a member can't send: on other phones they would pass for the server's own words. */
import { refuse } from '../basics/refusal'

/** The kind of a message, unless it is one of `refused`. */
export function sendable(content_type: unknown, refused: number[]) {
  const kind = Number(content_type)
  if (refused.includes(kind)) refuse('不能发送这类消息')
  return kind
}

/**
 * In the direct and the service chat: all but packets, transfers, the lines about them, and times. Coins go out by acts
 * of their own.
 */
export const talkKind = (content_type: unknown) => sendable(content_type, [11, 12, 13, 14, 100])
