/*
 * Drives the role pages on a simulated phone. Each test gives testPhone canned replies by address,
 * opens a page, taps and types as a member would, then checks the toasts, the open pages and the
 * recorded requests. Replies may be changed between two taps, which is how a lost answer becomes a
 * good one.
 */
import { expect, test } from 'vitest'
import { type Replies, testPhone } from '../../testing'

const common = 'html/common/'
const MEMBER = { my_data: JSON.stringify({ true_name: '王芳', mobile: '13800000001', avatar_img: '' }) }
/**
 * Ids follow the order of the levels: 初级 is 30, 中级 31, 高级 32. The test of the levels counts on
 * that when it expects 30 + level.
 */
const exams = { 'Train/index': { data: ['初级', '中级', '高级'].map((type_name, n) => ({ id: 30 + n, type_name })) } }
/**
 * The index is the level as the server sends it, from 0 for 实习 to 3 for 高级.
 */
const LEVELS = ['实习', '初级', '中级', '高级']

test('the hub hands each role its track, and says what is still to come', async () => {
  const phone = testPhone({ store: MEMBER, replies: { internshipID: {}, 'Train/index': { data: [] } } })
  const page = await phone.visit(`${common}service_system/index`)
  await page.tap('信用管理师')
  expect([phone.toasts, phone.open]).toEqual([['敬请期待!'], ['html-common-service_system-index']])
  await page.tap('理财规划师')
  expect(phone.phone.pages.find('html-common-service_system-lcs_index')?.extras).toEqual({ need_type: '1' })
  // The same '1' that the hub passed as need_type. It is the second request because the centre
  // asks for internshipID first.
  expect(phone.requests[1]).toMatchObject({ to: 'tavoapp/Train/index', fields: { type: '1' } })
})

test.each([
  ['jjr', '经纪人', 'agent_level'],
  ['xygls', '信用管理师', 'service_level'],
])('each level of %s is examined for the next one only', async (folder, name, field) => {
  for (const [level, prefix] of LEVELS.entries()) {
    const phone = testPhone({ store: MEMBER, replies: { ...exams, index: { data: { [field]: level } } } as Replies })
    const page = await phone.visit(`${common}${folder}/index`)
    expect(page.text).toContain(prefix + name)
    const next = LEVELS[level + 1]
    // Taps an exam that is not the next one. Level 0 gives (1 % 3) + 1 = 2, so 中级 is tapped while
    // 初级 is next; level 2 gives 1, level 3 gives 2. The result is never 0, since 实习 has no exam.
    await page.tap(LEVELS[((level + 1) % 3) + 1])
    expect(phone.toasts).toEqual([
      next ? `您当前是${prefix}${name}，只可参与${next}认证考试` : `您已是高级${name}，无需考试`,
    ])
    // Above 高级 there is no exam to open, so the toast was all there is to check.
    if (!next) continue
    await page.tap(next)
    const { extras } = phone.phone.pages.find('html-common-examination-new_index') ?? {}
    // At level 1 the next is 中级 with id 31. The type tells the exam page which role is examined.
    expect(extras).toEqual({ _id: 30 + level, name: next, type: folder === 'jjr' ? 2 : 3 })
  }
})

test('what depends on a level waits for it; a lost one is asked for again', async () => {
  const replies: Replies = { ...exams, 'AgentInfo/index': 'lost' }
  const phone = testPhone({ store: MEMBER, replies })
  const page = await phone.visit(`${common}jjr/index`)
  await phone.pass(3500)
  await page.tap('缴费通道')
  expect([phone.toasts, phone.open]).toEqual([['error', 'error'], ['html-common-jjr-index']])
  // Replies are looked up at each request, so the same open page gets its level with the next tap.
  // Level 0 makes 初级 the exam that may be taken.
  phone.replies['AgentInfo/index'] = { data: { agent_level: 0 } }
  await page.tap('初级')
  expect(phone.open.at(-1)).toBe('html-common-examination-new_index')
})

test('back closes the introduction, and the application can begin again', async () => {
  const replies = { internshipID: { err_code: 3 }, 'Train/index': { data: [] } }
  const phone = testPhone({ store: MEMBER, replies })
  const page = await phone.visit(`${common}service_system/lcs_index`, { need_type: '1' })
  // The second round proves that back leaves the button usable, and not waiting for an answer to
  // the first introduction.
  for (let time = 0; time < 2; time++) {
    await page.tap('申请成为实习理财规划师')
    expect(page.text).toContain('客服考核：')
    phone.phone.back()
    await phone.pass()
    // Back takes away the introduction alone; the page below it stays open.
    expect([page.isOpen, page.text.includes('客服考核：')]).toEqual([true, false])
  }
})

test('who has no level is told so, and can apply', async () => {
  // A refusal is an answer, unlike 'lost' above: the page reports the absent role and shows no
  // error.
  const refused = { err_code: 1, msg: '您还不是经纪人' }
  const phone = testPhone({ store: MEMBER, replies: { ...exams, 'AgentInfo/index': refused, apply_agent_front: {} } })
  const page = await phone.visit(`${common}jjr/index`)
  await page.tap('初级')
  await phone.pass(3500)
  await page.tap('缴费通道')
  expect(phone.toasts).toEqual(['您没有经纪人身份，不可参与考试', '您暂无经纪人身份，请先申请'])
  expect(page.has('身份详情')).toBe(false)
  await page.tap('申请经纪人')
  expect(phone.open.at(-1)).toBe('html-common-jjr-write_kf')
})

test('a recommended contact fills the form, which is checked and sent without blanks', async () => {
  const contacts = ['陆青禾', '程以宁'].map((true_name, n) => ({ true_name, mobile: `1380000001${n}`, avatar_img: '' }))
  const phone = testPhone({ replies: { apply_agent_in: { data: contacts }, apply_agent_end: {} } })
  // The form sends its event to whoever opened it, so a blank page stands in as the opener.
  await phone.blankPage('centre')
  const page = await phone.visit(`${common}xygls/write_kf`, {}, { opener: 'centre' })
  await page.type('请填写经纪人客服姓名', ' 陆 ')
  await page.type('请填写经纪人客服电话', '123')
  await page.tap('提交')
  expect(phone.toasts).toEqual(['电话号码格式不正确'])

  await page.tap('系统推荐')
  const choice = phone.screen('html-common-jjr-choose_kf')
  await choice.tap('程以宁')
  await choice.tap('完成')
  // The choice replaces the name typed before.
  expect(page.field('请填写经纪人客服姓名').value).toBe('程以宁')
  // The chosen number again, now with blanks: they must be gone before the format check, and the
  // request below carries 13800000011.
  await page.type('请填写经纪人客服电话', '138 0000 0011')
  await page.tap('提交')
  expect(phone.dialogs.text).toContain('客服姓名：程以宁')
  await phone.dialogs.tap('确认')
  expect(phone.requests.at(-1)).toMatchObject({
    base: 'sappUrl4',
    to: 'tpmapp/TpmServiceInfo/apply_agent_end',
    fields: { true_name: '程以宁', mobile: '13800000011' },
  })
  // After a successful application the form tells its opener to reload and closes itself.
  expect([phone.events.at(-1), page.isOpen]).toEqual([{ to: 'centre', event: 'reload', payload: undefined }, false])
})

test('a planner-to-be reads what awaits them, and first gives up another role', async () => {
  const phone = testPhone({
    store: MEMBER,
    replies: {
      internshipID: { err_code: 3, msg: '' },
      'Train/index': { data: [] },
      applyLcs: { err_code: 1, card_type: 2, msg: '需先放弃经纪人身份' },
      cancel_card: { err_code: 1, msg: '暂时不能放弃' },
    },
  })
  const page = await phone.visit(`${common}service_system/lcs_index`, { need_type: '1' })
  // Agrees to the introduction, whether it stands in the page or among the dialogs.
  const apply = async () => {
    await page.tap('申请成为实习理财规划师')
    expect(page.text + phone.dialogs.text).toContain('客服考核：')
    await (page.has('确定') ? page : phone.dialogs).tap('确定')
  }
  await apply()
  await phone.dialogs.tap('取消')
  const sent = () => phone.requests.map(({ to }) => to.split('/').at(-1))
  // Declining sends nothing more: giveUp returns before its request for cancel_card.
  expect(sent()).toEqual(['internshipID', 'index', 'applyLcs'])
  await apply()
  await phone.dialogs.tap('确认')
  expect(phone.requests.at(-1)).toMatchObject({ base: 'sappUrl3', fields: { card_type: '2' } })
  await phone.dialogs.tap('知道了')
  // giveUp takes any reply as a yes, so even this refusal, once read, starts the page over and its
  // two opening requests go out again.
  expect(sent().slice(-2)).toEqual(['internshipID', 'index'])
})
