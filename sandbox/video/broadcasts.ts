/** Live broadcasts: who gives them, when, and whether they are on air. */
import { between, newId } from '../basics/draws'
import { refuse } from '../basics/refusal'
import { daysAgo, written } from '../basics/times'
import { photo } from '../pictures/drawings'
import { type Member, memberByTk, members, wang } from '../world/members'
import type { Deed } from '../world/videos'
import { isPushed } from './streams'

export interface Broadcast {
  id: number
  /** The broadcaster's chat key. */
  ftk: string
  title: string
  kind: 'planner' | 'official' | 'classroom'
  /** After `new_lanqi`; empty when there is none. */
  cover: string
  start_time: string
  end_time: string
  minutes: number
  gifts: Deed[]
  /** The most that ever watched at once. */
  most: number
  /** Shown over and over, by the samples that are always on air. */
  film?: string
}

/** Newest first. */
export const broadcasts: Broadcast[] = []

export const broadcastBy = (id: unknown) =>
  broadcasts.find((broadcast) => broadcast.id === Number(id)) ?? refuse('直播不存在')
export const broadcastsOf = ({ friends_tk }: Member) => broadcasts.filter(({ ftk }) => ftk === friends_tk)

export const isOnAir = ({ id, film }: Broadcast) => !!film || isPushed(id)
export const isOver = (broadcast: Broadcast) => !isOnAir(broadcast) && broadcast.end_time < daysAgo(0)

/** When it ends, so many minutes after it began. */
const endOf = (start: string, minutes: number) =>
  written(new Date(Date.parse(start.replace(' ', 'T')) + minutes * 60_000))

export function announce(
  { friends_tk: ftk }: Member,
  known: Pick<Broadcast, 'title' | 'start_time' | 'minutes'> & Partial<Broadcast>,
) {
  const end_time = endOf(known.start_time, known.minutes)
  const broadcast: Broadcast = { id: newId(), ftk, kind: 'planner', cover: '', end_time, gifts: [], most: 0, ...known }
  broadcasts.unshift(broadcast)
  return broadcast
}

const TITLES =
  '年末家庭账本直播答疑 新年第一课：给孩子讲钱 第四季度市场回顾 保险合同里最容易漏看的三行字 备用金问答夜 周五理财直播 从零开始看财报'.split(
    ' ',
  )
const minutesFromNow = (minutes: number) => written(new Date(Date.now() + minutes * 60_000))
const FILMS = ['dogs', 'drum', 'mountain', 'dandelions', 'sunrise']

/** Some planners are on air, others have only announced it. */
for (let i = 0; i < 34; i++) {
  const id = 410 + i
  const isClass = i % 6 === 2
  const isOfficial = i % 6 === 4
  const isWaiting = i % 5 === 3
  const film = FILMS[i % FILMS.length]
  announce(members[67 + i], {
    id,
    title: TITLES[i % TITLES.length],
    kind: isClass ? 'classroom' : isOfficial ? 'official' : 'planner',
    cover: i % 4 && (isClass || isOfficial) ? photo(`${film}-${id}`) : '',
    start_time: minutesFromNow(isWaiting ? 60 + i * 30 : -between(5, 80, id, 'since')),
    minutes: 120,
    most: between(20, 900, id, 'most'),
    gifts: [{ by: wang.friends_tk, count: between(1, 50, id, 'coins'), time: daysAgo(0) }],
    film: isWaiting ? undefined : `videos/${film}.webm`,
  })
}

/** 王芳 is on air, can begin another one at once, and has ended some. */
for (const [i, title] of TITLES.slice(0, 4).entries())
  announce(wang, { id: 403 + i, title, start_time: daysAgo(i * 9 + 2, 20), minutes: 60, most: 100 + i * 37 })
announce(wang, { id: 402, title: '我的直播', start_time: minutesFromNow(-5), minutes: 120 })
announce(wang, {
  id: 401,
  title: '周五理财直播',
  start_time: minutesFromNow(-30),
  minutes: 600,
  most: 88,
  film: 'videos/dogs.webm',
})

export const broadcasterOf = ({ ftk }: Broadcast) => memberByTk(ftk)
