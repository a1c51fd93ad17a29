/** The panel in which packets and transfers are made up, in the service chat and in the direct chat. */
import { reactive } from 'vue'
import { coinBalance } from '../../chat/coins/balance'
import { type CoinForm, GREETING } from '../../chat/coins/coin_form'
import { firstFailure, once } from '../../common/flow'
import type { Page } from '../../common/page'
import { toCents } from '../../common/text/amounts'

/** What is made up in it. */
export interface CoinKind {
  act: 'send_redbag' | 'send_account'
  title: string
  /** What stands there until the member writes something else. */
  greeting: string
  /** What it is called. Default: see `CoinForm`. */
  note?: string
  /** Among as many as the member says. */
  isShared?: boolean
  checks: (form: CoinForm, amount: number) => [wrong: boolean, text: string][]
}

export const tooLong = ({ greeting }: CoinForm): [boolean, string] => [greeting.length > 10, '祝福语不能超过10个字']

export const PACKET: CoinKind = {
  act: 'send_redbag',
  title: '发送沐辰币',
  greeting: GREETING,
  checks: (form, amount) => [
    tooLong(form),
    [!/^[A-Za-z0-9\u4e00-\u9fa5]+$/.test(form.greeting), '祝福语只可输入中文，英文或数字'],
    [amount > 200, '每次发送红包沐辰币数量不能大于200枚'],
  ],
}

const isWhole = (shares: number, amount: number) => Number.isInteger(shares) && shares > 0 && shares <= amount

export function useCoinPanel(page: Page, usual: CoinKind) {
  let kind = usual
  const empty = () => ({
    isOpen: false,
    title: kind.title,
    amount: '',
    greeting: kind.greeting,
    note: kind.note,
    ...(kind.isShared && { shares: '' }),
  })
  const panel = reactive<CoinForm>({ ...empty(), coin: '沐辰币', sharesLabel: '红包数量', balance: '' })

  const [open] = once(async (chosen: CoinKind = usual) => {
    const balance = await coinBalance(page)
    if (balance === undefined) return
    kind = chosen
    Object.assign(panel, empty(), { isOpen: true, balance })
  })

  /** What goes out of it. While something is wrong, nothing does, and the member is told. */
  function read() {
    const { amount: coin, balance, greeting: content, shares: num } = panel
    const amount = Number(coin)
    const failure = firstFailure([
      ...kind.checks(panel, amount),
      [!(amount > 0 && toCents(coin) <= toCents(balance)), '沐辰币输入有误'],
      [kind.isShared && !isWhole(Number(num), amount), '红包个数输入有误'],
    ])
    if (failure) return void page.toast(failure)
    return { act: kind.act, coin, content, ...(kind.isShared && { num }) }
  }

  // It is left by its own button only.
  page.onBack(() => panel.isOpen)

  return { panel, open, read, close: () => Object.assign(panel, empty()) }
}
