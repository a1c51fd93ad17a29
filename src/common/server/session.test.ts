/*
 * Checks what becomes of a stored session when the server answers a call with `err_code` 100,
 * which ends it, or 300, which asks for a renewal. Each test sets up a test phone with a store,
 * credentials and canned replies, lets a page ask, and moves time on with `pass`. Then it compares
 * the stored token, the credentials, the open pages, the texts shown and the events fired. The
 * fixtures at the top describe one signed-in member and the two replies that a renewal needs,
 * `initialData` before `doLogin`.
 */
import { describe, expect, test } from 'vitest'
import { addPage, testPhone } from '../../testing'
import { doubtCredential } from './session'

/**
 * Handed to `code2` together with the password, to make the proof that `doLogin` is sent.
 */
const challenge = btoa(`${'048'.repeat(128)}101234567`)
/**
 * The id matches the stored `client_id` once it is text, so `keepSession` takes a renewal for the
 * same member's and leaves the open pages alone.
 */
const member = { id: 7, mobile: '13800000001', avatar_img: 'a.png', friends_tk: 'F7' }
const signedIn = {
  public_tk: 'old',
  is_login: '1',
  client_id: '7',
  my_data: JSON.stringify(member),
  first_new_allf: '1',
  keep: 'me',
}
/**
 * `doLogin` has to bring both a token and a `data.id`, or `isSignIn` turns it down.
 */
const renewal = {
  'NewLogin/initialData': { a: challenge },
  'NewLogin/doLogin': { public_tk: 'new', data: member },
}

const url = 'http://sappurl.test/any/Call/do'

describe('a session that the server ended', () => {
  test('is cleared, and one sign-in page opens for all the pages that hear of it', async () => {
    const phone = testPhone({
      store: signedIn,
      secrets: { login_credential: 'secret1' },
      replies: { 'Call/do': { err_code: 100, msg: '请重新登录' } },
    })
    await phone.blankPage('html-common-my')
    const [one, other] = [await phone.blankPage('one'), await phone.blankPage('other')]
    // Both calls go out before time moves on, so that both pages hear of the same ended session.
    const replies = [one.ask(url), other.ask(url)]
    await phone.pass()
    expect(await Promise.all(replies)).toEqual([null, null])
    expect(phone.toasts).toEqual(['请重新登录'])
    expect(phone.open.filter((id) => id.includes('login'))).toEqual([
      'html-common-login-login_fic',
      'html-common-login-login',
    ])
    // `clearSession` deletes its own keys by name, `first_new_allf` among them, and leaves the
    // other entries in the store.
    expect(phone.phone.store.keys().sort()).toEqual(['keep', 'uuid'])
    expect(phone.device.secrets.size).toBe(0)
    // The tabs are told only 500 ms after the sign-in page was opened, and only if nobody has
    // signed in by then.
    await phone.pass(500)
    expect(phone.events).toContainEqual({ to: 'html-common-my', event: 'reload', payload: undefined })
  })

  test('leads to the sign-in page also right after another page was opened, and says why', async () => {
    const phone = testPhone({ store: signedIn, replies: { 'Call/do': { err_code: 100 } } })
    const page = await phone.blankPage('one')
    page.openPage('test')
    void page.ask(url)
    await phone.pass()
    expect(phone.open.at(-1)).toBe('html-common-login-login')
    // The reply has no `msg`, so `readReply` fills in its own text for a session that is over.
    expect(phone.toasts).toEqual(['登录已过期'])
  })

  test('has a page that it left without data ask again after the next sign-in, and no other', async () => {
    const phone = testPhone({ store: signedIn, replies: { 'Call/do': { err_code: 100, msg: '请重新登录' } } })
    const asked: string[] = []
    const shows = (path: string, isFull: boolean) =>
      addPage(path, ({ ask, onAskAgain }) => {
        const load = () => {
          asked.push(path)
          void ask(url)
        }
        // Both pages offer to load again, but only the list has asked for something that the ended
        // session kept from it.
        onAskAgain(load)
        if (isFull) load()
      })
    shows('list', true)
    shows('form', false)
    const [list, form] = [await phone.visit('list'), await phone.visit('form')]
    // From here on the call no longer says that the session is over, so the list can be completed.
    phone.replies['Call/do'] = {}
    for (const page of [list, form, list]) await page.fire('reload')
    // One entry is from opening the list, one from its first reload. The form lacked nothing, and
    // by its second reload the list didn't either.
    expect(asked).toEqual(['list', 'list'])
  })

  test('ends nothing when the member has signed in anew meanwhile', async () => {
    // The third argument of `setTimeout` is passed to `done`, so the reply comes after 100 ms,
    // when the token has already changed.
    const phone = testPhone({
      store: signedIn,
      replies: { 'Call/do': () => new Promise((done) => setTimeout(done, 100, { err_code: 100, msg: 'late' })) },
    })
    const page = await phone.blankPage()
    void page.ask(url)
    phone.phone.store.set('public_tk', 'fresh')
    await phone.pass(100)
    // The late reply is about the old token: it must not clear the new one, show a text or open
    // the sign-in page.
    expect([phone.stored('public_tk'), phone.toasts, phone.open]).toEqual(['fresh', [], ['blank']])
  })
})

describe('a session to renew', () => {
  const stale = { err_code: 300, msg: '' }

  test('is renewed once for all, with the stored password, and no call is sent again', async () => {
    const phone = testPhone({
      store: signedIn,
      secrets: { login_credential: 'secret1' },
      replies: { ...renewal, 'Call/do': stale },
    })
    const [one, other] = [await phone.blankPage('one'), await phone.blankPage('other')]
    void one.ask(url)
    void other.ask(url)
    // The page that began the renewal closes while it is under way; the renewal belongs to the
    // phone and has to go on.
    one.closePage({ after: 1 })
    await phone.pass(10)
    // Two calls, then a single renewal for both. A third `do` would mean that a call was sent
    // again.
    expect(phone.requests.map(({ to }) => to.split('/').pop())).toEqual(['do', 'do', 'initialData', 'doLogin'])
    // The number comes from the stored member; of the proof only the type is checked.
    expect(phone.requests[3].fields).toMatchObject({
      user_name: '13800000001',
      old_code: expect.any(String),
      need_code: expect.any(String),
    })
    expect([phone.stored('public_tk'), phone.stored('is_login'), phone.stored('client_id')]).toEqual(['new', '1', '7'])
    // The address gets a new ending at each sign-in, so that a changed picture is fetched again.
    expect(JSON.parse(phone.stored('my_data') ?? '').avatar_img).toMatch(/^a\.png\?v=\w{6}$/)
    // `clearSession` deletes the password just before `keepSession` writes it back; without that
    // write the next renewal would have nothing to sign in with.
    expect(phone.device.secrets.get('login_credential')).toBe('secret1')
  })

  // The columns are the credentials, the replies, the pages opened after the blank one, the token
  // left and the text of the dialog. Without a challenge no password was tried, so the old session
  // stays. A 300 to `doLogin` counts as a plain refusal and starts no further renewal.
  test.each([
    ['nothing to sign in with', {}, renewal, ['html-common-login-login_fic', 'html-common-login-login'], null, ''],
    [
      'a refused password',
      { login_credential: 'secret1' },
      { ...renewal, 'NewLogin/doLogin': { err_code: 10, msg: '需要短信验证' } },
      ['html-common-login-login_fic', 'html-common-login-login'],
      null,
      '需要短信验证',
    ],
    [
      'no challenge',
      { login_credential: 'secret1' },
      { 'NewLogin/initialData': { err_code: 1, msg: '稍后再试' } },
      [],
      'old',
      '稍后再试',
    ],
    [
      'a renewal within the renewal',
      { login_credential: 'secret1' },
      { ...renewal, 'NewLogin/doLogin': { err_code: 300, msg: '登录失效' } },
      ['html-common-login-login_fic', 'html-common-login-login'],
      null,
      '登录失效',
    ],
  ])('that can not be renewed: %s', async (_what, secrets, replies, opened, token, told) => {
    const phone = testPhone({ store: signedIn, secrets, replies: { ...replies, 'Call/do': stale } })
    const page = await phone.blankPage()
    void page.ask(url)
    await phone.pass(10)
    expect(phone.open).toEqual(['blank', ...opened])
    expect(phone.stored('public_tk')).toBe(token)
    expect(phone.dialogs.text).toContain(told)
  })

  test.each([
    ['without a password', {}, renewal],
    ['refused', { login_credential: 'secret1' }, { ...renewal, 'NewLogin/doLogin': { err_code: 10, msg: '需要短信' } }],
  ])('that can not be renewed leaves nothing of the member on the tabs: %s', async (_what, secrets, replies) => {
    const phone = testPhone({ store: signedIn, secrets, replies: { ...replies, 'Call/do': stale } })
    // With a badge of 0 `forgetUnread` returns at once, and no `setBadge` event would be fired.
    phone.phone.badge = 22
    for (const id of ['html-common-my', 'html-common-lingguo']) await phone.blankPage(id)
    const page = await phone.blankPage('ledger')
    void page.ask(url)
    // Longer than the 500 ms after which `tellEnd` reaches the tabs.
    await phone.pass(600)
    // A set, because the badge events may be fired both at once and again with `tellEnd`.
    const told = new Set(phone.events.map(({ to, event }) => `${to} ${event}`))
    expect([...told].sort()).toEqual([
      'html-common-lingguo reload',
      'html-common-my reload',
      'index setBadge',
      'index setBadge2',
    ])
  })

  // An empty list has no `id`, so the answer is no sign-in: the stored session stays untouched and
  // the member is told that the reply can't be read.
  test('is none when the answer brings no member: the next call tries again', async () => {
    const replies = { ...renewal, 'NewLogin/doLogin': { public_tk: 'new', data: [] }, 'Call/do': stale }
    const phone = testPhone({ store: signedIn, secrets: { login_credential: 'secret1' }, replies })
    const page = await phone.blankPage()
    void page.ask(url)
    await phone.pass(10)
    expect([phone.stored('public_tk'), phone.toasts]).toEqual(['old', ['请求错误，功能优化中，请稍后再试']])
  })

  test('takes over the password that an earlier version kept in the record of the member', async () => {
    // No credentials are given to this phone, so the password can only come from the record. For
    // plain ASCII, GBK and `btoa` give the same text.
    const store = { ...signedIn, my_data: JSON.stringify({ ...member, user_password: btoa('secret1') }) }
    const phone = testPhone({ store, replies: { ...renewal, 'Call/do': stale } })
    const page = await phone.blankPage()
    void page.ask(url)
    await phone.pass(10)
    expect(phone.stored('public_tk')).toBe('new')
    expect(phone.stored('my_data')).not.toContain('user_password')
    expect(phone.device.secrets.get('login_credential')).toBe('secret1')
  })

  test('stays signed out when the member signed out meanwhile', async () => {
    const phone = testPhone({
      store: signedIn,
      secrets: { login_credential: 'secret1' },
      replies: {
        ...renewal,
        'NewLogin/doLogin': () => new Promise((done) => setTimeout(done, 100, renewal['NewLogin/doLogin'])),
        'Call/do': stale,
      },
    })
    const page = await phone.blankPage()
    void page.ask(url)
    // After 10 ms `doLogin` is still waiting for its answer, which takes 100.
    await phone.pass(10)
    // The renewal compares the token with the one it began with. As they now differ, it drops the
    // answer and `keepSession` isn't reached.
    phone.phone.store.delete('public_tk')
    await phone.pass(200)
    expect(phone.stored('public_tk')).toBeNull()
  })
})

test('after a lost answer to a new password both are kept until a sign-in has shown which one holds', async () => {
  const phone = testPhone({
    store: signedIn,
    secrets: { login_credential: 'before' },
    replies: { ...renewal, 'Call/do': { err_code: 300 } },
  })
  /** What the server says to each try. What was refused isn't tried again before the other one. */
  const answers = [{ err_code: 1, msg: '密码错误' }, 'lost', renewal['NewLogin/doLogin']] as const
  // Has to come before the first call: it stores the new password beside the old one, so that the
  // renewal has two ways to try.
  await doubtCredential({ password: 'after' })
  const page = await phone.blankPage()
  let tries = 0
  // Each try asks for a challenge first, which makes this the place to count it and to set the
  // answer to the `doLogin` that follows.
  phone.replies['NewLogin/initialData'] = () => {
    phone.replies['NewLogin/doLogin'] = answers[tries++]
    return renewal['NewLogin/initialData']
  }
  // The first renewal tries "before", which is refused, then "after", whose answer is lost. The
  // refusal has turned the order round, so the second renewal begins with "after" and gets in:
  // three tries in all.
  for (const _ of ['refused and lost', 'taken']) {
    void page.ask(url)
    await phone.pass(10)
  }
  expect([tries, phone.stored('public_tk')]).toEqual([3, 'new'])
  // The sign-in has settled which password holds, so the entry in doubt is gone too.
  expect([...phone.device.secrets]).toEqual([['login_credential', 'after']])
})
