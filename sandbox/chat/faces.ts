/** How members and groups look in chat: each sees others under the names that they gave them. */
import { friendshipOf, type Group } from '../world/friends'
import { areaOf, type Member } from '../world/members'

const LETTERS = 'ABCDEFGHJKLMNOPQRSTWXYZ'
/** The first of the characters that begin with each of them, in the order of their sound. */
const FIRST = [...'阿芭擦搭蛾发噶哈击喀垃妈拿哦啪期然撒塌挖昔压匝']
const bySound = new Intl.Collator('zh-Hans-CN')

/** The letter under which lists show a name; "#" for what has none. */
export function letterOf(name: string) {
  const [sign = ''] = name
  if (/[a-z]/i.test(sign)) return sign.toUpperCase()
  if (!/\p{Script=Han}/u.test(sign)) return '#'
  return LETTERS[FIRST.findLastIndex((first) => bySound.compare(first, sign) <= 0)] ?? 'A'
}

/** Lists come from the server by letter. */
export function byLetter<T>(entries: T[], nameOf: (entry: T) => string): Record<string, T[]> {
  const letters: Record<string, T[]> = {}
  for (const entry of [...entries].sort((a, b) => bySound.compare(nameOf(a), nameOf(b)))) {
    const letter = letterOf(nameOf(entry))
    letters[letter] = [...(letters[letter] ?? []), entry]
  }
  return letters
}

export const seenBy = (viewer: Member, other: Member) => ({
  ftk: other.friends_tk,
  mark_name: friendshipOf(viewer, other)?.names[viewer.friends_tk] || other.true_name || other.nick_name,
  nick_name: other.nick_name,
  true_name: other.true_name,
  avatar_img: other.avatar_img,
  mobile: other.mobile,
  area: areaOf(other),
  platform_id: 1,
})

/** In a group everybody chooses how they are called there. */
export const nameIn = ({ names }: Group, { friends_tk, nick_name }: Member) => names[friends_tk] || nick_name

export const asEntry = ({ gtk, group_id, group_name, group_img, group_notice, create_time }: Group) => ({
  gtk,
  group_id,
  group_name,
  group_img,
  group_notice,
  create_time,
})
