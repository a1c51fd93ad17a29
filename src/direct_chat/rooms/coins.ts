/** Coins in the direct chat: packets and transfers are made up, proven by the payment password, and taken. */
import { mayPay } from '../../chat/room/unanswered'
import type { Page } from '../../common/page'
import { code2 } from '../../common/text/code2'
import { type CoinKind, PACKET, tooLong, useCoinPanel } from '../../service/chat/coin_panel'
import type { Conversation } from '../../service/chat/conversation'
import { isTalkKind, TALK_KIND } from '../../service/chat/kinds'
import { useTaking } from '../../service/chat/taking'
import { keypad } from '../../wallet/password/keypad'
import { chatCoins } from '../../wallet/password/pads'
import { type DirectRecord, FRIEND, type Side, type Whom } from '../store'

const SHARED: CoinKind = { ...PACKET, isShared: true, checks: (form) => [tooLong(form)] }
const transferTo = ({ mark_name }: Whom): CoinKind => ({
  act: 'send_account',
  title: '转账',
  greeting: `转账给${mark_name ?? ''}`,
  note: '转账说明',
  checks: ({ greeting }, amount) => [
    [greeting.length > 15, '转账说明太长'],
    [amount > 10_000, '每次转账沐辰币数量不能大于10000枚'],
  ],
})

export function useDirectCoins(page: Page, talk: Conversation<DirectRecord>, side: Side, whom: Whom) {
  const pad = keypad(page)
  const isGroup = side !== FRIEND
  const form = useCoinPanel(page, isGroup ? SHARED : PACKET)
  /** The member waits for a challenge. One that comes after the panel was left does nothing, also when it is open again. */
  let isDue = false
  function close() {
    isDue = false
    form.close()
  }

  /** The server hands out what the password is proven with, and only then the fields are looked at. */
  function submit() {
    isDue = true
    talk.sendOnce({ act: 'get_code' })
  }
  talk.acts.get_code = async ({ code }) => {
    const packet = isDue && form.read()
    if (!packet || !(await mayPay(page, talk.stored))) return
    pad.show(
      chatCoins(packet.coin, (digits) => {
        const proof = code2(`${code ?? ''}`, digits)
        if (proof && talk.send({ ...packet, ...proof })) close()
      }),
    )
  }

  talk.acts.send_account = talk.said('own')
  talk.acts.recv_send_account = talk.said('received')

  // ---------------------------------------------------------------- what others sent

  const taking = useTaking(page, talk, ({ is_self }) => !isGroup || Number(is_self) !== 1)
  if (isGroup) taking.hear('rob_redbag', (packet) => taking.mark(packet, '2'))
  else for (const act of ['rob_redbag', 'rob_account']) taking.hear(act)

  const isTransfer = (record: DirectRecord) => isTalkKind(record, TALK_KIND.transfer)
  return {
    panel: form.panel,
    openPacket: () => form.open(),
    openTransfer: () => form.open(transferTo(whom)),
    close,
    submit,
    closed: taking.closed,
    take: (record: DirectRecord) => taking.take(isTransfer(record) ? 'rob_account' : 'rob_redbag'),
    /** In a group the member may take a share of their own packet. */
    isForMember: ({ is_self }: DirectRecord) => isGroup || Number(is_self) !== 1,
    /** The page that tells what became of it. There 1 is the member's own. */
    openRecord: (record: DirectRecord) =>
      page.openPage(`html/common/chat/red_envelope/${isTransfer(record) ? 'user_currency' : 'currency_record'}`, {
        datas: { ...record, grant_id: record.source_id, is_self: isGroup ? record.self : record.is_self },
      }),
  }
}
