import { pictureUrl } from '../../common/pictures/picture_address'
import { maskMobile } from '../../common/text/masks'
import type { Row } from '../look/rows'

/** Somebody as most calls name them. */
export interface Person {
  true_name?: string
  mobile?: string | number
  avatar_img?: string | null
}

/**
 * A person's row: portrait, name, masked mobile. What else it says or says otherwise follows:
 * `row: (it) => person(it, { side: it.create_time, lines: [it.mobile] })`.
 */
export const person = ({ true_name, mobile, avatar_img }: Person, more: Row = {}): Row => ({
  round: true,
  picture: pictureUrl(avatar_img),
  title: true_name,
  lines: [maskMobile(mobile)],
  ...more,
})
