/** How a message looks: one of these forms. A kind that a room doesn't know is an empty bubble. */
export type Look =
  /** In the middle, without anybody's picture: a time, or what the server says. */
  | { line: string }
  /** "<br/>" starts a new line; all else is shown as typed. */
  | { text: string }
  /** The address of a picture; a tap shows it large. */
  | { picture: string }
  /** Where a voice clip lies; a tap plays it. */
  | { clip: string }
  | { card: CardLook }

export interface CardLook {
  title: string
  /** Below it. "<br/>" starts a new line. */
  note?: string
  /** What it is, small below a line: "个人名片". */
  kind?: string
  picture?: string
  /** In place of a picture: the name of an outline icon. */
  icon?: string
  /** Coins have a card of their own colour. */
  coin?: 'gold' | 'silver'
  /** Taken or used: grey. */
  over?: boolean
  /** Without it the card can't be tapped. */
  tap?: () => unknown
}

/** Who wrote a message. */
export interface Writer {
  /** At the right, in the member's own colour. */
  own: boolean
  name: string
  /** Its address. */
  picture?: string
  /** Over the message: in a group, who it is. */
  by?: string
  /** A tap on the picture. */
  tap?: () => unknown
}

/** An entry of the panel below the text. */
export interface Tool {
  text: string
  icon: string
  tap: () => unknown
}

/** Texts of the chat keep their line breaks as "<br/>". */
export const toLines = (text: unknown) => `${text ?? ''}`.replaceAll('<br/>', '\n')
export const fromLines = (text: string) => text.replace(/\r?\n/g, '<br/>')
