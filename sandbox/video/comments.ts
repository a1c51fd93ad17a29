/** What members write about videos, and what others answer. Newest first. */
import { between, newId, oneOf } from '../basics/draws'
import { type Calls, type Changes, refuse } from '../server/calls'
import { type Member, memberByTk, members } from '../world/members'
import { type Video, videoBy } from '../world/videos'

interface Comment {
  id: number
  /** The author's chat key. */
  by: string
  content: string
  /**
   * Answers cannot be answered themselves: there is one level below a comment.
   */
  replies: Omit<Comment, 'replies'>[]
}

const TEXTS = [
  '「先留出六个月的开支」这一句，我记在冰箱门上了',
  '请问备用金放在哪里比较合适？',
  '每天一条，讲得很清楚',
  '转给爸妈看了，他们也听懂了',
  '这个画面太美了，在哪里拍的？',
  '能不能再讲讲孩子的教育金？',
  '收藏了，周末一家人一起看',
  '例子就是我们家，哈哈',
]
const ANSWERS = ['谢谢支持！', '随时取得出来的地方，收益放在第二位', '下一期就讲这个', '杭州西郊，早上六点']

/**
 * The key is the video object itself, not its id, so a copy of a video would get comments of its
 * own.
 */
const kept = new Map<Video, Comment[]>()

/** Those of the first videos are drawn when they are first asked for. */
export function commentsOf(video: Video): Comment[] {
  // Videos with an id above 10,000 begin without comments, the others with drawn ones.
  const known = kept.get(video) ?? (video.id > 10_000 ? [] : sample(video))
  // The array must be kept before it is handed out, because new comments are put into this very
  // array. Otherwise they would be gone at the next call.
  kept.set(video, known)
  return known
}

/**
 * Ids come from the video's: the comment at index 3 of video 12 is 1203 and its answer 1253. This
 * holds while a video has fewer than 50 drawn comments. An answer is kept only when the draw for
 * `replies` gives 0.
 */
const sample = ({ id, ftk }: Video) =>
  Array.from({ length: between(0, 8, id, 'comments') }, (_, i): Comment => {
    const by = members[between(3, 900, `${id}/${i}`, 'by')]
    const answer = { id: id * 100 + i + 50, by: ftk, content: marked(by, oneOf(ANSWERS, `${id}/${i}`, 'answer')) }
    return {
      id: id * 100 + i,
      by: by.friends_tk,
      content: TEXTS[(id + i) % TEXTS.length],
      replies: between(0, 2, `${id}/${i}`, 'replies') ? [] : [answer],
    }
  })

/** An answer says whom it is for, as the app writes it. */
const marked = ({ nick_name }: Member, text: string) => `<span class='reply_man'>@${nick_name}</span>: ${text}`

/**
 * Searches what `commentsOf` has kept so far, so the comments of a video must have been asked for
 * once before one can be found by its id. Answers are not searched.
 */
const commentBy = (id: unknown) =>
  [...kept.values()].flat().find((comment) => comment.id === Number(id)) ?? refuse('评论不存在')

const written = ({ id, by, content }: Omit<Comment, 'replies'>) => {
  const { nick_name, avatar_img } = memberByTk(by)
  return { id, nick_name, avatar_img, content }
}

export const calls: Calls = {
  'new_lanqi/video/Index/comment': ({ fields }) => ({
    data: commentsOf(videoBy(fields.video_id)).map((comment) => ({
      ...written(comment),
      down_count: comment.replies.length,
    })),
  }),
  'new_lanqi/video/Index/second_comment': ({ fields }) => ({ data: commentBy(fields.a_id).replies.map(written) }),
  'new_lanqi/video/Index/comment_create'({ fields, member }) {
    if (!fields.content) refuse('请输入内容')
    const comment = { id: newId(), by: member.friends_tk, content: fields.content }
    // An answer goes to the end, so that a conversation reads downwards. A comment goes to the
    // front, where the newest belongs.
    if (fields.level === '1') commentBy(fields.a_id).replies.push(comment)
    else commentsOf(videoBy(fields.video_id)).unshift({ ...comment, replies: [] })
    return { id: comment.id }
  },
}

export const changes: Changes = {
  'new_lanqi/video/Index/comment_create': 'video_id a_id content level ftk',
}
