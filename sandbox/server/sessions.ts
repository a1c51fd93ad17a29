/** Who is signed in. The app sends its token with every call, as `public_tk`. */
import { randomBytes } from 'node:crypto'
import type { Member } from '../world/members'
import { refuse } from './calls'

interface Session {
  member: Member
  state: 'holds' | 'expired' | 'ended'
}

const sessions = new Map<string, Session>()

export function startSession(member: Member) {
  const token = randomBytes(16).toString('hex')
  sessions.set(token, { member, state: 'holds' })
  return token
}

/** Makes the next call of a member end the session, or renew it. Gives how many sessions that concerns. */
export function stopSessions(member: Member, state: 'expired' | 'ended') {
  const held = [...sessions.values()].filter((session) => session.member === member && session.state === 'holds')
  for (const session of held) session.state = state
  return held.length
}

/** The member behind a token, or the refusal that makes the app sign in anew. */
export function memberOf(token: unknown): Member {
  if (!token) return refuse('请先登录', 100)
  const session = sessions.get(`${token}`)
  // A token from before this server started is stale, not wrong: the app renews it by itself.
  if (!session || session.state === 'expired') return refuse('登录已过期', 300)
  if (session.state === 'ended') return refuse('您的账号已在其他设备登录，请重新登录', 100)
  return session.member
}
