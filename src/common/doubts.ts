/**
 * When an answer was lost, nobody knows whether a change has arrived. Before the same is sent again the member is
 * asked. Here stand that question, and what counts as the same.
 */
import type { PageView } from '../platform/host'
import { withoutSecrets } from './server/log'
import { getVbqwStorage } from './shared/storage'
import { doubtsAbout, type Unanswered } from './shared/unanswered'
import type { Fields } from './text/form_body'
import type { Words } from './words'

/**
 * Fields that say whom or what a change concerns. Other fields may differ: a text with a corrected word is still the
 * same.
 */
const SUBJECT = /(^|_)(id|ids|mobile)$/
/** Numbers of bank cards stand in such fields, too. They must not be stored. */
const CARD_NUMBER = /^\d{12,}$/

/**
 * The same for another company is something else. The company is named by its name, because its token must not be
 * stored here.
 */
export function subjectOf(url: string, fields: Fields) {
  const token = getVbqwStorage('tk')
  const isForCompany = !!token && (fields.tk === token || url.includes(token))
  const counts = ([name, value]: [string, unknown]) =>
    typeof value === 'object' || (SUBJECT.test(name) && !CARD_NUMBER.test(`${value}`))
  return JSON.stringify([
    isForCompany ? [url.replace(token, ''), getVbqwStorage('company_name')] : url,
    Object.fromEntries(
      Object.entries(fields)
        .filter(counts)
        .map(([name, value]) => [name, withoutSecrets(value)]),
    ),
  ])
}

/** The page's title: it reminds the member where they sent something. */
export const titleOf = ({ element }: PageView) => element.querySelector('h1')?.textContent?.trim()

/**
 * "今天 09:30", as the member's phone shows the time: by the server's clock only where the phone's has been put right since.
 * Of the two moments that is the later one, unless it is still to come.
 */
function momentOf({ at, atServer = at }: Unanswered) {
  const later = Math.max(at, atServer)
  const then = new Date(later > Date.now() ? Math.min(at, atServer) : later)
  const yesterday = new Date()
  yesterday.setDate(yesterday.getDate() - 1)
  const names = { [new Date().toDateString()]: '今天', [yesterday.toDateString()]: '昨天' }
  const [hour, minute] = [then.getHours(), then.getMinutes()].map((part) => `${part}`.padStart(2, '0'))
  return `${names[then.toDateString()] ?? `${then.getMonth() + 1}月${then.getDate()}日`} ${hour}:${minute}`
}

const question = (doubt: Unanswered) =>
  `${momentOf(doubt)} 提交的${doubt.what ? `“${doubt.what}”` : '内容'}结果未知，可能已经成功，再提交就可能重复。确定要提交吗？`

/** Asks whether the member wants to send something again that may have arrived already. */
export const meansAgain = ({ showConfirm }: Pick<Words, 'showConfirm'>, doubts: Unanswered[]) =>
  showConfirm(question(doubts.at(-1)!), { title: '提示', yes: '再次提交' })

/** A page's questions: one yes is enough for all calls that follow from it, until one of them begins anew. */
export function pageDoubts(words: Pick<Words, 'showConfirm'>) {
  const meant = new Set<string>()
  return {
    open(subjects: string[], beginsAnew = false) {
      const doubts = subjects.flatMap(doubtsAbout)
      if (beginsAnew) for (const { id } of doubts) meant.delete(id)
      return doubts.filter(({ id }) => !meant.has(id))
    },
    async isMeant(doubts: Unanswered[]) {
      const isYes = await meansAgain(words, doubts)
      if (isYes) for (const { id } of doubts) meant.add(id)
      return isYes
    },
  }
}
