/** What differs from chat to chat where each conversation has a line of its own. */
import type { LongList } from '../../platform/host'
import type { Frame, LineTo } from './connection'
import type { Written } from './kinds'

export interface Message {
  id: number | string
  /** Text, in which "<br/>" starts a new line, the name of a file, or the greeting of a packet. */
  content: string
  content_type: number | string
  create_time: string
  /** The number of a packet, and "1" once the member has taken it. */
  source_id?: number | string
  is_get?: string
  /** Of a clip that lies on this phone: its name on the server. */
  file_name?: string
}

/** Whose a message is. A notice is nobody's: it tells that somebody took a packet. */
export type Side = 'own' | 'received' | 'notice'

export interface Manner<R extends Message> extends LineTo {
  stored: LongList<R>
  /** The fields of a message that are kept, and the one that says whose it is. */
  fields: string
  marks: Record<Side, Partial<R>>
  /** What is kept as the content. Default: what the server says. */
  contentOf?: (message: R & { act?: string }) => string
  /** With whom, in the fields that ask for what was said meanwhile. */
  to?: object
  /** What goes out of a text, or of the name of a picture or voice clip. */
  message: (kind: Written, content: string) => object
  /** Puts the last message into the list of conversations. */
  changeRow: (message: Partial<R>, side: Side) => void
  /**
   * Called when the page has closed and no answer is due any more: now the list of conversations may read the store.
   */
  left: () => void
  /** The time that belongs before what is said now, if one is due. `first` is the place of the oldest on the screen. */
  timeBefore?: (message: R, first: number) => R | undefined
  /** Whether what somebody says belongs here. Default: the server says nothing else. */
  isHere?: (frame: Frame) => boolean
  /** Whatever the server refuses with code 1 is told, not only answers. */
  tellsAll?: boolean
  /** Told when something can't go out. */
  offline?: string
}
