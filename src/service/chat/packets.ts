/** Red packets of the service chat: made up, paid for, sent, and taken. */
import { mayPay } from '../../chat/room/unanswered'
import type { Page } from '../../common/page'
import { keypad } from '../../wallet/password/keypad'
import { gift } from '../../wallet/password/pads'
import { PACKET, useCoinPanel } from './coin_panel'
import type { Conversation } from './conversation'
import { type Contact, OWN, type ServiceRecord } from './store'
import { useTaking } from './taking'

/**
 * Opening, reading and closing the form belong to `useCoinPanel`, and taking to `useTaking`; only
 * the sending is joined up here.
 */
export function usePackets(page: Page, talk: Conversation<ServiceRecord>, tab: Contact) {
  const pad = keypad(page)
  const { panel, open, read, close } = useCoinPanel(page, PACKET)
  const { closed, hear, take } = useTaking(page, talk)
  hear('rob_redbag')

  async function submit() {
    const packet = read()
    // Runs left to right, so `mayPay` is awaited only once a packet could be read and the talk is
    // connected.
    if (!packet || !talk.isConnected() || !(await mayPay(page, talk.stored))) return
    pad.show(
      gift(packet.coin, () => {
        // A falsy result of `send` leaves the form open.
        if (talk.send({ ...packet, platform_id: 1 })) close()
      }),
    )
  }

  return {
    panel,
    open: () => open(),
    close,
    submit,
    closed,
    // Wrapped so that no argument of the caller, such as a click event, replaces the default `act`
    // of `take`.
    take: () => take(),
    isForMember: ({ is_self }: ServiceRecord) => is_self !== OWN,
    openRecord: (packet: ServiceRecord) =>
      page.openPage('html/common/chat/red_envelope/currency_record', {
        // There 1 is the member's own.
        datas: { ...packet, grant_id: packet.source_id, is_self: packet.is_self === OWN ? 1 : 0 },
        tab,
      }),
  }
}
