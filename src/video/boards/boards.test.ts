/*
 * Walks through the pages of boards on a simulated phone whose replies are set per call, with `''`
 * standing for calls that have no reply of their own. The tests tap tabs, dates and retry buttons,
 * then compare the text on the page with the requests that were sent. `star` and `winner` build
 * the two kinds of row that the replies hold.
 */
import { expect, test } from 'vitest'
import type { Fields } from '../../common/text/form_body'
import { today } from '../../common/text/server_time'
import { lateReply, testPhone } from '../../testing'

const star = (nick_name: string, count = 3) => ({ nick_name, avatar_img: '', lcs_level: 3, count, ftk: 'F9' })
const winner = (true_name: string) => ({ true_name, avatar_img: '', lcs_level: 0, coin_num: 300, count: 2 })

test('a board that comes late appears; each is fetched once', async () => {
  const [late, arrive] = lateReply()
  const replies = {
    'StarLCS/index': { data: [star('阿依古丽买买提江')] },
    rqzb: late,
    rqyb: { err_code: 1 },
    '': { data: [] },
  }
  const phone = testPhone({ replies })
  const page = await phone.visit('html/common/lcs_star/star')
  // The name of eight characters is cut to six, and level 3 gives the title after the comma.
  expect(page.text).toContain('阿依古丽买买，高级理财师粉丝数：3')
  await page.tap('周榜')
  expect(page.text).not.toContain('暂无数据')
  arrive({ data: [star('程以宁')] })
  await phone.pass()
  expect(page.text).toContain('程以宁')
  await page.tap('视频集赞榜')
  await page.tap('明星人气榜')
  expect(page.text).toContain('阿依古丽买买')
  // Going back to the first board adds no request. `rqyb` was refused and isn't asked for again
  // either.
  expect(phone.requests.map(({ to }) => to.split('/')[2])).toEqual(['index', 'rqzb', 'rqyb', 'dzrb', 'dzzb', 'dzyb'])
})

test('a member without a name takes no ranking with them', async () => {
  const nameless = { ...star(''), nick_name: null }
  const phone = testPhone({ replies: { 'StarLCS/index': { data: [nameless, star('程以宁')] }, '': { data: [] } } })
  const page = await phone.visit('html/common/lcs_star/star')
  // The nameless member keeps first place: the rank stands directly before the comma, and the next
  // member still follows.
  expect(page.text).toMatch(/1，高级理财师粉丝数：3.*程以宁，高级理财师/)
})

test.each([
  ['star', 'StarLCS/index', star('程以宁')],
  ['fqr_star', 'StarFQR/index', winner('程以宁')],
])('%s: a list that was lost can be asked for again', async (path, call, row) => {
  const phone = testPhone({ replies: { [call]: 'lost', '': { data: [] } } })
  const page = await phone.visit(`html/common/lcs_star/${path}`)
  // The reply is exchanged while the page is open, so only the retry can bring the row.
  phone.replies[call] = { data: [row] }
  await page.tap('点击重试')
  expect(page.text).toContain('程以宁')
})

test('a date is looked up for the period that shows, and kept there', async () => {
  const sent: [string, Fields][] = []
  const reply = (name: string) => (fields: Fields) => {
    sent.push([name, fields])
    return { data: [winner(`${name}${fields.start_time ?? ''}`)] }
  }
  const phone = testPhone({ replies: { 'StarFQR/index': reply('日'), zb: reply('周'), yb: reply('月') } })
  const page = await phone.visit('html/common/lcs_star/fqr_star')
  await page.tap('查询')
  expect(phone.dialogs.text).toContain('请先选择开始时间')
  await phone.dialogs.tap('知道了')
  await page.tap('周榜')
  await page.tap('请选择日期')
  await phone.dialogs.tap('确认')
  await page.tap('查询')
  await page.tap('日榜')
  await page.tap('周榜')
  const day = today()
  // The last tap on 周榜 sends nothing: its list for the chosen day is still held. 日榜 is asked
  // again, because its first list was fetched without a date.
  expect(sent.map(([name, { start_time }]) => [name, start_time])).toEqual([
    ['日', undefined],
    ['周', ''],
    ['周', day],
    ['日', day],
  ])
  expect(page.text).toContain(`周${day}，实习理财师新增客服部合伙人数：2`)
})

test('the choice of rewards names the lists; some have only that of yesterday', async () => {
  const phone = testPhone({ replies: { '': { data: [winner('程以宁')] } } })
  const choice = await phone.visit('html/common/lcs_star/star_choose')
  await choice.tap('互动奖励人气')
  const page = phone.screen('html-common-lcs_star-lcs_star_reward')
  expect(page.text).toContain('互动奖励人气日榜')
  // This choice hands over a call for the day only, and a period with an empty path is filtered
  // out.
  expect([page.has('昨日榜'), page.has('上周榜')]).toEqual([true, false])
  expect(phone.requests.map(({ to }) => to)).toEqual(['mcb/LCS/count_mx_lcs_hudong_rq_day_list'])
  expect(page.text).toContain('获得沐辰币奖励：300枚')
})
