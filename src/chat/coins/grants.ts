import { entriesOf } from '../../common/server/reply'
import { inDigits, orDash } from '../../common/text/amounts'
import { family } from '../../ui/family'
import GrantPage, { type Grant } from './GrantPage.vue'

const page = family(GrantPage)

interface Sender {
  avatar_img: string
  true_name?: string
  nick_name: string
  coin_num: number
}

/** Coins have up to eight decimals: what a reckoning adds to them is none. */
const exact = (coins: number) => Number(coins.toFixed(8))

interface Packet {
  grant: Sender & { redbag_total_num: number }
  rob: { avatar_img: string; nick_name: string; create_time: string; coin_num: number }[] | null
  /** What the member took of it. */
  client_rob: number
}

/** What became of a red packet. `sender` is how another chat calls who sent it. */
export const packet = page({
  url: '/chat/Index/redBag',
  read({ grant, rob, client_rob }: Packet, isOwn: boolean, sender?: string): Grant {
    const rows = entriesOf<NonNullable<Packet['rob']>[number]>(rob)
    const taken = exact(rows.reduce((sum, { coin_num }) => sum + (Number(coin_num) || 0), 0))
    const left = exact(Number(grant.coin_num) - taken)
    const own =
      left > 0 ? { sum: `${inDigits(left)}枚`, below: '等待领取' } : { above: '已被领取', sum: `${inDigits(taken)}枚` }
    const others =
      Number(client_rob) > 0 ? { above: '恭喜您抢到', sum: `${inDigits(client_rob)}枚` } : { sum: '已被抢完或已过期' }
    return {
      picture: grant.avatar_img,
      name: isOwn ? '我的沐辰币' : `${sender || grant.true_name || grant.nick_name || '未知用户'}的沐辰币`,
      ...(isOwn ? own : others),
      takers: { title: `领取${rows.length}/${orDash(grant.redbag_total_num)}个`, rows },
    }
  },
})

/** What became of a transfer. */
export const transfer = page({
  url: '/chat/Index/transAccount',
  read({ grant }: { grant: Sender & { is_end: number } }, isOwn: boolean): Grant {
    const isTaken = Number(grant.is_end) === 1
    const taken = isOwn ? '已被领取' : `恭喜领到${orDash(grant.coin_num)}枚沐辰币`
    return {
      picture: grant.avatar_img,
      name: `${grant.nick_name || '未知用户'}的沐辰币`,
      above: isTaken ? taken : '尚未领取',
      sum: `${orDash(grant.coin_num)}枚`,
      below: isTaken ? '已存入账户' : undefined,
    }
  },
})
