/** The member's own place among the videos, and those of others. */
import { type Call, type Calls, type Changes, pageOf, refuse } from '../server/calls'
import { type Member, memberByTk } from '../world/members'
import { nodeOf } from '../world/tree'
import { likesVideo, removeVideo, type Video, videoBy, videos, videosOf } from '../world/videos'
import { broadcastsOf, isOnAir } from './broadcasts'
import { fansOf, follow, followedBy, isFollowing } from './follows'
import { itemOf, levelOf, profileOf } from './items'
import { roomOf } from './live'

/**
 * Adds up the likes of the member's videos whatever their state: two videos with 3 and 4 likes
 * give 7, no videos give 0.
 */
const likesOf = (member: Member) => videosOf(member).reduce((sum, { likes }) => sum + likes.length, 0)

/**
 * Turns a way of listing videos into a handler. The page is cut before itemOf runs, so only the
 * videos of that page are converted.
 */
const items = (list: (member: Member) => Video[]) => (call: Call) =>
  pageOf(list(call.member), call.fields.p).map((video) => itemOf(video, call))
/**
 * The same for members. profileOf goes to map directly, so a second parameter added to it would
 * receive the index.
 */
const people = (list: (member: Member) => Member[]) => (call: Call) =>
  pageOf(list(call.member), call.fields.p).map(profileOf)

/**
 * own, liked and followed read the same field p, so GZS/index with p = 2 answers with the second
 * page of each of the three lists.
 */
const own = items(videosOf)
/**
 * Likes are kept with the video, not the member, so this goes through the videos of everybody.
 */
const liked = items((member) => videos.filter((video) => likesVideo(video, member)))
const followed = people(followedBy)

/** A member changes only their own videos. */
function ownVideo({ fields, member }: Call) {
  const video = videoBy(fields.id)
  // Handlers call this before they change anything, so a refusal leaves the video as it was.
  return video.ftk === member.friends_tk ? video : refuse('这不是您的视频')
}

export const calls: Calls = {
  'new_lanqi/video/GZS/index': (call) => ({
    user: profileOf(call.member),
    data: own(call),
    concern: followed(call),
    like: liked(call),
    concern_count: fansOf(call.member).length,
    like_count: likesOf(call.member),
    // The council takes members of the standing committee.
    is_ls: nodeOf(call.member, 'standing') ? 1 : 0,
  }),
  'new_lanqi/video/GZS/my_videos': (call) => ({ data: own(call) }),
  'new_lanqi/video/GZS/my_concern': (call) => ({ data: followed(call) }),
  'new_lanqi/video/GZS/my_like_videos': (call) => ({ data: liked(call) }),
  'new_lanqi/video/GZS/my_fans': (call) => ({ data: people(fansOf)(call) }),
  'new_lanqi/video/GZS/reflush_user': ({ member }) => ({ msg: `${member.nick_name}，您的信息已是最新` }),
  'new_lanqi/video/GZS/is_election'(call) {
    ownVideo(call).isElected = true
    return { msg: '已提交，请等待理事会评选' }
  },
  'new_lanqi/video/GZS/my_video_dis'(call) {
    removeVideo(ownVideo(call))
    return { msg: '删除成功' }
  },
  'new_lanqi/video/VideoUser/index'(call) {
    // The author is named by ftk, while the one who looks is the visitor, who may be missing;
    // is_concern is then 0. Refused videos are left out of data, but their likes still count in
    // like_count.
    const author = memberByTk(call.fields.ftk)
    const { visitor } = call
    return {
      user: profileOf(author),
      data: videosOf(author)
        .filter(({ state }) => state !== 'refused')
        .map((video) => itemOf(video, call)),
      data2: broadcastsOf(author)
        .filter(isOnAir)
        .map((broadcast) => roomOf(broadcast, call)),
      is_concern: visitor && isFollowing(visitor, author) ? 1 : 0,
      concern_count: fansOf(author).length,
      like_count: likesOf(author),
      lcs_level: levelOf(author),
    }
  },
  'new_lanqi/video/VideoUser/concern_user'({ fields, member }) {
    const author = memberByTk(fields.ftk)
    // Compares the objects themselves, so memberByTk has to return the same object that the call
    // carries. The follow below relies on refuse not returning.
    if (author === member) refuse('不能关注自己')
    follow(member, author)
  },
}

/**
 * The keys have to match those of calls, and the words after them are the fields its handler
 * reads, such as id for ownVideo.
 */
export const changes: Changes = {
  'new_lanqi/video/GZS/reflush_user': '',
  'new_lanqi/video/GZS/is_election': 'id',
  'new_lanqi/video/GZS/my_video_dis': 'id',
  'new_lanqi/video/VideoUser/concern_user': 'aside: ftk',
}
