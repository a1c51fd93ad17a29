import { settings } from '../../common/shared/settings'
import { orDash, toCents } from '../../common/text/amounts'
import { maskCard } from '../../common/text/masks'
import { toned } from '../../platform/tone'
import { recordPage } from '../../ui/details/record_page'
import { line } from '../../ui/look/rows'
import { BANK_FEE } from '../bank_fee'

/** What moved the balance of a cash account. Amounts are texts in yuan. */
export interface LedgerEntry {
  id: number | string
  type_id: number | string
  type_name: string
  /** 0 expense, 1 income. */
  inout_type?: number | string
  inout_money: string
  /** The parts of an income that can be used, and that are still frozen. */
  available_overage: string
  unavailable_overage: string
  create_time: string
  update_time: string
  remark: string
  b_bank_name?: string
  card_no?: string
  pay_sn?: string
}

const hasMinus = ({ inout_money }: Partial<LedgerEntry>) => `${inout_money}`.startsWith('-')

/** The server writes an expense with "-" or without. Some ledgers leave the type out. */
export const isExpense = (it: Partial<LedgerEntry>) => hasMinus(it) || `${it.inout_type}` === '0'

export const signed = (it: LedgerEntry) =>
  hasMinus(it) ? it.inout_money : `${isExpense(it) ? '-' : '+'}${orDash(it.inout_money)}`

const CARD_CHECK = 5
const TRANSFER = 8
const WITHDRAWAL = 10

/** The lines under the amount. `kind` says which of them there are, by the numbers of the entry types. */
function facts(
  it: Partial<LedgerEntry>,
  { kind, type, time }: { kind?: number | string; type?: string; time?: string },
) {
  const is = (...kinds: number[]) => kinds.includes(Number(kind))
  return [
    line('交易类型', type),
    is(WITHDRAWAL, CARD_CHECK) && line('手续费', BANK_FEE),
    is(WITHDRAWAL, TRANSFER) && line('银行', it.b_bank_name),
    is(WITHDRAWAL, TRANSFER) && !!it.card_no && line('到账账号', maskCard(it.card_no)),
    line('说明', it.remark),
    line('操作时间', time),
    line('成功时间', time),
    !!it.pay_sn && line('流水账号', it.pay_sn),
  ]
}

/** An entry with all its fields, fetched for the row of a ledger. */
export const fetchedEntry = recordPage<Partial<LedgerEntry>>(({ ask, extras }) => {
  const { datas: row } = extras<{ datas: LedgerEntry }>()

  /** The row tells which part of an income is shown, the fetched entry how much it is. */
  function income(it: Partial<LedgerEntry>) {
    if (toCents(row.available_overage) > 0) return toned(it.available_overage ?? '', 'green')
    if (toCents(row.unavailable_overage) > 0) return toned(it.unavailable_overage ?? '', 'blue')
    if (toCents(row.inout_money) > 0) return toned(it.inout_money ?? '', 'green')
  }

  return {
    title: '账单详情',
    load: () =>
      ask(`${settings.sappUrl}/tavoapp/MyFunds/details`, {
        id: row.id,
        inout_type: row.inout_type,
        type_id: row.type_id,
      }),
    blank: {},
    head(it) {
      if (Number(it.type_id) === CARD_CHECK || it.inout_type === undefined) return
      if (isExpense(it)) return { caption: '支出资金（元）', value: toned(it.inout_money ?? '', 'red') }
      return { caption: '获得收入（元）', value: income(it) }
    },
    /** Only an expense costs a fee and goes to a bank. */
    blocks: (it) => [
      {
        lines: facts(it, {
          kind: isExpense(it) ? it.type_id : 0,
          type: it.type_name && `【${it.type_name}】`,
          time: it.create_time,
        }),
      },
    ],
  }
})

/** An entry as the row of its ledger has it. */
export const handedEntry = recordPage<LedgerEntry>(({ extras }) => ({
  title: '账单详情',
  load: () => extras<{ datas: LedgerEntry }>().datas,
  head(it) {
    if (Number(it.type_id) === CARD_CHECK) return
    if (isExpense(it)) return { caption: '支出资金（元）', value: toned(signed(it), 'red') }
    return { caption: '获得收入（元）', value: toned(signed(it), 'green') }
  },
  blocks: (it) => [{ lines: facts(it, { kind: it.type_id, type: it.type_name, time: it.update_time }) }],
}))
