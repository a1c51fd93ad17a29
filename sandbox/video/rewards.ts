/** Films that pay for being watched to their end. */
import { createHash, randomBytes, randomInt } from 'node:crypto'
import { photo } from '../pictures/drawings'
import { type Calls, type Changes, each, refuse } from '../server/calls'
import { grantCoins, purseOf } from '../world/coins'

const FILMS = ['认识沐辰币：从签到到交易', '一家企业怎样在这里成长', '理财师的一天'].map((title, i) => ({
  id: i + 1,
  title,
  cover: photo(`${['sunrise', 'drum', 'dandelions'][i]}-reward`),
  coins: 5,
}))
const filmBy = (id: unknown) => FILMS.find((film) => film.id === Number(id)) ?? refuse('视频不存在')

interface Viewing {
  film: number
  began: number
  /**
   * Missing until the challenge has been asked for. Without it no reward can be claimed.
   */
  answer?: string
}

/**
 * By the token that `get_video_controller` hands out. An entry lasts until its reward is claimed,
 * with or without success.
 */
const viewings = new Map<string, Viewing>()
/**
 * Ids of the films for which a member has already been paid.
 */
const seenBy = each(() => new Set<number>())
/** The shortest film, in ms, less what loading takes. */
const SHORTEST = 5000

const viewingOf = (tk: unknown, film: unknown) => {
  const viewing = viewings.get(`${tk}`)
  // The token must belong to the film named. An unknown token fails here as well.
  return viewing?.film === Number(film) ? viewing : refuse('观看记录无效，请重新打开视频')
}

const base64 = (text: string) => Buffer.from(text).toString('base64')
const md5 = (text: string) => createHash('md5').update(text).digest('hex')
/**
 * Feeds each result into the next round. With a count of 0 the text comes back unchanged.
 */
const times = (count: number, text: string, change: (text: string) => string) =>
  Array.from({ length: count }).reduce((now: string) => change(now), text)

/** A text in which two digits say how often it is to be encoded. */
function challenge() {
  // The digits are blanked out so that the two set below are the only ones among the 48 signs.
  const signs = [...randomBytes(24).toString('hex').replace(/\d/g, 'x')]
  // `randomInt` leaves out its upper limit: `b` is 0 to 19 and `c` 24 to 43, so they never meet.
  // The two counts below are 0 to 3.
  const [b, c] = [randomInt(0, 20), randomInt(24, 44)]
  const [n, m] = [randomInt(0, 4), randomInt(0, 4)]
  signs[b] = `${n}`
  signs[c] = `${m}`
  const a = signs.join('')
  // Base64 goes first, n times, then MD5, m times. With n = 2 and m = 1 the answer is the MD5 of
  // the text encoded twice.
  return { a, b, c, answer: times(m, times(n, a, base64), md5) }
}

export const calls: Calls = {
  'sappUrl3/tavoapp/VbPromotionalVideo/get_video': ({ origin }) => ({
    data: FILMS.map(({ id, title, cover }) => ({
      id,
      title,
      thumb_url: `${origin}/files/${cover}`,
      video_url: `${origin}/files/videos/wide/${id}.mp4`,
    })),
  }),
  'sappUrl3/tavoapp/VbPromotionalVideo/get_video_controller'({ fields }) {
    const tk = randomBytes(12).toString('hex')
    viewings.set(tk, { film: filmBy(fields.type_id).id, began: Date.now() })
    return { data: tk }
  },
  'sappUrl3/tavoapp/VbPromotionalVideo/get_video_controller_r'({ fields }) {
    const viewing = viewingOf(fields.tk, fields.type_id)
    // The answer is taken out of the reply and stays here. Asking again replaces it, and the
    // earlier text no longer counts.
    const { answer, ...data } = challenge()
    viewing.answer = answer
    return { data }
  },
  'sappUrl3/tavoapp/VbPromotionalVideo/index'({ fields, member }) {
    const { answer, began, film } = viewingOf(fields.tk, fields.v_id)
    // Removed before the checks, so a token is good for one attempt. After a wrong answer or a
    // claim that came too early, the viewer begins again with a new token.
    viewings.delete(fields.tk)
    if (!answer || answer !== fields.v_salt) refuse('校验失败，未能领取奖励')
    // Measured from when the token was handed out, by the server's clock.
    if (Date.now() - began < SHORTEST) refuse('请完整观看视频')
    if (seenBy(member).has(film)) refuse('您已领取过该视频的奖励')
    // Noted before the coins are granted. Nothing waits between the check and this line, so two
    // claims at once cannot both pass.
    seenBy(member).add(film)
    const { coins, title } = filmBy(film)
    grantCoins(purseOf(member), coins, '视频奖励', { remark: `《${title}》` })
    return { msg: `观看完成，获得${coins}枚沐辰币` }
  },
}

export const changes: Changes = {
  'sappUrl3/tavoapp/VbPromotionalVideo/index': 'v_id tk v_salt',
}
