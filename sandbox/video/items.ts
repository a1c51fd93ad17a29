/** Videos and the people who make them, as the app's calls hold them. */
import { oneOf } from '../basics/draws'
import type { Call } from '../server/calls'
import { type Member, memberByTk } from '../world/members'
import { LEVELS, nodeOf } from '../world/tree'
import { likesVideo, total, type Video } from '../world/videos'
import { commentsOf } from './comments'

/**
 * Works for guests too, since the visitor may be missing. Counts are taken afresh each time, and
 * some go out as text. Counting the comments goes through `commentsOf`, which draws and keeps them
 * on the first request, so that they can then be found by id.
 */
export const itemOf = (video: Video, { visitor, origin }: Pick<Call, 'visitor' | 'origin'>) => {
  const { nick_name, avatar_img } = memberByTk(video.ftk)
  return {
    id: video.id,
    video_name: video.title,
    type_name: video.type_name,
    video_img: `${origin}/files/${video.cover}`,
    video_url: `${origin}/files/${video.film}`,
    ftk: video.ftk,
    nick_name,
    avatar_img,
    is_like: likesVideo(video, visitor) ? 1 : 0,
    like_count: `${video.likes.length}`,
    leave_msg_count: `${commentsOf(video).length}`,
    coin_num: `${total(video.gifts)}`,
    play_count: video.play_count,
    is_verify: { waiting: 0, passed: 1, refused: 2 }[video.state],
    is_election: video.isElected ? 1 : 0,
  }
}

/**
 * Drawn by the member's id in `profileOf`, and for planners only. A change to this list may give
 * planners another introduction than before.
 */
const INTROS = ['每天一分钟，把家里的账理清楚', '只讲听得懂的', '做一个让家人放心的理财师', '']

/** Planners introduce themselves. */
export const profileOf = (member: Member) => ({
  ftk: member.friends_tk,
  nick_name: member.nick_name,
  avatar_img: member.avatar_img,
  user_intro: nodeOf(member, 'planner') ? oneOf(INTROS, member.id, 'user_intro') : '',
})

/** 0 to 3, and 0 for who is no planner. */
export const levelOf = (member: Member) => LEVELS.indexOf(nodeOf(member, 'planner')?.level ?? 'trainee')
