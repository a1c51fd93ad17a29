/** The coin grab: it starts a minute after a member has opened its page, and each may win once. */
import { between, drawn, someOf } from '../basics/draws'
import { written } from '../basics/times'
import { type Call, type Calls, type Changes, each, refuse } from '../server/calls'
import { htmlPage } from '../server/page_template'
import type { Subsystem } from '../server/subsystem'
import { grantCoins, purseOf } from '../world/coins'
import { type Member, settled } from '../world/members'

const WAIT = 60_000

/**
 * `starts` is in ms. A member begins with a round that is over, so the first `open` sets a start,
 * and a grab before that is refused.
 */
const stateOf = each(() => ({ starts: 0, isOver: true, grabs: 0 }))

/** Former rounds, and the one that goes on. */
const ROUNDS = ['中秋第一场', '国庆第一场', '国庆第二场', '圣诞第一场', '元旦第一场'].map((title, i) => ({
  id: i + 1,
  title,
}))
const now = ROUNDS.length
/**
 * Asks for 19 winners in round 1 and up to 23 in round 5. `win` adds those who play here to the
 * last list.
 */
const winners = new Map(
  ROUNDS.map(({ id }) => [
    id,
    someOf(settled.slice(0, 397), 18 + id, id, 'winners').map((member) => ({
      member,
      mcb_num: between(1, 88, `${id}/${member.id}`, 'won'),
    })),
  ]),
)

function ranks(id: number) {
  // Sorts a copy, since sort works in place and the kept list stays in the order of winning. Equal
  // sums get different ranks, in that same order.
  const won = [...(winners.get(id) ?? refuse('没有这一场'))].sort((one, other) => other.mcb_num - one.mcb_num)
  return won.map(({ member: { avatar_img, true_name, mobile }, mcb_num }, i) => ({
    rank: i + 1,
    avatar_img,
    true_name,
    mobile: mobile.replace(/^(\d{3})\d{4}/, '$1****'),
    mcb_num,
  }))
}

function open({ member, origin }: Call) {
  const state = stateOf(member)
  // A start that is set stays until the member has grabbed, so opening the page again doesn't put
  // it off. It is rounded up to a full second: opened at 12:00:00.300, the grab starts at
  // 12:01:01.
  if (state.isOver) Object.assign(state, { starts: Math.ceil((Date.now() + WAIT) / 1000) * 1000, isOver: false })
  const live_url = `${origin}/files/live/grab`
  if (Date.now() >= state.starts) return { msg: '抢币正在进行', data: { live_url } }
  const start_time = written(new Date(state.starts))
  const msg = `${ROUNDS[now - 1].title} ${start_time.slice(11, 16)} 准时开始`
  return { err_code: 2, msg, data: { live_url, time_type: 1, now_time: written(new Date()), start_time } }
}

/** Now and then somebody wins nothing. */
function grab({ member }: Call) {
  const state = stateOf(member)
  if (state.isOver) refuse('您已经抢过了，下一场再来吧')
  if (Date.now() < state.starts) refuse('还没开始哦，再等一下')
  // Set before the draw, so that a try which wins nothing uses up the round too.
  state.isOver = true
  const place = state.grabs++
  // `place` counts the member's earlier grabs. At 0 the draw is skipped, so the first grab wins 3
  // to 88; later ones get nothing when the draw is below 0.4.
  const data = place && drawn(member.id, `grab ${place}`) < 0.4 ? 0 : between(3, 88, member.id, `grab ${place}`)
  if (data) win(member, data)
  return { data }
}

function win(member: Member, mcb_num: number) {
  grantCoins(purseOf(member), mcb_num, '抢沐辰币', { remark: ROUNDS[now - 1].title })
  winners.get(now)?.push({ member, mcb_num })
}

const grabs = 'sappUrl/tavoapp/PublicRobMcb'

export const calls: Calls = {
  [`${grabs}/index`]: open,
  [`${grabs}/robMcb`]: grab,
  [`${grabs}/newRobMcb`]: grab,
  [`${grabs}/getAllRound`]: () => ({ data: ROUNDS }),
  [`${grabs}/getRankList`]: ({ fields }) => ({ data: ranks(Number(fields.id)) }),
}

export const changes: Changes = { [`${grabs}/robMcb`]: '', [`${grabs}/newRobMcb`]: '' }

export const routes: Subsystem['routes'] = {
  /** The live stream of the grab, as a web page. */
  'img_url/live/grab'(_request, response) {
    // The policy allows media and inline styles alone, so a picture added to the page would need
    // its own entry. Without 'unsafe-inline' the width of the video would be ignored.
    response
      .setHeader('content-type', 'text/html; charset=utf-8')
      .setHeader('content-security-policy', "default-src 'none'; media-src *; style-src 'unsafe-inline'; sandbox")
      .end(
        htmlPage(
          '抢沐辰币直播',
          '<main><section><h2>抢沐辰币直播</h2><video src="../videos/wide/grab.mp4" style="width:100%" autoplay muted loop playsinline controls></video><p>主持人正在介绍今天的规则，抢币马上开始。</p></section></main>',
        ),
      )
  },
}
