/** The member's session: what is stored of it, how it ends, and how it is renewed without asking. */
import { phone } from '../../platform/current'
import type { PageView } from '../../platform/host'
import { sessionChanged } from '../shared/other_member'
import { settings } from '../shared/settings'
import {
  COMPANY_LEFT,
  delMczjStorage,
  delStorage,
  delVbqwStorage,
  getRecord,
  getStorage,
  getVbqwStorage,
  setStorage,
  setVbqwStorage,
} from '../shared/storage'
import { dirs } from '../text/file_names'
import { random } from '../text/random'
import { endsSession, type Reply, UNREADABLE } from './reply'
import { FAILURE_TEXTS, isFailure, post, withSession } from './server'

/** The signed-in member, as the server sends it; stored as `my_data`. */
export interface Member {
  id: number | string
  mobile: string
  nick_name: string
  avatar_img: string
  friends_tk: string
  true_name?: string
  is_real_name?: string | number
  id_card?: string
  card_photo?: string
  card_photo_back?: string
  province?: string
  city?: string
  district?: string
  address?: string
  sex?: number | string
}

/** The password of the last sign-in, in the phone's credential store. */
const CREDENTIAL = 'login_credential'
/** A new password or number whose change got no answer: it may hold in place of the old one. */
const IN_DOUBT = 'login_in_doubt'
const SESSION_KEYS = ['my_data', 'is_login', 'client_id', 'public_tk']
/** Set once the chat has its directories of friends. */
const HAS_DIRECTORIES = 'first_new_allf'

export const SIGN_IN = { path: 'html/common/login/login_fic', id: 'html-common-login-login_fic' }

/** False when nobody is signed in. */
export const sessionToken = () => (getStorage('is_login') ? getStorage('public_tk') : false)
export const isLogin = () => !!sessionToken()

export const member = () => getRecord<Member>('my_data')

/** Changes what this phone knows of the member. The record is read anew: other pages change other fields. */
export function changeMember(change: Partial<Member>) {
  const known = member()
  if (known) setStorage('my_data', JSON.stringify({ ...known, ...withFreshAvatar(change) }))
}

/** A picture that has changed keeps its address: with something new behind it, it is fetched again. */
const withFreshAvatar = <T extends Partial<Member>>(record: T): T =>
  record.avatar_img ? { ...record, avatar_img: `${record.avatar_img}?v=${random()}` } : record

/** Whose session ended last, and what pages it left open. */
const left = new WeakMap<object, { id: string; pages: PageView[] }>()

/** Pages of the sign-in show nothing of a member, except the one that changes the password. */
const FOR_ANYBODY = /^html\/common\/login\/(?!change_pw$)/

/** The open pages that may show something of the member. */
const pagesOfMember = () => phone.pages.all().filter(({ isLasting, path }) => !isLasting && !FOR_ANYBODY.test(path))

/**
 * Open pages that lack some of their contents, because the session ended while they asked for them. The signal is
 * aborted when the page closes or starts over.
 */
export const incomplete = new WeakMap<PageView, AbortSignal>()
export const isIncomplete = (page: PageView) => incomplete.get(page)?.aborted === false

/** Closes the pages that the former member left open, so that the next one doesn't see them. */
export function closeLeftPages() {
  for (const page of left.get(phone)?.pages.reverse() ?? []) phone.pages.close(page, { isStill: true })
  left.delete(phone)
}

/** Signed out, as far as this phone goes. */
export function clearSession({ keepsDirectories = false } = {}) {
  const id = getStorage('client_id')
  if (id) left.set(phone, { id, pages: pagesOfMember() })
  if (getVbqwStorage('tk')) setVbqwStorage(COMPANY_LEFT, 1)
  for (const key of SESSION_KEYS) delStorage(key)
  if (!keepsDirectories) delStorage(HAS_DIRECTORIES)
  void phone.vault.delete(CREDENTIAL)
  void phone.vault.delete(IN_DOUBT)
  sessionChanged.tell()
}

/** The company that the member acts for, and the member organisation. */
function forgetCompanies() {
  for (const key of ['tk', 'company_name', 'company_img', COMPANY_LEFT]) delVbqwStorage(key)
  delMczjStorage('tk')
}

/** Certificates and contracts are found again by their names, which another member's have too. */
async function forgetDownloads() {
  const { downloads } = dirs()
  const files = (await phone.files.list(downloads)).filter((path) => !path.slice(downloads.length).includes('/'))
  await Promise.all(files.map((path) => phone.files.delete(path)))
}

/** The member leaves: the chosen companies are forgotten too. */
export function signOut() {
  clearSession()
  forgetCompanies()
  tellEnd()
}

/** Pages that show who is signed in, and what has them forget it. */
const SHOWING = {
  'html-common-my': 'reload',
  'html-common-service': 'exit',
  'html-common-new_msg': 'reload',
  'html-common-lingguo': 'reload',
  'html-common-message': 'exit',
}

/**
 * Has all pages that show the member forget them, whatever ended the session. `special` names those that are told
 * otherwise.
 */
export function tellEnd(special: Partial<typeof SHOWING> = {}) {
  for (const [id, event] of Object.entries({ ...SHOWING, ...special })) phone.pages.fire(phone.pages.find(id), event)
  forgetUnread()
}

/** What the tab bar and the app's icon counted was the member's. */
function forgetUnread() {
  if (!phone.badge) return
  for (const event of ['setBadge', 'setBadge2']) phone.pages.fire(phone.pages.find('index'), event, { num: 0 })
}

/** Whether a reply that says yes brings a member and a token. Without them nobody is signed in. */
export const isSignIn = ({ data, ok, public_tk }: Reply) => ok && !!data?.id && !!public_tk

/** Keeps the session that a sign-in brought. Without a password it can't be renewed later. */
export function keepSession(reply: Reply, password?: string) {
  const data = withFreshAvatar<Member>({ ...reply.data })
  const id = getStorage('client_id')
  if (id) left.set(phone, { id, pages: pagesOfMember() })
  if (left.get(phone)?.id === `${data.id}`) left.delete(phone)
  else {
    closeLeftPages()
    forgetCompanies()
    forgetDownloads().catch(() => {}) // a damaged disk keeps them
  }
  setStorage('my_data', JSON.stringify(data))
  setStorage('client_id', data.id)
  setStorage('public_tk', reply.public_tk)
  setStorage('is_login', '1')
  void (password ? phone.vault.write(CREDENTIAL, password) : phone.vault.delete(CREDENTIAL))
  void phone.vault.delete(IN_DOUBT)
  sessionChanged.tell()
}

/** The stored password. An earlier version of the app kept it in the member's record: from there it moves here. */
async function credential() {
  const { user_password: old, ...rest } = getRecord<Member & { user_password?: string }>('my_data') ?? {}
  if (!old) return phone.vault.read(CREDENTIAL)
  setStorage('my_data', JSON.stringify(rest))
  try {
    const { fromGbkBase64 } = await import('../text/gbk')
    const password = fromGbkBase64(old)
    await phone.vault.write(CREDENTIAL, password)
    return password
  } catch {
    return undefined // damaged: the member signs in by hand
  }
}

/** The member has a new password: the next renewal needs it. Without a stored one there is nothing to renew with. */
export async function changeCredential(password: string) {
  if (await credential()) await phone.vault.write(CREDENTIAL, password)
  await phone.vault.delete(IN_DOUBT)
}

export interface SignIn {
  mobile: string
  password: string
}

/**
 * A change of the member's number or password is about to go out. From then on nobody knows which one holds, also when the
 * app ends: both are kept until a sign-in has shown it. Gives a function that takes it back, for after a refusal.
 */
export async function doubtCredential(change: Partial<SignIn>) {
  const before = await phone.vault.read(IN_DOUBT)
  if (await credential()) await phone.vault.write(IN_DOUBT, JSON.stringify(change))
  // An earlier change may still be in doubt.
  return () => (before ? phone.vault.write(IN_DOUBT, before) : phone.vault.delete(IN_DOUBT))
}

/** What the session can be renewed with, the likeliest first. */
async function waysToSignIn(): Promise<SignIn[]> {
  const password = await credential()
  const mobile = member()?.mobile
  if (!password || !mobile) return []
  const doubt = await phone.vault.read(IN_DOUBT)
  const known = { mobile, password }
  if (!doubt) return [known]
  const { isLikelier, ...change } = JSON.parse(doubt)
  const changed = { ...known, ...change }
  return isLikelier ? [changed, known] : [known, changed]
}

/** The server allows few tries: should the answer to the next way be lost, the one that it has just refused comes last. */
async function tryOtherFirst() {
  const { isLikelier, ...change } = JSON.parse((await phone.vault.read(IN_DOUBT)) ?? '{}')
  await phone.vault.write(IN_DOUBT, JSON.stringify({ ...change, isLikelier: !isLikelier }))
}

/** Whether the session can be renewed without asking the member. */
export const canRenew = async () => (await waysToSignIn()).length > 0

/** Whoever got the reply that says the session is over: it opens the sign-in page and tells the member why. */
interface Asker {
  toast: (text: string) => unknown
  openSignIn: () => unknown
  /** Told when the renewal gets no reply, in place of the usual texts. */
  texts?: Partial<typeof FAILURE_TEXTS>
  /** The base address at which the session is renewed. Default: the server's own. */
  renewsAt?: string
}

/** The server ended the session. */
export function endSession(msg: string, { toast, openSignIn }: Asker) {
  toast(msg)
  leaveToSignIn(openSignIn)
}

/** The member can go on where the session ended, once signed in again. The tabs start over when that page has come. */
function leaveToSignIn(openSignIn: Asker['openSignIn']) {
  clearSession()
  forgetUnread()
  openSignIn()
  setTimeout(() => getStorage('is_login') || tellEnd(), 500)
}

const renewals = new WeakMap<object, Promise<boolean>>()

/**
 * Signs in again in the background. There is one renewal at a time, whoever asks; it outlives the page that began it.
 */
export function renewSession(asker: Asker): Promise<boolean> {
  const running = renewals.get(phone)
  if (running) return running
  const old = getStorage('public_tk')
  const renewal = renew(asker)
    .then(() => getStorage('public_tk') !== old)
    .finally(() => renewals.delete(phone))
  renewals.set(phone, renewal)
  return renewal
}

/**
 * Ends when the renewal that is under way has ended, or at once if there is none. False when it has failed: then the
 * session is still the old one.
 */
export const renewalEnds = async () => (await renewals.get(phone)) ?? true

async function renew(asker: Asker) {
  const old = getStorage('public_tk')
  /** Meanwhile the member may have signed out, or in by hand: then that holds. */
  const isOver = () => getStorage('public_tk') !== old
  const ask = async (action: string, fields: object) => {
    const url = `${asker.renewsAt ?? settings.sappUrl}/tavoapp/NewLogin/${action}`
    const outcome = await post(url, withSession({ ...fields }), SIGN_IN.id, undefined, { isChange: true })
    if (isOver()) return undefined
    if (isFailure(outcome)) {
      const told = (asker.texts ?? FAILURE_TEXTS)[outcome.kind]
      return void (told && asker.toast(told))
    }
    if (endsSession(outcome)) return void endSession(outcome.msg, asker)
    return outcome
  }

  /** Gives the reply, or nothing when that is over: without a way to sign in, or when the next call has to try again. */
  async function signIn(way?: SignIn) {
    const start = await ask('initialData', { type: 1 })
    if (!start) return
    if (!start.ok) return void phone.dialogs.alert({ text: start.msg })
    if (!way) return leaveToSignIn(asker.openSignIn)
    const { mobile, password } = way
    const { code2 } = await import('../text/code2')
    const proof = code2(start.a, password)
    const reply = await ask('doLogin', proof ? { ...proof, user_name: mobile } : {})
    if (reply?.ok && !isSignIn(reply)) return void asker.toast(UNREADABLE)
    return reply
  }

  const ways = await waysToSignIn()
  if (!ways.length) return void (await signIn())
  let refusal = ''
  for (const way of ways) {
    const reply = await signIn(way)
    if (!reply) return
    if (reply.ok) {
      clearSession()
      return keepSession(reply, way.password)
    }
    refusal ||= reply.msg
    if (way !== ways.at(-1)) await tryOtherFirst()
  }
  // Such as after a change of the password on another phone.
  void phone.dialogs.alert({ text: refusal })
  leaveToSignIn(asker.openSignIn)
}
