/*
 * Checks how `answer` turns a call into a reply and how `nameOf` reads the call's name from an
 * address. The tests pass small tables of calls, but take members, people and sessions from the
 * sample world, so a token goes through the same lookups as in the running server. Sessions are
 * shared state that the tests start and stop, so the order of steps matters. Replies are told
 * apart mainly by `err_code`: 0 for success, 404 for an unknown call, 500 for an unexpected error,
 * and other codes for refusals.
 */
import { expect, test, vi } from 'vitest'
import { people } from '../world/companies/people'
import { memberById, members } from '../world/members'
import { nameOf } from './addresses'
import { answer } from './answer'
import { refuse } from './calls'
import { startSession, stopSessions } from './sessions'

/**
 * `News` never reads `member`, so it needs no session. `Broken` fails with an error that is no
 * `Refusal`, which `answer` has to turn into a 500.
 */
const calls = {
  'sappUrl/demo/Wallet/index': ({ member }: { member: (typeof members)[0] }) => ({ data: member.mobile }),
  'sappUrl/demo/News/index': () => ({ data: [] }),
  'sappUrl/demo/Wallet/pay': () => refuse('密码错误', 2, { left: 3 }),
  'sappUrl/demo/Broken/index': () => JSON.parse(''),
}
const ask = (name: string, public_tk = '') =>
  answer(calls, name, { fields: { public_tk }, files: [], phone: 'test', origin: '' })

test('the session decides what a call that needs a member gets', async () => {
  const [member, other] = members
  const [token, kept] = [startSession(member), startSession(other)]
  const wallet = 'sappUrl/demo/Wallet/index'

  expect(await ask(wallet, token)).toEqual({ err_code: 0, msg: '', data: member.mobile })
  expect(await ask(wallet)).toMatchObject({ err_code: 100 })
  // A token that no session knows gets 300, but a missing one 100.
  expect(await ask(wallet, 'from before a restart')).toMatchObject({ err_code: 300 })

  // The count is exact, so `member` may have no second session open by now.
  expect(stopSessions(member, 'expired')).toBe(1)
  expect(await ask(wallet, token)).toMatchObject({ err_code: 300 })
  // `member` is a getter that looks up the session only when a call reads it, so an expired token
  // doesn't trouble this call.
  expect(await ask('sappUrl/demo/News/index', token), 'visitors may ask too').toMatchObject({ err_code: 0 })

  const renewed = startSession(member)
  stopSessions(member, 'ended')
  // A session stopped as 'ended' answers 100, like a missing token, and not 300 as an 'expired'
  // one does.
  expect(await ask(wallet, renewed)).toMatchObject({ err_code: 100 })
  expect(await ask(wallet, kept), 'the other member notices nothing').toMatchObject({ err_code: 0 })
})

test('refusals, mistakes and unknown calls say what is wrong', async () => {
  // Both failures below are logged by `answer`; the mocks keep them out of the test's output.
  vi.spyOn(console, 'log').mockReturnValue()
  vi.spyOn(console, 'error').mockReturnValue()
  // What `refuse` gets as its third argument lands beside the code and the message.
  expect(await ask('sappUrl/demo/Wallet/pay')).toEqual({ err_code: 2, msg: '密码错误', left: 3 })
  expect(await ask('sappUrl/demo/Broken/index')).toMatchObject({
    err_code: 500,
    msg: expect.stringContaining('sappUrl/demo/Broken/index'),
  })
  expect(await ask('sappUrl/demo/No/such')).toEqual({ err_code: 404, msg: '沙盒没有这个接口：sappUrl/demo/No/such' })
  // The path after the base matches a known call, so the message names that one as a hint.
  expect(await ask('sappUrl2/demo/News/index')).toMatchObject({
    err_code: 404,
    msg: expect.stringContaining('有 sappUrl/demo/News/index'),
  })
})

// "/sapp2/a/b/c" also begins with "/sapp"; it goes to the right base because `nameOf` compares
// with a slash at the end.
test.each([
  ['/sapp/tavoapp/NewLogin/doLogin', 'sappUrl/tavoapp/NewLogin/doLogin'],
  ['/sapp2/a/b/c', 'sappUrl2/a/b/c'],
  ['/lanqi/video/Index/zxsp', 'new_lanqi/video/Index/zxsp'],
  ['/website?m=home&c=BaseMyCompany&a=update&tk=1', 'website_url/BaseMyCompany/update'],
  ['/website?m=home/BaseMyCompany/index', 'website_url/BaseMyCompany/index'],
  ['/services/pay', 'services/pay'],
  ['/assets/index.js', undefined],
])('%s is the call %s', (address, name) => {
  // "lanqi/" has a slash at its end and "sapp" has none, as `nameOf` must cope with both.
  const settings = {
    sappUrl: 'sapp',
    sappUrl2: 'sapp2',
    new_lanqi: 'lanqi/',
    website_url: 'website?m=home',
    img_url: 'files/',
  }
  expect(nameOf(new URL(address, 'http://localhost/'), settings)).toBe(name)
})

test('a company call is answered at each of its addresses, for the person behind its token alone', async () => {
  // The second person has to belong to another member, or the refusal for a foreign `tk` below
  // couldn't happen.
  const [person, other] = [people[0], people.find(({ client_id }) => client_id !== people[0].client_id)!]
  // `BaseStaff/show` stands here twice because a key with its base goes before the one without.
  const companyCalls: Parameters<typeof answer>[0] = {
    'BaseStaff/index': ({ company, fields }) => ({ data: [company.id, fields.type] }),
    'vbqwDomain/BaseStaff/show': () => ({ data: 'another answer' }),
    'BaseStaff/show': () => ({ data: 'the usual one' }),
  }
  const tell = (name: string, fields: object) =>
    answer(companyCalls, name, { fields, files: [], phone: 'test', origin: '' })
  for (const base of ['sappUrl/vbqwapp', 'common_url/vbqwapp', 'vbqwDomain', 'website_url']) {
    // `find` drops two parts at a time from the end until a call fits, here `tk` with its value
    // and then `type` with "JR"; the dropped pairs become fields.
    const reply = await tell(`${base}/BaseStaff/index/type/JR/tk/${person.tk}`, {})
    expect(reply).toMatchObject({ err_code: 0, data: [person.company_id, 'JR'] })
  }
  expect(await tell('vbqwDomain/BaseStaff/show', {})).toMatchObject({ data: 'another answer' })
  expect(await tell('sappUrl/vbqwapp/BaseStaff/show', {})).toMatchObject({ data: 'the usual one' })

  const public_tk = startSession(memberById(person.client_id))
  expect(await tell('vbqwDomain/BaseStaff/index', { tk: person.tk, public_tk })).toMatchObject({ err_code: 0 })
  // The session is valid, but this `tk` belongs to another member's person, so `personOf` refuses.
  expect(await tell('vbqwDomain/BaseStaff/index', { tk: other.tk, public_tk })).toMatchObject({ err_code: 1 })
  // A `public_tk` that is sent is looked up even if it names no session, hence 100.
  expect(await tell('vbqwDomain/BaseStaff/index', { tk: person.tk, public_tk: '' })).toMatchObject({ err_code: 100 })
  expect(await tell('vbqwDomain/BaseStaff/index', {})).toMatchObject({ err_code: 1, msg: '请先选择企业' })
})

test('a field that a changing call does not know is refused by its name', async () => {
  const changes = { 'sappUrl/demo/News/index': 'title' }
  const send = (fields: object) =>
    answer(calls, 'sappUrl/demo/News/index', { fields, files: [], phone: 'test', origin: '' }, changes)
  // `uuid` and `public_tk` pass although `changes` doesn't list them, as they may come with any
  // call.
  expect(await send({ uuid: 'a', public_tk: '', title: 'x' })).toMatchObject({ err_code: 0 })
  expect(await send({ titel: 'x' })).toMatchObject({ err_code: 1, msg: expect.stringContaining('titel') })

  const route = { m: 'home', c: 'BaseStaff', a: 'update' }
  const sent = { fields: { ...route, title: 'x' }, files: [], phone: 'test', origin: '' }
  // `changes` is looked up by the key that was found, "BaseStaff/update", not by the full name.
  // `m`, `c` and `a` pass only for names under `website_url/`.
  const website = answer({ 'BaseStaff/update': () => {} }, 'website_url/BaseStaff/update', sent, {
    'BaseStaff/update': 'title',
  })
  expect(await website, 'what names the call at the website is no field').toMatchObject({ err_code: 0 })
})
