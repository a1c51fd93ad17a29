/*
 * Runs the enterprise mall, share issues and roadshows against the seeded companies, with two
 * companies' leaders making the calls. What needs the organisation's consent waits in `reviews`
 * until a test calls `decide`, so each test can look at the state before and after. Nothing is
 * reset between tests: they share the module arrays.
 */
import { expect, test } from 'vitest'
import { accountOf } from '../cash'
import { meetingBy } from '../meetings'
import { wang } from '../members'
import { decide, review, reviews } from '../reviews'
import { companyBy } from './companies'
import { issueShares, issuesOf, listedIssues } from './issues'
import { personBy } from './people'
import { answerIntention, intend, intentionsFor, offer, openProjects, payIntention, projectBy } from './projects'
import { applyForRoadshow, enrol, enrolmentsIn, match, roadshowApplicationsOf, useOf } from './roadshows'

/**
 * Tokens are `T` plus company id * 1000 + place, so this is the first person in 208: 王芳, whose
 * offices include the legal representative that `offer` and `intend` demand.
 */
const hers = personBy('T208001')
const contact = { true_name: wang.true_name, mobile: wang.mobile }

test('what is ticked as failed goes back, and without a tick all of it', () => {
  const seen: string[][] = []
  const papers = {
    items: ['公司章程', '营业执照'],
    pass: () => {},
    sendBack: (_: string, failed: string[]) => seen.push(failed),
  }
  for (const ticked of [['营业执照'], []]) decide(review(wang, '会员初审', {}, papers).id, '不清晰', ticked)
  expect(seen).toEqual([['营业执照'], ['公司章程', '营业执照']])
})

test('a company offers a project; another one bids, is accepted and pays once', () => {
  // Exactly on all three limits of `offer`: the fewest shares, the lowest price (10,000 yuan), and
  // 2.5 shares a yuan, as 25,000 * 100 equals 1,000,000 * 2.5.
  const made = offer(hers, {
    kind: 'stock',
    title: '新项目',
    introduce: '',
    ...contact,
    shares: 25_000,
    cents: 1_000_000,
  })
  expect(openProjects()).not.toContain(made)
  decide(reviews[0].id)
  expect(openProjects()).toContain(made)

  // 王芳 leads 208, so a bid from 212 stays waiting until she answers it.
  const theirs = personBy('T212001')
  const bid = intend(theirs, made, 900_000)
  expect(() => payIntention(theirs, bid)).toThrow('对方尚未确认')
  expect(() => answerIntention(theirs, bid, true)).toThrow('您没有该权限')
  answerIntention(hers, bid, true)
  const had = accountOf({ id: 208 }).usable
  payIntention(theirs, bid)
  // The intention's state is checked before the project's, so this says paid and not that the
  // project is gone.
  expect(() => payIntention(theirs, bid)).toThrow('已支付')
  expect([accountOf({ id: 208 }).usable - had, made.state]).toEqual([900_000, 'sold'])
  // Nobody plays 213, so it agrees at once.
  expect(intend(hers, projectBy(13), 100).state).toBe('confirmed')
  // Project 8 is the seeded one of 208; the bid above belongs to the new project and doesn't show
  // here.
  expect(intentionsFor(projectBy(8)).map(({ state }) => state)).toEqual(['waiting', 'waiting', 'declined'])
})

test('members find a share issue once it has passed', () => {
  const [waiting] = issuesOf(companyBy(208))
  expect([waiting.review, listedIssues('stock').includes(waiting)]).toEqual(['waiting', false])
  const { id, ...known } = waiting
  expect(() => issueShares(hers, { ...known, plan_amount: 0.5 })).toThrow('融资金额')
  decide(reviews.find(({ title }) => title === '发行优先股')?.id)
  expect(listedIssues('stock')).toContain(waiting)
})

test('a company enrols in a roadshow with an application, which is used up once it is chosen', () => {
  const [show, company] = [meetingBy(19), companyBy(208)]
  expect(enrolmentsIn(show).map(({ company_id, true_name }) => [company_id, true_name])).toEqual([
    [212, '朱磊'],
    [219, '葛春梅'],
  ])
  // A function, so that each call reads the states afresh.
  const uses = () => roadshowApplicationsOf(company).map(useOf)
  expect(uses()).toEqual(['used', 'free', 'void', 'void'])
  enrol(hers, show, contact)
  expect(uses()[1]).toBe('enrolled')
  expect(() => enrol(hers, show, contact)).toThrow('已报名')
  expect(() => match(show, 213, 1019)).toThrow('该企业未报名')
  match(show, 208, 1019)
  expect(uses()[1]).toBe('used')
  // 212 is enrolled in the same show but wasn't chosen.
  expect(useOf(roadshowApplicationsOf(companyBy(212))[0])).toBe('free')

  applyForRoadshow(hers, { title: '', isSelfPaid: true, plan: [], papers: [] })
  expect(() => applyForRoadshow(hers, { title: '', isSelfPaid: true, plan: [], papers: [] })).toThrow('正在审核')
})
