/**
 * Short videos: `id`, the author's chat key `ftk`, title, cover and film, who likes them, and the coins they were
 * given. All of them show a few films, each under a cover from the same photograph.
 */
import { between, newId } from '../basics/draws'
import { refuse } from '../basics/refusal'
import { daysAgo, sometimeSince } from '../basics/times'
import { titled } from '../pictures/drawings'
import { moveCoins, purseOf } from './coins'
import { type Member, memberByTk, members, settled, wang } from './members'

/** What somebody gave to a video or to its author. */
export interface Deed {
  /** Chat key. */
  by: string
  /** Coins; 1 for a like. */
  count: number
  time: string
}

export interface Video {
  id: number
  ftk: string
  title: string
  /** After `img_url`. */
  cover: string
  film: string
  type_name: '理财知识' | '音乐' | '微电影'
  state: 'waiting' | 'passed' | 'refused'
  likes: Deed[]
  gifts: Deed[]
  play_count: number
  /** Asks for a seat in the council with it. */
  isElected: boolean
  create_time: string
}

export const videos: Video[] = []

export const videoBy = (id: unknown) => videos.find((video) => video.id === Number(id)) ?? refuse('视频不存在或已删除')
export const videosOf = ({ friends_tk }: Member) => videos.filter(({ ftk }) => ftk === friends_tk)

export const total = (deeds: Deed[]) => deeds.reduce((sum, { count }) => sum + count, 0)
export const deed = ({ friends_tk }: Member, count = 1): Deed => ({ by: friends_tk, count, time: daysAgo(0) })

/** Waits for the organisation at first. */
export function publish(author: Member, known: Pick<Video, 'title' | 'film'>): Video {
  const id = newId()
  const video: Video = {
    id,
    ftk: author.friends_tk,
    cover: titled(known.title),
    type_name: '理财知识',
    state: 'waiting',
    likes: [],
    gifts: [],
    play_count: 0,
    isElected: false,
    create_time: daysAgo(0),
    ...known,
  }
  videos.unshift(video)
  return video
}

export const removeVideo = (video: Video) => videos.splice(videos.indexOf(video), 1)

export const likesVideo = (video: Video, member?: Member) => video.likes.some(({ by }) => by === member?.friends_tk)

/** Likes it, or no longer. */
export function like(video: Video, member: Member) {
  if (likesVideo(video, member)) video.likes = video.likes.filter(({ by }) => by !== member.friends_tk)
  else video.likes.push(deed(member))
}

export function reward(video: Video, member: Member, coins: number) {
  const author = memberByTk(video.ftk)
  if (author === member) refuse('不可给自己打赏')
  moveCoins(purseOf(member), purseOf(author), coins, '视频打赏', { remark: `《${video.title}》` })
  video.gifts.push(deed(member, coins))
}

/** The photographs that there are films of. */
const FILMS = ['dandelions', 'dogs', 'drum', 'mountain', 'sunrise']
const TITLES = {
  理财知识: [
    ...'三分钟看懂年金 家庭保单怎么配 应急金留多少 退休账户怎么算 基金定投的误区 看懂一张财务报表'.split(' '),
    ...'负债也要排顺序 给孩子的第一堂理财课 买房前先算这笔账 如何识别虚假投资 新手理财三步走'.split(' '),
    ...'医疗险和重疾险 一家人怎样开一次账本会 慢慢来，先留出六个月的备用金 记账第一周最难'.split(' '),
    ...'父母的养老钱放在哪里 年终奖先做这三件事 什么时候该换一份保单 复利，用一张纸讲明白'.split(' '),
  ],
  音乐: '山谷里的早晨 慢板 一首写给秋天的歌 鼓点与心跳 听见蒲公英 傍晚六点'.split(' '),
  微电影: '两只小狗的约定 爷爷的存折 日出之前 第一份工资 山那边的小店 一封没寄出的信'.split(' '),
}
const TYPES = ['理财知识', '理财知识', '理财知识', '音乐', '理财知识', '微电影'] as const
const CHAPTERS = ['', '（二）', '（三）', '（四）', '（五）', '（六）', '（七）', '（八）', '（九）', '（十）']

/** So many members, each once, at times after the video came. */
function given(count: number, id: number, field: string, since: string, coins = false): Deed[] {
  const fans = settled
  const start = between(0, fans.length - 1, id, field)
  return Array.from({ length: count }, (_, i) => ({
    by: fans[(start + i * 7) % fans.length].friends_tk,
    count: coins ? between(1, 20, id + i, 'coins') : 1,
    time: sometimeSince(since, `${id}/${i}`, field),
  }))
}

const places = new Map<string, number>()
for (let i = 0; i < 120; i++) {
  const id = 301 + i
  const type_name = TYPES[i % TYPES.length]
  const place = places.get(type_name) ?? 0
  places.set(type_name, place + 1)
  const titles = TITLES[type_name]
  // Every fifth is by 王芳, the others by planners.
  const author = i % 5 ? members[66 + (i % 30)] : wang
  const create_time = i % 4 ? sometimeSince('2026-01-01 09:00:00', id, 'published') : daysAgo(1 + i / 4, 9 + (i % 11))
  // Neither neighbours, nor one author's, nor the newest show the same.
  const film = FILMS[(i + 2 * Math.floor(i / 5)) % FILMS.length]
  videos.push({
    id,
    ftk: author.friends_tk,
    title: titles[place % titles.length] + CHAPTERS[Math.floor(place / titles.length)],
    cover: `videos/${film}-${1 + (Math.floor(i / 2) % 2)}.webp`,
    film: `videos/${film}.webm`,
    type_name,
    state: author === wang && i % 3 === 2 ? (i % 2 ? 'waiting' : 'refused') : 'passed',
    likes: given(between(0, 60, id, 'likes'), id, 'likes', create_time),
    gifts: given(between(0, 9, id, 'gifts'), id, 'gifts', create_time, true),
    play_count: between(80, 4000, id, 'plays'),
    isElected: false,
    create_time,
  })
}
