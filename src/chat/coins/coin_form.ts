import type { ShallowRef } from 'vue'

export const GREETING = '恭喜发财'

/** What the panel holds in which a packet or a transfer is made up. What a room doesn't have stays away, row and all. */
export interface CoinForm {
  isOpen: boolean
  title: string
  /** What the coins are called. */
  coin: string
  /** As typed. */
  amount: string
  greeting: string
  /** What the greeting is called. Default "祝福语". */
  note?: string
  /** What the member has. */
  balance: string
  /** Coins to choose from, and the place of the chosen one. */
  kinds?: string[]
  is_frozen?: number
  /** Among how many the coins are shared, as typed. */
  shares?: string
  /** Default "红包个数". */
  sharesLabel?: string
}

/** Coins in a room, which cover it: the panel in which they are made up, and what somebody has sent. */
export interface RoomCoins<R> {
  panel: CoinForm
  submit: () => unknown
  close: () => unknown
  /** The packet or transfer that stands there until the member takes it. */
  closed: ShallowRef<R | undefined>
  take: (packet: R) => unknown
  /** Whose that is, and what its button says. Default: see `PacketCover`. */
  caption?: string
  action?: string
}
