import type { Frame } from './connection'

/**
 * Kinds of messages in the service chat and in the direct chat, as `content_type` names them. The main chat has others:
 * `KIND` in `src/chat/records.ts`.
 */
export const TALK_KIND = {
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

type Kind = (typeof TALK_KIND)[keyof typeof TALK_KIND]

/** What members write. */
export type Written = (typeof TALK_KIND)['text' | 'picture' | 'clip']

export const isTalkKind = ({ content_type }: { content_type?: unknown } | Frame, ...kinds: Kind[]) =>
  kinds.includes(Number(content_type) as Kind)

export const isMessage = ({ act }: Frame) => act === 'send_msg'
export const isText = (frame: Frame) => isMessage(frame) && isTalkKind(frame, TALK_KIND.text)
export const isFile = (frame: Frame) => isMessage(frame) && isTalkKind(frame, TALK_KIND.picture, TALK_KIND.clip)
/** Coins go with it. */
export const isPaying = ({ act }: Frame) => ['send_redbag', 'send_account'].includes(act)
export const isTaking = ({ act }: Frame) => ['rob_redbag', 'rob_account'].includes(act)
