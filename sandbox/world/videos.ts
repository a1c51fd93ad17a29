/**
 * Videos and live rooms: `id`, the author's chat key `ftk`, title and cover, who likes them, and the coins they were
 * given.
 */
import { between, newId, someOf } from '../basics/draws'
import { refuse } from '../basics/refusal'
import { sometimeSince } from '../basics/times'
import { poster } from '../pictures/drawings'
import { type Member, members, wang } from './members'

export interface Video {
  id: number
  kind: 'video' | 'live'
  ftk: string
  title: string
  /** After `img_url`. */
  cover: string
  type_name: string
  state: 'waiting' | 'passed' | 'refused'
  /** Chat keys. */
  likes: string[]
  coins: number
  play_count: number
  create_time: string
}

export const videos: Video[] = []

export const videoBy = (id: unknown) => videos.find((video) => video.id === Number(id)) ?? refuse('视频不存在或已删除')
export const videosOf = ({ friends_tk }: Member) => videos.filter(({ ftk }) => ftk === friends_tk)

export function publish(author: Member, known: Pick<Video, 'kind' | 'title' | 'type_name' | 'create_time'>): Video {
  const id = newId()
  const counts = { likes: [], coins: 0, play_count: 0 }
  const video: Video = { id, ftk: author.friends_tk, cover: poster(id), state: 'waiting', ...counts, ...known }
  videos.unshift(video)
  return video
}

export function like(video: Video, { friends_tk }: Member) {
  const place = video.likes.indexOf(friends_tk)
  if (place < 0) video.likes.push(friends_tk)
  else video.likes.splice(place, 1)
  return place < 0
}

const TITLES =
  '三分钟看懂年金 家庭保单怎么配 应急金留多少 退休账户怎么算 基金定投的误区 看懂一张财务报表 负债也要排顺序 给孩子的第一堂理财课 买房前先算这笔账 如何识别虚假投资 新手理财三步走 医疗险和重疾险'.split(
    ' ',
  )
for (let i = 0; i < 36; i++) {
  const id = 301 + i
  // Every third is by 王芳, the others by planners.
  const author = i % 3 ? members[66 + (i % 30)] : wang
  videos.push({
    id,
    kind: 'video',
    ftk: author.friends_tk,
    title: TITLES[i % TITLES.length],
    cover: poster(id),
    type_name: '理财知识',
    state: 'passed',
    likes: someOf(members.slice(3, 950), between(0, 60, id, 'likes'), id, 'likes').map(({ friends_tk }) => friends_tk),
    coins: between(0, 90, id, 'coins'),
    play_count: between(80, 4000, id, 'plays'),
    create_time: sometimeSince('2026-01-01 09:00:00', id, 'published'),
  })
}
