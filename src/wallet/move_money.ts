import { accepted, keepOpen } from '../common/flow'
import type { Page } from '../common/page'
import type { Reply } from '../common/server/reply'
import { orTellUnsent } from '../common/server/unsent'
import { tellMoneyMoved } from '../common/sums'
import type { Fields } from '../common/text/form_body'
import type { Say } from '../common/words'
import { RESULT_UNKNOWN } from './payment_words'

/**
 * Sends what moves money, and tells what the server says. Gives the reply if it said yes. After a lost reply nobody
 * knows what became of the money: `recheck` asks for the balance or the list again. `refused` and `done` tell it in
 * another way than a box.
 */
export async function moveMoney(
  page: Page,
  url: string,
  fields: Fields,
  recheck: () => unknown,
  { wait = true, refused = page.notice, done = refused }: { wait?: boolean; refused?: Say; done?: Say } = {},
): Promise<Reply | undefined> {
  const reply = await orTellUnsent(keepOpen(page, page.ask(url, fields, { wait, lost: RESULT_UNKNOWN })))
  if (reply === undefined || reply?.ok) tellMoneyMoved()
  if (reply === undefined) recheck()
  return reply ? accepted(Promise.resolve(reply), refused, done) : undefined
}
