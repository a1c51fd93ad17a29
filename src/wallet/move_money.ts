import type { ChangeOptions } from '../common/change'
import type { Page } from '../common/page'
import type { Reply } from '../common/server/reply'
import { tellMoneyMoved } from '../common/sums'
import type { Fields } from '../common/text/form_body'
import { RESULT_UNKNOWN } from './payment_words'

/**
 * `page.change` for what moves money: a box tells what the server says, and every open balance is asked for again.
 * `changed` has the list or the record asked for again that shows it.
 */
export const moveMoney = (
  page: Page,
  url: string,
  fields: Fields,
  changed: ChangeOptions['changed'],
  how: Omit<ChangeOptions, 'changed'> = {},
): Promise<Reply | undefined> =>
  page.change(url, fields, {
    tell: page.notice,
    lost: RESULT_UNKNOWN,
    ...how,
    changed: (reply) => {
      tellMoneyMoved()
      return changed(reply)
    },
  })
