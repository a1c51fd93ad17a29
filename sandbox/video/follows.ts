/** Who follows whose videos. */
import { between, newId } from '../basics/draws'
import { daysAgo, sometimeSince } from '../basics/times'
import { li, type Member, memberByTk, members, wang } from '../world/members'

interface Follow {
  id: number
  /** Chat keys. */
  by: string
  /**
   * Whose videos are followed.
   */
  ftk: string
  time: string
}

/** Newest first. */
export const follows: Follow[] = []

export const fansOf = ({ friends_tk }: Member) =>
  follows.filter(({ ftk }) => ftk === friends_tk).map(({ by }) => memberByTk(by))
export const followedBy = ({ friends_tk }: Member) =>
  follows.filter(({ by }) => by === friends_tk).map(({ ftk }) => memberByTk(ftk))

const find = (by: Member, { friends_tk }: Member) =>
  follows.findIndex((follow) => follow.by === by.friends_tk && follow.ftk === friends_tk)

export const isFollowing = (by: Member, author: Member) => find(by, author) >= 0

/** Follows somebody, or no longer. */
export function follow(by: Member, author: Member) {
  // The same call does both: a second one takes back the first.
  const place = find(by, author)
  if (place >= 0) follows.splice(place, 1)
  else follows.unshift({ id: newId(), by: by.friends_tk, ftk: author.friends_tk, time: daysAgo(0) })
}

/**
 * Pushes without regard to time. The sorting at the end of the file restores the order, so it has
 * to stay behind the last `add`.
 */
const add = (by: Member, author: Member, i: number) =>
  follows.push({
    id: i,
    by: by.friends_tk,
    ftk: author.friends_tk,
    time: sometimeSince(daysAgo(60), `${by.id}/${i}`, 'follow'),
  })

/** The planners who make videos, and their fans. */
const authors = [wang, ...members.slice(66, 96)]
// Ids are made of the author's place and the fan's number. With at most 46 fans each they stay
// below 100 per author, and all of them below the 4000 used further down.
authors.forEach((author, place) => {
  const count = author === wang ? 46 : between(3, 40, author.id, 'fans')
  // Steps of 7 through 900 members meet nobody twice within an author's fans. For place 1 they
  // begin at index 234, then 241. The 3 skips the first three members.
  for (let i = 0; i < count; i++) add(members[((200 + place * 31 + i * 7) % 900) + 3], author, place * 100 + i)
})
add(li, wang, 4000)
for (const [i, author] of authors.slice(1, 14).entries()) add(wang, author, 4001 + i)
follows.sort((a, b) => b.time.localeCompare(a.time))
