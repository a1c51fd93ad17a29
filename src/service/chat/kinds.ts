import type { Frame } from './connection'

/** Kinds of messages in the service chat and in the direct chat, as `content_type` names them. The main chat has others. */
export const KIND = {
  /** Nobody has said anything yet to a new friend. */
  none: 0,
  text: 1,
  picture: 2,
  clip: 3,
  packet: 11,
  /** A line that says who took one. */
  takePacket: 12,
  transfer: 13,
  takeTransfer: 14,
  /** A time between two messages. */
  time: 100,
} as const

type Kind = (typeof KIND)[keyof typeof KIND]

/** What members write. */
export type Written = (typeof KIND)['text' | 'picture' | 'clip']

export const isKind = ({ content_type }: { content_type?: unknown } | Frame, ...kinds: Kind[]) =>
  kinds.includes(Number(content_type) as Kind)
