/*
 * Shows a company's roadshow applications as a list and one of them in detail. Beside its rows,
 * the list asks whether the company may apply; `counts` and `refusal` keep that answer until 新增 is
 * tapped. A row hands over nothing but its id, and the detail page asks for the record again.
 */
import { askCompany } from '../../common/company'
import { entriesOf } from '../../common/server/reply'
import { toned } from '../../platform/tone'
import { recordPage } from '../../ui/details/record_page'
import { listPage } from '../../ui/list_pages/list_page'
import { line, type Shown } from '../../ui/look/rows'

/** By `is_verify`: first the papers are reviewed, then the slides for the meeting. */
const STAGES: Record<string, Shown> = {
  0: toned('基础审核未通过', 'red'),
  1: toned('基础资料审核中', 'gold'),
  2: toned('会议ppt文件审核中', 'gold'),
  3: toned('会议PPT文件审核未通过', 'red'),
  4: toned('审核通过', 'green'),
}

export interface Application {
  id: number | string
  is_verify: number | string
  title?: string
  create_time?: string
  /** 0: the fee is advanced. */
  is_pay?: number | string
}

const base = 'vbqwDomain'
const call = (action: string) => `EnterpriseRoadshowApplication/${action}`

/** What the company has applied for, as the older pages have it. */
export const applications = listPage<Application>((page) => {
  const { openPage, showAlert, toast, waiting } = page
  /** Handed to the form; null while the company may not apply, or before that is known. */
  let counts: unknown = null
  let refusal = ''
  // Codes 1000 and 1 are refusals, compared as text so that 1 and '1' count alike. Either one
  // clears `counts` and keeps the message; another reply does the reverse. Without a reply both
  // keep their last values.
  async function askLeave() {
    const reply = await waiting('请等待...', askCompany(page, call('add'), {}, { base, token: 'address' }))
    if (!reply) return
    const isRefused = ['1000', '1'].includes(`${reply.err_code}`)
    refusal = isRefused ? reply.msg : ''
    counts = isRefused ? null : reply.counts
  }
  // Runs beside the request for the rows, and again on 'reload', since a new application may
  // change the answer.
  void askLeave()
  page.on('reload', askLeave)
  return {
    title: '路演意向申请',
    link: {
      text: '新增',
      tap() {
        if (refusal) toast(refusal)
        openPage('html/vbqw/meeting/meeting_add', { counts })
      },
    },
    fullPage: Number.POSITIVE_INFINITY,
    ask: () => askCompany(page, call('index'), {}, { base }),
    refused: showAlert,
    reloadsOn: ['reload'],
    foot: { empty: '暂无申请记录' },
    row: ({ create_time, is_verify, title }) => ({
      icon: 'edit',
      title: title || '路演意向申请',
      lines: [create_time],
      side: STAGES[is_verify],
    }),
    tap: ({ id }) => openPage('html/vbqw/meeting/apply_detail', { _id: id }),
  }
})

/**
 * Stands for an answer without a record. `blocks` recognises it by identity, so it has to be this
 * very object, not another empty one.
 */
const NONE = {} as Application

export const application = recordPage<Application>((page) => ({
  title: '申请详情',
  load: () => askCompany(page, call('show'), { aid: page.extras<{ _id?: unknown }>()._id }, { base }),
  // The first entry is the record; an empty answer gives `NONE`, which draws 暂无数据.
  read: ({ data }) => entriesOf<Application>(data)[0] ?? NONE,
  refused: page.showAlert,
  blank: NONE,
  blocks: (it) => [
    it === NONE
      ? { rows: [], empty: '暂无数据' }
      : {
          lines: [
            line('申请标题', it.title),
            line('申请时间', it.create_time),
            line('路演费用', Number(it.is_pay) === 0 ? '垫付' : '自费'),
            line('审核状态', STAGES[it.is_verify]),
          ],
        },
    it !== NONE && {
      rows: [{ title: '会议PPT文件', buttons: [{ text: '下载', tap: () => page.showAlert('暂时不能下载') }] }],
    },
  ],
}))
