/** What a member holds: three kinds of coins, and warrants of two classes. */
import { ref } from 'vue'
import type { Page } from '../../common/page'
import { settings } from '../../common/shared/settings'
import { useSums } from '../../common/sums'
import { myCoins } from '../coins'

type Count = number | string

export interface Coins {
  /** Silver, gold and diamond coins. */
  mc_y_coin?: Count
  mc_j_coin?: Count
  zs_coin?: Count
}

/** Fetched anew whenever coins have moved, and when a page that may have changed them tells. */
export function useHoldings(page: Page) {
  const { ask, on, quietly, toast } = page
  /** Shares of either class of warrants. */
  const warrants = ref<{ one_num?: Count; two_num?: Count }>({})

  const { sums, isMissed, askAgain } = useSums<Coins>(page, async () => {
    const reply = await ask(myCoins('NewIndex'), {}, { wait: true })
    // Whatever came of that, they follow, unless the session has ended.
    if (reply !== null) void countWarrants()
    if (reply && !reply.ok) toast(reply.msg)
    return reply?.ok ? (reply as Coins) : undefined
  })

  async function countWarrants() {
    const url = `${settings.sappUrl2}/tavoapp/DigitalWarrants/all_list`
    const reply = await quietly(() => ask(url, {}, { wait: true }))
    const known = warrants.value
    warrants.value = { one_num: reply?.one_num ?? known.one_num, two_num: reply?.two_num ?? known.two_num }
  }

  for (const event of ['back', 'reload_icon']) on(event, askAgain)
  return { coins: sums, warrants, isMissed, askAgain }
}
