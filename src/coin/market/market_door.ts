/** The way into the coin market, for every page that leads there: payment password, then the notice, then the market. */
import type { Page } from '../../common/page'
import type { Reply } from '../../common/server/reply'
import { getStorage, setStorage } from '../../common/shared/storage'
import { keypad } from '../../wallet/password/keypad'
import { coins } from '../../wallet/password/pads'
import { inMarket, market } from './market'

/** `const enter = marketDoor(usePage())`, then `enter()` where the member taps. */
export function marketDoor(page: Page) {
  const { ask, openPage, toast } = page
  const pad = keypad(page)

  /** Who hasn't read the notice yet reads it first. The phone remembers that it was read. */
  async function pass({ ok, msg }: Reply) {
    if (!ok) return toast(msg)
    if (getStorage('is_read_mcb') !== '1') {
      const reply = await ask(market('is_read'), {}, { wait: true })
      if (!reply) return
      if (`${reply.err_code}` === '1') return openPage(inMarket('read_agreement'), {}, { wait: true })
      setStorage('is_read_mcb', '1')
    }
    openPage(inMarket('index'), {}, { wait: true })
  }

  return () => pad.show(coins({ title: '金币交易', remark: '进入交易系统' }, market('password_verify'), {}, pass))
}
