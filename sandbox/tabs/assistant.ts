/** The voice assistant: it answers with a text and the sound of it, and the service that it names understands speech. */
import { text as readText } from 'node:stream/consumers'
import type { Calls } from '../server/calls'
import { send } from '../server/sending'
import type { Subsystem } from '../server/subsystem'

/**
 * Inlined as data URLs and keyed by the path as written here, so a lookup needs the './answers/'
 * in front and the extension behind.
 */
const sounds = import.meta.glob<string>('./answers/*.mp3', { query: '?inline', import: 'default', eager: true })
const robots = import.meta.glob<string>('./robots/*.png', { query: '?inline', import: 'default', eager: true })
/**
 * What follows the comma of a data URL. A missing sound or picture gives an empty string.
 */
const base64 = (address?: string) => address?.split(',')[1] ?? ''

/**
 * The first match wins, so the order counts: a question with both 币 and 考试 gets the answer about
 * coins. The last entry matches any character, a line break too, and has to stay last.
 */
const ANSWERS: [about: RegExp, sound: string, text: string][] = [
  [
    /沐辰币|签到|币/,
    'coins',
    '每日签到就能领。每周第一次 <b>1&nbsp;枚</b>，之后每次多 1 枚，签满一周共 <b>28&nbsp;枚</b>。',
  ],
  [/考试|考|理财师/, 'exam', '带上<b>身份证</b>和入场凭证，提前 20 分钟到考场。凭证在“会议管理”里，现场扫码即可。'],
  [/提现|到账|钱|资产/, 'money', '在“我的资产”里，点“现金资产”，就能申请提现，一般 <b>1 到 3 个工作日</b>到账。'],
  [/密码/, 'password', '在“我的”页面，点右上角的<b>设置</b>，就能修改登录密码。'],
  [/你好|您好/, 'hello', '你好！今天想了解什么？'],
  [/./s, 'unknown', '这个问题我还在学习。您可以换个说法，或者点“汇谈”，找在线客服。'],
]

/** What it understands, one after the other: nobody listens. */
const HEARD = ['沐辰币怎么得到？', '提现多久到账？', '考初级理财师要带什么？', '怎么修改登录密码？']
/**
 * One counter for all callers. It grows with each recording that is long enough, and the remainder
 * brings it back to the first sentence after the fourth.
 */
let heard = 0
/**
 * Handed out by get_answer and expected back by the speech route in x-auth-token.
 */
const KEY = 'sandbox-speech'

export const calls: Calls = {
  'new_lanqi/lingguo/CBSInte/get_answer': ({ fields, origin }) => {
    // Type 1 asks where speech is understood, not for an answer, so the question isn't looked at.
    if (`${fields.type}` === '1') return { url: `${origin}/services/speech`, header: KEY }
    // An empty question matches no pattern, not even the last, so the last entry is also the
    // fallback.
    const [, sound, msg] = ANSWERS.find(([about]) => about.test(`${fields.question}`)) ?? ANSWERS[ANSWERS.length - 1]
    return { msg, voice_data: base64(sounds[`./answers/${sound}.mp3`]) }
  },
  'sappUrl2/tavoapp/PublicRobotRearch/get_question': () => {},
  'sappUrl2/robotweb/Robot/is_open': () => {},
}

export const routes: Subsystem['routes'] = {
  /** Takes AMR only, and says nothing to a recording of less than half a second. */
  async 'services/speech'(request, response) {
    const { config, data = '' } = JSON.parse(await readText(request))
    const sound = Buffer.from(data, 'base64')
    // The token, the declared format and the first six bytes must all agree, since a recording can
    // be declared as AMR without being it.
    const isFine =
      request.headers['x-auth-token'] === KEY &&
      config?.audio_format === 'amr' &&
      sound.subarray(0, 6).toString() === '#!AMR\n'
    if (!isFine) return response.writeHead(400).end()
    // The length is that of the decoded bytes. A recording under 400 gets an empty text and
    // doesn't use up a sentence.
    const text = sound.length < 400 ? '' : HEARD[heard++ % HEARD.length]
    response.setHeader('content-type', 'application/json').end(JSON.stringify({ result: { text } }))
  },
  'img_url/robot/': (request, response, name) => {
    // An unknown name leaves `picture` undefined, and that is passed on to `send` in place of a
    // buffer.
    const picture = robots[`./robots/${name}`]
    send(request, response, name, picture && Buffer.from(base64(picture), 'base64'))
  },
}
