import { beforeAll, describe, expect, test, vi } from 'vitest'
import { screenOf } from '../pages'
import { ODD_VALUES, testPhone } from '../testing'
import { sampleRows } from './sample_rows'

const samples = sampleRows.filter(({ path }) => path.startsWith('html/'))
const folders = [...new Set(samples.map(({ folder }) => folder))]

/** For a row that the opener hands over: the server didn't know what members read in it. */
const unknown = (key: string, value: unknown) => (/(name|title|addr|time|money|amount)$/.test(key) ? null : value)

/** Whatever the code takes for a text, as a number. */
const sources = import.meta.glob<string>(['../**/*.{ts,vue}', '!../**/*.test.ts'], {
  query: '?raw',
  import: 'default',
  eager: true,
})
const numbers = Object.fromEntries(
  Object.values(sources).flatMap((code) => [...code.matchAll(/^ +(\w+)\??: string/gm)].map(([, name]) => [name, 5])),
)

/** The same, as a record that looks like a line of the app's own. */
const records = Object.fromEntries(Object.keys(numbers).map((name) => [name, ODD_VALUES[0]]))

/** An answer that brings these rows. */
const listed = (data: object) => JSON.stringify({ err_code: 0, msg: '', data, notice_data: data })

/** The code of a screen takes real time to load: a test's own clock stands still meanwhile. */
const load = ({ path }: { path: string }) => screenOf(path)?.()

/** A folder at a time, because each test has a time limit. */
describe.each(folders)('every page of %s can be used when the server', (folder) => {
  const own = samples.filter((sample) => sample.folder === folder)
  beforeAll(() => Promise.all(own.map(load)), 240_000)

  test.each<[string, object, { slips?: RegExp; read?: typeof unknown }?]>([
    ['refuses without a word', { err_code: 1 }],
    [
      'sends texts in place of lists and records',
      { data: 'abc', assets: 'abc', adapay_assets: 'abc', assert_data: 'abc', provs: 'abc', page_count: 1 },
    ],
    ['sends numbers in place of texts', { ...numbers, err_code: 0, msg: '', data: [numbers], notice_data: [numbers] }],
    ['sends a record of them', { ...numbers, err_code: 0, msg: '', data: numbers }],
    [
      'sends records in place of texts',
      { ...records, err_code: 0, msg: '', data: [records], notice_data: [records] },
      { slips: /undefined|NaN/g },
    ],
    ['leaves the fields of a row out', { data: [{}], assert_data: [{}], page_count: 1 }],
    ['left out the texts of what the page is opened with', { data: {} }, { read: unknown }],
  ])(
    '%s',
    async (_what, reply, { slips = /.{0,9}(undefined|NaN|null|\[object).{0,9}/g, read } = {}) => {
      const errors = vi.spyOn(console, 'error').mockImplementation(() => {})
      const warnings = vi.spyOn(console, 'warn').mockImplementation(() => {}) // of the types, which are wrong on purpose
      const wrong: unknown[] = []
      for (const { path, id, extras } of own) {
        const phone = testPhone({ replies: { '': reply } })
        const screen = await phone.visit(path, JSON.parse(extras, read), { id })
        const shown = phone.dialogs.text + (screen.isOpen ? screen.text : '')
        wrong.push(...errors.mock.calls.splice(0), ...(shown.match(slips) ?? []))
        if (screen.isOpen) wrong.push(...screen.element.querySelectorAll('[href*="else.test"]'))
      }
      errors.mockRestore()
      warnings.mockRestore()
      expect(wrong).toEqual([])
    },
    60_000,
  )

  /** Beside each answer the one that members can't tell from it. */
  test.each([
    // JSON of a gateway's own is no more the server's word than the login page of a network.
    ["isn't reached, and a gateway answers in its place", '{"code":504,"message":"upstream timeout"}', '<html>'],
    [
      'has taken entries out of its lists, and names the others by their numbers',
      listed({ 1: numbers, 3: numbers }),
      listed([numbers, numbers]),
    ],
  ])(
    '%s',
    async (_what, odd, usual) => {
      /** What members see of each page that asks for something. */
      const shown = async (answer: string) => {
        const texts: Record<string, string> = {}
        for (const { path, id, extras } of own) {
          const phone = testPhone({ replies: { '': answer } })
          const screen = await phone.visit(path, JSON.parse(extras), { id })
          if (phone.requests.length) texts[path] = [screen.isOpen && screen.text, phone.dialogs.text].join()
        }
        return texts
      }
      expect(await shown(odd)).toEqual(await shown(usual))
    },
    60_000,
  )

  test('has ended the session while it opened, and the member has signed in again', async () => {
    const session = { public_tk: 'T', is_login: '1', client_id: '7', my_data: '{"id":7}' }
    const missing: string[] = []
    for (const { path, id, extras } of own) {
      const phone = testPhone({ store: session, replies: { '': { err_code: 100 } } })
      const screen = await phone.visit(path, JSON.parse(extras), { id })
      const asked = phone.requests.splice(0).filter(({ fields }) => 'public_tk' in fields)
      for (const [key, value] of Object.entries(session)) phone.phone.store.set(key, value)
      phone.replies[''] = {}
      if (screen.isOpen) await screen.fire('reload')
      const again = phone.requests.map(({ to }) => to)
      if (screen.isOpen)
        missing.push(...asked.filter(({ to }) => !again.includes(to)).map(({ to }) => `${path}: ${to}`))
    }
    expect(missing).toEqual([])
  }, 60_000)
})

const FIGURES = ['all_count', 'all_stock_percent', 'click_count', 'count', 'invest_money', 'login_number', 'score']
const STAKE = ['stock', 'stock_number', 'stock_percent']
const UNKNOWN = Object.fromEntries([...FIGURES, ...STAKE].map((name) => [name, '']))
const ROW = { id: 1, department_name: '财务部', news_content: '正文', title: '讲师', ...UNKNOWN }

test.each<[string, unknown, RegExp]>([
  ['html/vbqw/legalPerson/shareholders/myCompanyInfo', [ROW], /登录:—次出资金额:—万元占有股份:—股占股比例:—%/],
  ['html/vbqw/legalPerson/shareholder-edit', ROW, /累加为:0%\(其他人占100%\)/],
  ['html/vbqw/legalPerson/shareholders/directors_supervisors', [], /已确认股权0%/],
  ['html/vbqw/legalPerson/executive/member', [ROW], /财务部(?!人)/],
  ['html/vbqw/common/home', [ROW], /正文(?!次)/],
  ['html/common/customer_service/hhr_list', [], /合伙人名单(?!\()/],
  ['html/common/customer_service/jjr_service', [], /经纪人数量\(0\)/],
  ['html/common/meeting/meet_ger/team_member', { mall: [ROW] }, /讲师0\(0\)/],
  ['html/common/service_system/agent/evaluation_details', { ...ROW, data: [] }, /总分—分/],
])('%s shows no unit alone where the server sends "" for a figure', async (path, data, shown) => {
  const phone = testPhone({ replies: { '': { ...UNKNOWN, data, identify: { id2: ROW } } } })
  const page = await phone.visit(path)
  expect(page.text).toMatch(shown)
})
