/** Red packets of the service chat: made up, paid for, sent, and taken. */
import { reactive } from 'vue'
import { coinBalance } from '../../chat/room/balance'
import { type CoinForm, GREETING } from '../../chat/room/coin_form'
import { firstFailure, once } from '../../common/flow'
import type { Page } from '../../common/page'
import { toCents } from '../../common/text/amounts'
import { keypad } from '../../wallet/password/keypad'
import { gift } from '../../wallet/password/pads'
import type { Conversation } from './conversation'
import { type Contact, OWN, type ServiceRecord } from './store'
import { useTaking } from './taking'

const MOST = 200
const LONGEST = 10

export function usePackets(page: Page, talk: Conversation<ServiceRecord>, tab: Contact) {
  const { isConnected, send } = talk
  const { toast } = page
  const pad = keypad(page)
  const empty = { isOpen: false, amount: '', greeting: GREETING }
  const panel = reactive<CoinForm>({ ...empty, title: '发送沐辰币', coin: '沐辰币', balance: '' })
  const { closed, hear, take } = useTaking(page, talk)
  hear('rob_redbag')

  const close = () => Object.assign(panel, empty)
  const [open] = once(async () => {
    const balance = await coinBalance(page)
    if (balance !== undefined) Object.assign(panel, { isOpen: true, balance })
  })

  function submit() {
    const { amount, greeting, balance } = panel
    const failure = firstFailure([
      [greeting.length > LONGEST, `祝福语不能超过${LONGEST}个字`],
      [!/^[A-Za-z0-9\u4e00-\u9fa5]+$/.test(greeting), '祝福语只可输入中文，英文或数字'],
      [Number(amount) > MOST, `每次发送红包沐辰币数量不能大于${MOST}枚`],
      [!(Number(amount) > 0 && toCents(amount) <= toCents(balance)), '沐辰币输入有误'],
    ])
    if (failure) return toast(failure)
    if (!isConnected()) return
    pad.show(
      gift(amount, () => {
        if (send({ act: 'send_redbag', coin: amount, content: greeting, platform_id: 1 })) close()
      }),
    )
  }

  const openRecord = (packet: ServiceRecord) =>
    page.openPage('html/common/chat/red_envelope/currency_record', {
      // There 1 is the member's own.
      datas: { ...packet, grant_id: packet.source_id, is_self: packet.is_self === OWN ? 1 : 0 },
      tab,
    })

  // It is left by its own button only.
  page.onBack(() => panel.isOpen)

  return {
    panel,
    closed,
    open,
    close,
    submit,
    isForMember: ({ is_self }: ServiceRecord) => is_self !== OWN,
    openRecord,
    take: () => take(),
  }
}
