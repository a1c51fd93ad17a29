/** What a change is about, and the question that comes before the same goes out while nobody knows what became of it. */
import type { PageView } from '../platform/host'
import { withoutSecrets } from './server/log'
import { getVbqwStorage } from './shared/storage'
import { doubtsAbout, type Unanswered } from './shared/unanswered'
import type { Fields } from './text/form_body'
import type { Words } from './words'

/** Fields that say whom and what it concerns. Whoever corrects a word before they send it again still sends the same. */
const SUBJECT = /(^|_)(id|ids|mobile)$/
/** Numbers of cards have a field of that kind, too. They are kept nowhere. */
const CARD_NUMBER = /^\d{12,}$/

/** Which company it is for counts. The token that says so is kept nowhere else: the name stands for it. */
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

/** By its title the member knows again where something was sent. */
export const titleOf = ({ element }: PageView) => element.querySelector('h1')?.textContent?.trim()

/** Nothing is in doubt for longer than a day. */
function momentOf(at: number) {
  const then = new Date(at)
  const [hour, minute] = [then.getHours(), then.getMinutes()].map((part) => `${part}`.padStart(2, '0'))
  return `${then.getDate() === new Date().getDate() ? '今天' : '昨天'} ${hour}:${minute}`
}

const question = ({ at, what }: Unanswered) =>
  `${momentOf(at)} 提交的${what ? `“${what}”` : '内容'}结果未知，可能已经成功，再提交就可能重复。确定要提交吗？`

/** Whether the member wants to send once more what may have arrived. */
export const meansAgain = ({ showConfirm }: Pick<Words, 'showConfirm'>, doubts: Unanswered[]) =>
  showConfirm(question(doubts.at(-1)!), { title: '提示', yes: '再次提交' })

/** A page's questions: one yes is enough for all calls that follow from it. */
export function pageDoubts(words: Pick<Words, 'showConfirm'>) {
  const meant = new Set<string>()
  return {
    open: (subjects: string[]) => subjects.flatMap(doubtsAbout).filter(({ id }) => !meant.has(id)),
    async isMeant(doubts: Unanswered[]) {
      const isYes = await meansAgain(words, doubts)
      if (isYes) for (const { id } of doubts) meant.add(id)
      return isYes
    },
  }
}
