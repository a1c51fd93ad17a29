/** Coins in a chat: red packets and transfers, on their way out and taken. */
import { reactive, shallowRef } from 'vue'
import { firstFailure, once } from '../../common/flow'
import type { Page } from '../../common/page'
import { code2 } from '../../common/text/code2'
import { keypad } from '../../wallet/password/keypad'
import { chatCoins } from '../../wallet/password/pads'
import { coinBalance } from '../coins/balance'
import { type CoinForm, GREETING } from '../coins/coin_form'
import type { PendingCoins } from '../events'
import { UNTIL_TOLD } from '../hub_link'
import { type ChatRecord, type Friend, isKind, KIND, nameOf, pick } from '../records'
import { FRIEND } from '../sides'
import type { HubRoom } from './hub_room'
import { mayPay } from './unanswered'

/** The most that a packet and a transfer may hold. */
const MOST = { packet: 200, transfer: 10_000 }

/** A room's panel for coins. To a friend it says the balance and can transfer; in a group there are shares and silver. */
export function useCoins(page: Page, room: HubRoom) {
  const { toast } = page
  const pad = keypad(page)
  const isGroup = room.side !== FRIEND
  const packet = { title: '发送沐辰币', greeting: GREETING, kinds: isGroup ? ['金币', '银币'] : ['金币'] }
  const transfer = { title: '转账', greeting: `转账给${nameOf(room.whom as Friend)}`, kinds: undefined }
  const panel = reactive<CoinForm>({
    isOpen: false,
    coin: '金币',
    balance: '',
    amount: '',
    is_frozen: 0,
    ...packet,
    ...(isGroup && { shares: '1' }),
  })
  const isTransfer = () => !panel.kinds

  const [open] = once(async (transfers: boolean) => {
    if (room.paying.value) return toast('沐辰币正在发送，请稍候')
    const balance = isGroup ? '' : await coinBalance(page)
    if (balance === undefined) return
    const typed = refused?.transfers === transfers && refused.typed
    refused = undefined
    Object.assign(panel, { isOpen: true, balance, ...(transfers ? transfer : packet), ...typed })
  })

  /** What the server didn't take stands in the panel again, such as after a wrong password. */
  let refused: { transfers: boolean; typed: Partial<CoinForm> } | undefined
  room.hear('is_not_send', ({ d }) => {
    if (!d || !room.isHere(d) || !isKind(d, KIND.packet, KIND.transfer)) return
    const own = isGroup && { shares: `${d.redbag_num}`, is_frozen: Number(d.is_frozen) }
    refused = { transfers: isKind(d, KIND.transfer), typed: { amount: `${d.coin_num}`, greeting: d.content, ...own } }
  })

  /** The member waits for a challenge. One that comes after the panel was left does nothing, also when it is open again. */
  let isDue = false
  /** Two quick taps ask for two, and the server may only take the last. */
  let challenge = ''

  /** What a group's member has chosen of shares and coins stays for the next packet. */
  function close() {
    isDue = false
    Object.assign(panel, { isOpen: false, amount: '', ...packet })
  }

  async function submit() {
    const amount = Number(panel.amount)
    const shares = Number(panel.shares)
    // Only this is refused without a word.
    if (amount > 0 && isTransfer() && !(amount >= 1 && amount <= MOST.transfer)) return
    const failure = firstFailure([
      [!(amount > 0), '请输入金额'],
      [isGroup && !(Number.isInteger(shares) && shares >= 1), '红包个数至少为1'],
      [!isTransfer() && (amount > MOST.packet || (!isGroup && amount < 1)), '红包金额不得大于200'],
      [panel.greeting.length > 20, '祝福语不能超过20个字'],
    ])
    if (failure) return toast(failure)
    if (!(await mayPay(page, room.stored))) return
    const whom = pick(room.whom, isGroup ? 'gtk group_img group_notice group_name' : 'ftk platform_id avatar_img')
    const datas: PendingCoins = {
      act: 'send_msg',
      coin_num: panel.amount,
      content: panel.greeting,
      ...whom,
      content_type: isTransfer() ? KIND.transfer : KIND.packet,
      ...(!isTransfer() && { is_frozen: panel.is_frozen }),
      ...(isGroup && { redbag_num: panel.shares }),
    }
    isDue = true
    room.wait(UNTIL_TOLD)
    room.tell('get_code', { datas })
  }

  /** The hub has fetched the challenge that the payment password answers. */
  room.hear('get_code', ({ datas }) => {
    if (!room.isHere(datas) || !isDue) return
    room.answered()
    challenge = `${datas.code ?? ''}`
    pad.show(
      chatCoins(datas.coin_num ?? '', (digits) => {
        const proof = code2(challenge, digits)
        if (!proof) return
        const packet = pick(datas, 'coin_num content content_type redbag_num is_frozen') as PendingCoins
        room.send({ ...proof, ...packet, is_get: 0 })
        close()
        if (isGroup) panel.shares = '1'
        if (!isGroup) panel.is_frozen = 0
      }),
    )
  })

  // While the panel is open in a friend's room the back key does nothing; in a group it leaves the room.
  page.onBack(() => !isGroup && panel.isOpen)

  /** A packet or transfer that can be taken. */
  const closed = shallowRef<ChatRecord>()

  return {
    panel,
    open,
    close,
    submit,
    closed,
    /** Asks the server for what somebody has sent. It answers by way of the hub. */
    take(record: ChatRecord) {
      closed.value = undefined
      const isTransfer = Number(record.content_type) === KIND.transfer
      const from = isGroup ? pick(record, 'avatar_img is_self true_name nick_name mark_name is_frozen') : {}
      room.send({
        ...from,
        grant_id: record.grant_id,
        content_type: isTransfer ? KIND.takeTransfer : KIND.takePacket,
        content: isTransfer ? '领取转账' : '全民抢沐辰币',
      })
    },
  }
}
