/** What members write about a video, and what they answer each other. There are two levels only. */
import { ref, watch } from 'vue'
import { silent } from '../../common/change'
import { once } from '../../common/flow'
import { usePage } from '../../common/page'
import { entriesOf, type Reply } from '../../common/server/reply'
import { member } from '../../common/server/session'
import { settings } from '../../common/shared/settings'
import { written } from '../../common/text/written'
import { signedIn } from '../../ui/menus/entry'
import { raised, type Video } from '../videos'
import { marked } from './marked'

export interface Answer {
  id: number | string
  nick_name: string
  avatar_img?: string
  /** For whom it is, then the text: see `marked.ts`. */
  content: string
}
export interface Comment extends Answer {
  down_count?: number | string
  /** Those that are shown; none while they are folded. */
  answers?: Answer[]
}

/** Who is answered, and the comment that the answer goes to. */
interface Addressee {
  name: string
  comment: Comment
}

/**
 * Members write what they like, and not all have a nickname. What is neither text nor number is empty: one such entry would
 * take all others with it.
 */
const readable = <T extends Answer>(entry: T): T => ({
  ...entry,
  nick_name: written(entry.nick_name),
  content: written(entry.content),
})

const call = (action: string) => `${settings.new_lanqi}video/Index/${action}`

/** What stands in the field before an answer. */
const before = (name: string) => `回复${name}: `

/**
 * `said` hears of what the member has just written: a comment, or an answer to it; `unsure` when nobody knows whether a
 * comment arrived.
 */
export function useComments(
  video: () => Video,
  given: () => readonly Comment[],
  said: (comment: Comment, answer?: Answer) => void,
  unsure: () => void,
) {
  const page = usePage()
  const { ask, change, toast } = page
  const comments = ref<Comment[]>([])
  const text = ref('')
  const addressee = ref<Addressee>()

  const count = (on: Video) => {
    on.leave_msg_count = raised(on.leave_msg_count, 1)
  }
  function endAnswer() {
    text.value = ''
    addressee.value = undefined
  }
  /** A comment whose reply was lost, and what stood there before it. */
  let doubt: { on: Video; content: string; known: Set<string> } | undefined
  /** What was typed about the other videos: it stands in the field again with their comments. */
  const drafts = new Map<Video, [text: string, to?: Addressee]>()
  watch(
    [given, video],
    ([list, on], [, before]) => {
      comments.value = list.map(readable)
      if (before && before !== on) {
        drafts.set(before, [text.value, addressee.value])
        ;[text.value, addressee.value] = drafts.get(on) ?? ['']
      }
      const to = addressee.value
      if (to) to.comment = comments.value.find(({ id }) => id === to.comment.id) ?? to.comment

      const sent = doubt
      const isSent = ({ content, id }: Comment) => content === sent?.content && !sent.known.has(`${id}`)
      if (sent?.on !== on || !comments.value.some(isSent)) return
      doubt = undefined
      count(on)
      if (text.value === sent.content) text.value = ''
    },
    { immediate: true },
  )
  watch(text, (now) => {
    if (addressee.value && now.length < before(addressee.value.name).length) endAnswer()
  })

  function answer(comment: Comment, { nick_name: name }: Answer = comment) {
    addressee.value = { name, comment }
    text.value = before(name)
  }

  async function openAnswers(comment: Comment) {
    const reply = await ask(call('second_comment'), { a_id: comment.id }, { wait: true })
    if (reply?.ok) comment.answers = entriesOf<Answer>(reply.data).map(readable)
    return reply?.ok
  }

  /** Another comment on the same video is no repetition. */
  const aboutText = (content: string) => `comment on ${video().id}: ${content}`

  async function sendComment({ nick_name, avatar_img, friends_tk: ftk }: NonNullable<ReturnType<typeof member>>) {
    const [content, to] = [text.value, video()]
    const fields = { video_id: to.id, content, level: 0, ftk }
    const known = new Set(comments.value.map(({ id }) => `${id}`))
    function changed(reply?: Reply) {
      doubt = reply ? undefined : { on: to, content, known }
      if (!reply) unsure()
    }
    const how = { changed, about: aboutText(content), done: silent, seenIn: '评论' }
    const reply = await change(call('comment_create'), fields, how)
    if (!reply) return
    count(to)
    comments.value.unshift(readable({ id: reply.id, nick_name, avatar_img, content }))
    text.value = ''
    said(comments.value[0])
  }

  async function sendAnswer({ name, comment }: Addressee, ftk: string) {
    const start = before(name)
    if (text.value.trim() === start.trim()) return toast('请输入想回复的内容')
    const typed = text.value.startsWith(start) ? text.value.slice(start.length) : text.value
    const content = marked(name, `: ${typed}`)
    const fields = { video_id: video().id, a_id: comment.id, content, level: 1, ftk }
    /** After a lost reply only the list knows whether it has arrived. */
    async function changed(reply?: Reply) {
      await openAnswers(comment)
      const sent = comment.answers?.findLast((one) => one.content === content)
      if (!reply && !sent) return
      endAnswer()
      said(comment, sent ?? comment)
    }
    const how = { changed, about: aboutText(content), done: silent, seenIn: '评论' }
    if (await change(call('comment_create'), fields, how)) endAnswer()
  }

  const [send] = once(async () => {
    if (!text.value.trim() || !signedIn(page)) return
    const me = member()
    if (me) await (addressee.value ? sendAnswer(addressee.value, me.friends_tk) : sendComment(me))
  })

  return { comments, text, answer, openAnswers, send }
}
