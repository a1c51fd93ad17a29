/** Films by lecturers, each with a player of its own, and what members say about them. */
import { between, oneOf } from '../basics/draws'
import { escapeHtml, photo } from '../pictures/drawings'
import { type Call, type Calls, type Changes, refuse } from '../server/calls'
import type { Subsystem } from '../server/subsystem'
import { type Member, members } from '../world/members'

interface Comment {
  author: Member
  /**
   * Counts towards the average in all_score; getComment does not send it.
   */
  score: number
  content: string
}

interface Course {
  /**
   * Place in COURSES plus one. The film's file name and the poster are built from it, so
   * reordering COURSES pairs titles with other films.
   */
  id: number
  title: string
  about: string
  lecturer: Member
  comments: Comment[]
}

/** Title and contents. */
const COURSES = [
  [
    '第一次见客户：先听，再算',
    '前十五分钟只问不答：目标、期限、顾虑。课程用三段对话示范怎样提问，怎样复述，什么时候才打开计算器。',
  ],
  ['慢慢来：给家里留出六个月的备用金', '备用金先于投资。从记账开始，一步步算出每月的必要开支，再决定这笔钱放在哪里。'],
  ['一张图看懂家庭资产', '把房子、存款、保单和负债画在同一张图上，客户自己就能看出哪里太重，哪里空着。'],
  ['怎样把风险讲清楚', '不说“基本没有风险”，而说“最坏会怎样、多久能恢复”。附十个可以直接使用的例句。'],
  ['讲课前的一小时', '检查场地、准备案例、写下三句必须说的话。给第一次站上讲台的讲师。'],
]
const OPINIONS = [
  '讲得很清楚，已经用在客户身上了。',
  '例子很实用，希望有续集。',
  '节奏刚好，适合新人。',
  '看了两遍，记了不少笔记。',
]

const people = members.filter(({ isVerified }) => isVerified)
const courses = COURSES.map(([title, about], place): Course => {
  const id = place + 1
  // Takes a verified member by index, up to 700, so the list has to be longer than that: a missing
  // lecturer would break sent, which reads the picture and name. The lecturer uses -1 as n, which
  // no comment has, and so gets a key of their own.
  const author = (n: number) => people[between(60, 700, `${id}/${n}`, 'author')]
  const comment = (_: unknown, n: number) => ({
    author: author(n),
    score: between(3, 5, `${id}/${n}`, 'score'),
    content: OPINIONS[(id + n) % OPINIONS.length],
  })
  // Odd courses start with four comments, even ones with three. OPINIONS has four entries and is
  // read from (id + n) % 4, so course 1 takes places 1, 2, 3, 0 and no course starts with the same
  // words twice.
  return { id, title, about, lecturer: author(-1), comments: Array.from({ length: 3 + (id % 2) }, comment) }
})
/**
 * A missing or non-numeric id becomes NaN, which equals no course id, and is refused like an
 * unknown number.
 */
const courseBy = (id: unknown) => courses.find((course) => course.id === Number(id)) ?? refuse('视频不存在')

/**
 * Never divides by zero: a course starts with at least three comments and they are only added to.
 * Scores of 5, 4 and 4 give "4.3".
 */
const averageOf = ({ comments }: Course) =>
  (comments.reduce((sum, { score }) => sum + score, 0) / comments.length).toFixed(1)

const sent = (course: Course, { origin }: Call) => ({
  id: course.id,
  title: course.title,
  content_url: `<iframe src="${origin}/services/player/${course.id}" frameborder="0" allowfullscreen></iframe>`,
  price: '免费',
  all_score: averageOf(course),
  click_num: between(200, 3000, course.id, 'click_num'),
  video_introduce: course.about,
  avatar_img: course.lecturer.avatar_img,
  true_name: course.lecturer.true_name,
  lector_introduce: `从业${between(6, 18, course.id, 'years')}年，${oneOf(['擅长家庭资产规划', '专注客户沟通', '长期辅导新人'], course.id, 'field')}。`,
})

export const calls: Calls = {
  'sappUrl/tavoapp/VbxyLectorCourseware/getVidor': (call) => ({ data: courses.map((course) => sent(course, call)) }),
  'sappUrl/tavoapp/VbxyLectorCourseware/getVidorShow': (call) => ({ data: sent(courseBy(call.fields.id), call) }),
  'sappUrl/tavoapp/VbxyLectorCourseware/getComment': ({ fields }) => ({
    data: courseBy(fields.id).comments.map(({ author, content }) => ({
      avatar_img: author.avatar_img,
      true_name: author.true_name,
      content,
    })),
  }),
  'sappUrl/tavoapp/VbxyLectorCourseware/userScore': ({ fields, member: author }) => {
    const content = `${fields.content ?? ''}`.trim() || refuse('请填写评论内容')
    // A missing, non-numeric or zero score counts as 5; other numbers are held between 1 and 5, so
    // 9 becomes 5 and -2 becomes 1.
    const score = Math.min(5, Math.max(1, Number(fields.score) || 5))
    // Goes to the front, so the newest comment is listed first, and the next average includes its
    // score.
    courseBy(fields.id).comments.unshift({ author, content, score })
    return { msg: '评论成功' }
  },
}

export const changes: Changes = {
  'sappUrl/tavoapp/VbxyLectorCourseware/userScore': 'id score content',
}

export const routes: Subsystem['routes'] = {
  /** The player of a film, for a frame. */
  'services/player/'(_request, response, below) {
    const { id, title } = courseBy(below)
    // Everything is forbidden but what the page uses: video, poster, inline style and, added
    // below, inline script. Without the script permission, also needed in the sandbox entry, the
    // play button would do nothing.
    const allowed = ["default-src 'none'", 'media-src *', 'img-src *', "style-src 'unsafe-inline'"]
    response
      .setHeader('content-type', 'text/html; charset=utf-8')
      .setHeader(
        'content-security-policy',
        [...allowed, "script-src 'unsafe-inline'", 'sandbox allow-scripts'].join(';'),
      )
      .end(`<!doctype html>
<meta charset="utf-8">
<title>${escapeHtml(title)}</title>
<style>
  body { margin: 0; background: #10171d }
  video, button { position: absolute; width: 100%; height: 100%; border: 0; object-fit: cover }
  button { background: none; cursor: pointer }
  path { fill: #0f766e }
</style>
<video src="/files/videos/wide/${id}.mp4" poster="/files/${photo(`课程${id}`)}" playsinline preload="none"></video>
<button aria-label="播放"><svg viewBox="0 0 56 56" width="56"><circle cx="28" cy="28" r="28" fill="#fff"/><path d="M22 17v22l18-11z"/></svg></button>
<script>
  const film = document.querySelector('video')
  document.querySelector('button').onclick = ({ currentTarget }) => {
    currentTarget.remove()
    film.controls = true
    film.play()
  }
</script>
`)
  },
}
