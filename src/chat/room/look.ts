import { pictureUrl } from '../../common/pictures/picture_address'
import { written } from '../../common/text/written'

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

const stored = (content: unknown) => pictureUrl(written(content))

export const textLook = (content: unknown): Look => ({ text: written(content) })
export const pictureLook = (content: unknown) => (written(content) ? { picture: stored(content) } : undefined)
/** Clips that were fetched lie on the phone. */
export const clipLook = (content: unknown) =>
  written(content) ? { clip: written(content).startsWith('_') ? written(content) : stored(content) } : undefined
/** Without a title it is an empty bubble, too. */
export const cardLook = ({
  title,
  note,
  ...card
}: Omit<CardLook, 'title' | 'note'> & { title: unknown; note?: unknown }) =>
  written(title) ? { card: { ...card, title: written(title), note: written(note) } } : undefined

/** Texts of the chat keep their line breaks as "<br/>". */
export const toLines = (text: unknown) => `${text ?? ''}`.replaceAll('<br/>', '\n')
export const fromLines = (text: string) => text.replace(/\r?\n/g, '<br/>')
