/*
 * Drives the figure pages of the mobile office on a simulated phone, and checks what they show,
 * which calls they send and in what order. Each test goes through `open`, which sets the clock,
 * visits the page and lets a second pass, so that the checks begin with a settled page. Replies
 * are keyed by the call they answer, and many leave fields out to show how an unknown figure is
 * drawn. Requests pile up in order during a test, so a check can compare the whole list or just
 * its last entry.
 */
import { expect, test, vi } from 'vitest'
import { testPhone } from '../../testing'

const office = 'html/common/mobile_office/'
/**
 * The member is kept as JSON text, not as an object; the greeting takes 王芳 from it.
 */
const store = { my_data: JSON.stringify({ id: 1001, true_name: '王芳' }) }

/** Opens a page of the office in December 2028, with its charts drawn. */
async function open(name: string, replies: Parameters<typeof testPhone>[0], extras = {}) {
  const phone = testPhone(replies)
  // Set before the visit, because the page works out its years and days from the clock while it
  // opens. The offset keeps the date at 10 December in China, wherever the tests run.
  vi.setSystemTime('2028-12-10T12:00+08:00')
  const page = await phone.visit(office + name, extras)
  await phone.pass(1000)
  // Keeps the last part of each address, so `…/MoveOffice/jy_tu` becomes `jy_tu`. It is a function
  // so that it sees the requests sent up to the moment it is called.
  const calls = () => phone.requests.map(({ to }) => to.split('/').at(-1))
  return { phone, page, calls }
}

// Covers both outcomes of the account link: a refusal is told in a toast, and an address that is
// no web page opens a screen that says so, without a frame.
test('the data officer sees the platform, and the account of the academy opens with its address only', async () => {
  const answers = [{ err_code: 1, msg: '暂未开户' }, { redirect_url: 'javascript:alert(1)' }]
  const { phone, page } = await open('data', {
    store,
    replies: {
      'MoveOffice/index': { user_count: 12.6, coin_sum: '3480.5', company: [{ company_name: '槿泽茶业' }] },
      // Takes one answer per tap: the refusal first, then the address. A third call would get an
      // empty reply.
      xy_login: () => answers.shift() ?? {},
    },
  })
  // The reply has no field for the last of these figures, so it reads "—" while its unit 万股 stays.
  for (const text of ['HI,王芳,你好！数据员 实名用户总数:12.6万人', '沐辰币总数:3480.5万个', '债转股总股份:—万股'])
    expect(page.text).toContain(text)
  // `askOffice` adds the number 1 to the fields; it is compared as text, since that is how fields
  // are recorded here.
  expect(phone.requests[0].fields.is_ajax).toBe('1')
  await page.tap('学苑汇付天下账户')
  expect(phone.toasts).toEqual(['暂未开户'])
  await page.tap('学苑汇付天下账户')
  const academy = phone.screen('html-common-customer_service-xy_login')
  expect(academy.text).toBe('学苑汇付天下账户没有这个网页')
  expect(academy.element.querySelector('iframe')).toBe(null)
  await phone.pass(3500)
  await page.tap('槿泽茶业')
  expect(phone.toasts.at(-1)).toBe('敬请期待')
})

/**
 * The `no` fields hold registered users and the `ok` and `real` ones verified users. `area_sum`
 * wraps a pair of parallel lists, so 浙江 belongs to 4120 and 江苏 to 87.
 */
const users = {
  year_no_sum: [61, 62],
  year_ok_sum: [41, 42],
  user_no: 18.4,
  user_ok: 12.6,
  week_no_sum: [31],
  week_ok_sum: [21],
  week_no_real_sum: 197,
  week_real_sum: 133,
  area_sum: [
    [
      ['浙江', '江苏'],
      [4120, 87],
    ],
  ],
}

// The year and the week are chosen independently: each choice sends its own call and must leave
// the other chart's selection alone.
test('users are counted by year, week and region; each choice changes its own chart', async () => {
  const { phone, page } = await open('statistics', {
    replies: {
      user_sta: users,
      user_serach_trend: { year_no_sum: [71] },
      get_week_info: { week_no_sum: [33], week_no_real_sum: 5, week_real_sum: 4 },
    },
  })
  // Gives one boolean per text, in the order of the arguments, so a failing check tells by its
  // place which text was wrong.
  const shows = (...texts: string[]) => texts.map(page.has)
  expect(shows('2028年用户统计(单位:人)', '本周用户统计(单位:人)', '61', '31', '浙江', '4120')).not.toContain(false)
  expect(page.text).toContain('当前注册用户总数18.4万人当前实名用户总数12.6万人')
  expect(page.text).toContain('注册用户总数197人实名用户总数133人')
  // The first tap opens the list of years at the one shown now, the second picks from it.
  await page.tap('2028年')
  await page.tap('2017年')
  await page.tap('上一周')
  await phone.pass(1000)
  // The new 71 and 33 have taken the places of 61 and 31, the values from the first answer.
  expect(shows('2017年用户统计(单位:人)', '上一周用户统计(单位:人)', '71', '33', '61', '31')).toEqual([
    true,
    true,
    true,
    true,
    false,
    false,
  ])
  expect(page.text).toContain('注册用户总数5人实名用户总数4人')
  // The calls for a year carry `year`, and the one for the week has just `type`, so `??` makes one
  // readable list of both kinds.
  expect(phone.requests.map(({ fields: { type, year } }) => year ?? type)).toEqual(['2028', '2017', '1'])
})

// Choosing needs a first answer. `may` in `usePeriods` has different words for a call that failed
// and for one that is still pending; the second row uses a promise that never settles.
test.each([
  ['lost', 'lost' as const, '后台数据异常，请稍后重试'],
  ['still on its way', () => new Promise<object>(() => {}), '数据加载中，请稍等'],
])('while the first answer is %s no week can be chosen', async (_what, reply, words) => {
  const { phone, page } = await open('statistics', { replies: { user_sta: reply } })
  await phone.pass(3500)
  await page.tap('上一周')
  // Still one request: the tap was turned down before anything was asked, and the mark below must
  // not have moved either.
  expect([phone.toasts.at(-1), phone.requests.length]).toEqual([words, 1])
  expect(page.element.querySelector('[aria-checked=true]')?.textContent?.trim()).toBe('本周')
})

test('this week stays as it is when it is tapped, also after a tap that came too early', async () => {
  // `setTimeout` hands its third argument to `done`, so the promise resolves with `users` after
  // five seconds.
  const late = () => new Promise<object>((done) => setTimeout(done, 5000, users))
  const { phone, page } = await open('statistics', { replies: { user_sta: late } })
  // Too early: `open` has let just one second pass. Had this tap changed the choice, 本周 would
  // count as a new one below and send a second request.
  await page.tap('上一周')
  await phone.pass(5000)
  await page.tap('本周')
  expect(phone.requests).toHaveLength(1)
})

// This page reads replies whatever their code. A refused first answer therefore counts as an
// answer, and once there is one, a lost call no longer ends the choice.
test('after a choice that is lost users can be looked at further; a refusal without figures is none', async () => {
  // For the two calls of `get_week_info`: the tap on 上一周 loses its answer, the tap on 本周 is
  // refused.
  const answers = ['lost', { err_code: 1 }] as const
  let asked = 0
  const { phone, page } = await open('statistics', {
    replies: { user_sta: { err_code: 1, msg: '没有权限' }, get_week_info: () => answers[asked++] },
  })
  expect(page.text).toContain('注册用户总数—人')
  await page.tap('上一周')
  await page.tap('本周')
  // Two calls prove that the lost one didn't block the next choice. The message of the refusal
  // must not turn up in a dialog.
  expect([asked, phone.dialogs.text]).toEqual([2, expect.not.stringContaining('没有权限')])
})

// The chart's call `jy_tu` comes first, and the two calls for rewards follow once it has an
// answer, even a refusal. When it is lost they are not sent.
test.each([
  [
    'told',
    { jy_coin_days_buy_lst: [3207], jy_coin_months_sell_lst: [9105] },
    true,
    ['jy_tu', 'jl_coin_count', 'mc_coin_record'],
  ],
  ['refused', { err_code: 1, msg: '没有权限' }, false, ['jy_tu', 'jl_coin_count', 'mc_coin_record']],
  ['lost', 'lost', false, ['jy_tu']],
])('coins that are %s', async (_what, reply, isDrawn, asked) => {
  const { phone, page, calls } = await open('mcb_data', {
    replies: {
      jy_tu: reply,
      jl_coin_count: { data: { day_coin_num: 32, yes_day_coin_num: '28', month_coin_num: 864 } },
      mc_coin_record: {},
    },
  })
  expect([page.has('3207'), page.has('9105'), calls()]).toEqual([isDrawn, isDrawn, asked])
  expect(phone.dialogs.text.includes('没有权限')).toBe(_what === 'refused')
  // More than one call means that the rewards were asked for. Otherwise their figures stay "—".
  const stars = asked.length > 1 ? '当日奖励发放32，昨日奖励发放28，当月奖励发放：864' : '当日奖励发放—，昨日奖励发放—'
  expect(page.text).toContain(`明星奖励:${stars}`)
  // `mc_coin_record` answers with an empty reply, which counts as 0 here, unlike a call that was
  // not sent, which leaves "—".
  const others = asked.length > 1 ? '当日奖励发放0，当月奖励发放：0' : '当日奖励发放—，当月奖励发放：—'
  expect(page.text).toContain(`其他奖励:${others}`)
})

test('shares lead on to their tables, each with its own unit', async () => {
  // Both tables get this same reply, so each has to pick its own column: `sum_stock` in 万股 or
  // `sum_dividend` in 元.
  const table = { data: [{ company_name: '砚汀仪器', sum_stock: '36.5', sum_dividend: 280 }] }
  const { phone, page } = await open('yxg_stock', {
    replies: { gq_all_sta: { data: { ex_stock_sum: 862.5 } }, company_road_stock: table, yxsyq_dividend_record: table },
  })
  expect(page.text).toContain('已兑换总数:862.5(万股)持有兑换股总人次:—(万人)')
  for (const [link, text] of [
    ['路演抽奖各企业发行股数 >', '路演抽奖发行股数企业logo企业名称发行股份数砚汀仪器36.5万股'],
    ['优先收益权股息', '优先收益权股息企业logo企业名称股息砚汀仪器280元'],
  ]) {
    await page.tap(link)
    expect(phone.screen('html-common-mobile_office-ly_table').text).toBe(text)
    // Goes back to the page with the links, as the next round taps another of them there.
    phone.phone.back()
    await phone.pass(1000)
  }
})

// The search needs both days, and the start has to be chosen before the end. The checks walk
// through each missing step in turn.
test('a product is searched between two days', async () => {
  const { phone, page, calls } = await open('hpn_project', {
    replies: {
      hpn_data_info: { money_dict: { money_yxg: 8642.3 }, yxg_tz_money: 486.2 },
      run_chart: { week_yxg_sum: [12.6] },
      serach_time: { yxg_tz_money: 7 },
    },
  })
  expect(page.text).toContain('总投资额优先股:8642.3(万元)收益权:—(万元)')
  expect([page.text.includes('优先股投资金额486.2(万元)'), page.has('12.6'), calls()]).toEqual([
    true,
    true,
    ['hpn_data_info', 'run_chart'],
  ])
  // Returns the latest toast, so it suits taps that are expected to be answered with words.
  async function tapAndRead(name: string) {
    await phone.pass(3500)
    await page.tap(name)
    return phone.toasts.at(-1)
  }
  expect(await tapAndRead('截止时间')).toBe('请先选择起始时间')
  expect(await tapAndRead('搜索')).toBe('请选择起始时间')
  // Confirming the picker untouched takes today, which is why both days are sent as 2028-12-10. A
  // span of one day is accepted.
  await page.tap('起始时间')
  await phone.dialogs.tap('确认')
  expect(await tapAndRead('搜索')).toBe('请选择截止时间')
  await page.tap('截止时间')
  await phone.dialogs.tap('确认')
  await page.tap('搜索')
  // The found figures replace the old ones as a whole: 486.2 becomes 7, and the number of shares,
  // which this reply lacks, becomes "—".
  expect(page.text).toContain('优先股投资金额7(万元)优先股投资股数—(万股)')
  expect(phone.requests.at(-1)?.fields).toMatchObject({ start_time: '2028-12-10', end_time: '2028-12-10' })
})

// One row for each call that a page begins with; `hpn_project` and `mcb_data` appear twice because
// either of two calls can fail.
test.each([
  ['data', 'MoveOffice/index'],
  ['yxg_stock', 'gq_all_sta'],
  ['hpn_project', 'hpn_data_info'],
  ['hpn_project', 'run_chart'],
  ['rights_distribution', 'peigu'],
  ['statistics', 'user_sta'],
  ['mcb_data', 'jy_tu'],
  ['mcb_data', 'jl_coin_count'],
])('%s can be asked for again after a lost %s', async (name, call) => {
  // Answers for the calls that accompany the lost one. `[call]` is spread in after them, so it
  // wins over the entry of the same name.
  const others = { hpn_data_info: {}, run_chart: {}, jy_tu: {}, jl_coin_count: {}, mc_coin_record: {} }
  const { phone, page } = await open(name, { store, replies: { ...others, [call]: 'lost' } })
  // Replaced before the tap, so that the repeated call succeeds. An empty reply is enough to take
  // the notice away.
  phone.replies[call] = {}
  await page.tap('没有收到数据，点击重试')
  expect(page.has('没有收到数据，点击重试')).toBe(false)
})
