/** Coins in the direct chat: packets and transfers are made up, proven by the payment password, and taken. */
import { reactive } from 'vue'
import { coinBalance } from '../../chat/room/balance'
import { type CoinForm, GREETING } from '../../chat/room/coin_form'
import { firstFailure, once } from '../../common/flow'
import type { Page } from '../../common/page'
import { toCents } from '../../common/text/amounts'
import { code2 } from '../../common/text/code2'
import type { Conversation } from '../../service/chat/conversation'
import { isKind, KIND } from '../../service/chat/kinds'
import { useTaking } from '../../service/chat/taking'
import { keypad } from '../../wallet/password/keypad'
import { chatCoins } from '../../wallet/password/pads'
import { type DirectRecord, FRIEND, type Side, type Whom } from '../store'

interface Kind {
  act: 'send_redbag' | 'send_account'
  title: string
  greeting: (to: Whom) => string
  /** What it is called. Default: see `CoinForm`. */
  note?: string
  checks: (form: CoinForm, amount: number) => [wrong: unknown, text: string][]
}

const tooLong = ({ greeting }: CoinForm) => [greeting.length > 10, '祝福语不能超过10个字'] as [boolean, string]
const PLAIN = /^[A-Za-z0-9\u4e00-\u9fa5]+$/

const KINDS = {
  packet: {
    act: 'send_redbag',
    title: '发送沐辰币',
    greeting: () => GREETING,
    checks: (form, amount) => [
      tooLong(form),
      [!PLAIN.test(form.greeting), '祝福语只可输入中文，英文或数字'],
      [amount > 200, '每次发送红包沐辰币数量不能大于200枚'],
    ],
  },
  transfer: {
    act: 'send_account',
    title: '转账',
    greeting: ({ mark_name = '' }) => `转账给${mark_name}`,
    note: '转账说明',
    checks: ({ greeting }, amount) => [
      [greeting.length > 15, '转账说明太长'],
      [amount > 10_000, '每次转账沐辰币数量不能大于10000枚'],
    ],
  },
  /** In a group it is shared. */
  shared: {
    act: 'send_redbag',
    title: '发送沐辰币',
    greeting: () => GREETING,
    checks: (form) => [tooLong(form)],
  },
} satisfies Record<string, Kind>

export function useDirectCoins(page: Page, talk: Conversation<DirectRecord>, side: Side, whom: Whom) {
  const pad = keypad(page)
  const isGroup = side !== FRIEND
  const isWhole = (shares: number, amount: number) => Number.isInteger(shares) && shares > 0 && shares <= amount
  let kind: Kind = isGroup ? KINDS.shared : KINDS.packet
  const empty = () => ({
    ...{ isOpen: false, title: kind.title, amount: '', greeting: kind.greeting(whom), note: kind.note },
    ...(isGroup && { shares: '' }),
  })
  const panel = reactive<CoinForm>({ ...empty(), coin: '沐辰币', sharesLabel: '红包数量', balance: '' })
  /** The member waits for a challenge. One that comes after the panel was left does nothing, also when it is open again. */
  let isDue = false
  function close() {
    isDue = false
    Object.assign(panel, empty())
  }

  const [open] = once(async (transfers: boolean) => {
    const balance = await coinBalance(page)
    if (balance === undefined) return
    kind = isGroup ? KINDS.shared : transfers ? KINDS.transfer : KINDS.packet
    Object.assign(panel, empty(), { isOpen: true, balance })
  })

  /** The server hands out what the password is proven with, and only then the fields are looked at. */
  function submit() {
    isDue = true
    talk.sendOnce({ act: 'get_code' })
  }
  talk.acts.get_code = ({ code }) => {
    if (!isDue) return
    const { balance, greeting, shares } = panel
    const amount = Number(panel.amount)
    const failure = firstFailure([
      ...kind.checks(panel, amount),
      [!(amount > 0 && toCents(amount) <= toCents(balance)), '沐辰币输入有误'],
      [isGroup && !isWhole(Number(shares), amount), '红包个数输入有误'],
    ])
    if (failure) return page.toast(failure)
    const packet = { act: kind.act, coin: panel.amount, content: greeting, ...(isGroup && { num: shares }) }
    pad.show(
      chatCoins(panel.amount, (digits) => {
        const proof = code2(`${code ?? ''}`, digits)
        if (proof && talk.send({ ...packet, ...proof })) close()
      }),
    )
  }

  talk.acts.send_account = talk.said('own')
  talk.acts.recv_send_account = talk.said('received')

  // It is left by its own button only.
  page.onBack(() => panel.isOpen)

  // ---------------------------------------------------------------- what others sent

  const taking = useTaking(page, talk, ({ is_self }) => !isGroup || Number(is_self) !== 1)
  if (isGroup) taking.hear('rob_redbag', (packet) => taking.mark(packet, '2'))
  else for (const act of ['rob_redbag', 'rob_account']) taking.hear(act)

  const isTransfer = (record: DirectRecord) => isKind(record, KIND.transfer)
  return {
    panel,
    open,
    close,
    submit,
    closed: taking.closed,
    /** In a group the member may take a share of their own packet. */
    isForMember: ({ is_self }: DirectRecord) => isGroup || Number(is_self) !== 1,
    take: (record: DirectRecord) => taking.take(isTransfer(record) ? 'rob_account' : 'rob_redbag'),
    /** The page that tells what became of it. There 1 is the member's own. */
    openRecord: (record: DirectRecord) =>
      page.openPage(`html/common/chat/red_envelope/${isTransfer(record) ? 'user_currency' : 'currency_record'}`, {
        datas: { ...record, grant_id: record.source_id, is_self: isGroup ? record.self : record.is_self },
      }),
  }
}
