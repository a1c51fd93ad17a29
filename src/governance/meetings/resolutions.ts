/** What an organ's meetings have resolved. */
import { askCompany } from '../../common/company'
import { entriesOf } from '../../common/server/reply'
import { settings } from '../../common/shared/settings'
import { fileInfo } from '../../common/text/file_names'
import { recordPage } from '../../ui/details/record_page'
import { listPage } from '../../ui/list_pages/list_page'
import { line } from '../../ui/look/rows'
import { downloadAndOpen } from '../../ui/media/download'
import { handedOver } from '../handed_over'
import { organOf } from '../organs'

/**
 * The list needs just `id`, `title` and `create_time`; the remaining fields are read on the
 * details page, which asks for the record anew.
 */
export interface Resolution {
  id: number
  title: string
  remark: string
  create_time: string
  update_time: string
  /** The attachment's file, under `img_urls`; empty when there is none. */
  resolution_url: string
}

const FOLDER = 'html/vbqw/legalPerson/resolution'

/**
 * `type_id` decides both whose resolutions are asked for and the name above them.
 */
export const resolutions = listPage<Resolution>((page) => {
  const { type_id } = handedOver<{ type_id: string }>(page)
  return {
    title: '会议决议',
    // With `type_id` 2, `organOf` reads index 1 and gives 董事会; a number outside the list gives an
    // empty name.
    above: () => [organOf('meetings', type_id)],
    fullPage: Number.POSITIVE_INFINITY,
    // No page number is sent, so the rows are taken from one reply. Reversing them puts the newest
    // first only because they aren't split over several.
    ask: () => askCompany(page, 'EnterpriseMeetingResult/index', { type_id }),
    /** The server tells the oldest first. */
    rows: (reply) => (reply.ok ? entriesOf<Resolution>(reply.data).reverse() : undefined),
    row: ({ title, create_time }) => ({ icon: 'records-o', title, lines: [create_time] }),
    tap: ({ id: mid }) => page.openPage(`${FOLDER}/resolutionDetailed`, { mid }, { id: 'resolutionDetailed.html' }),
    foot: { end: '', empty: '无决议内容' },
  }
})

export const resolution = recordPage<Resolution>((page) => ({
  title: '决议详情',
  // The list hands on the id as `mid`, and the server hears it as `id`.
  load: () => askCompany(page, 'EnterpriseMeetingResult/show', { id: page.extras<{ mid?: number }>().mid }),
  head: ({ title }) => ({ value: title }),
  // Without a remark the `&&` leaves a falsy value in place of the block. The attachment has its
  // line in any case, with 无 when there is no file.
  blocks: ({ remark, create_time, update_time, resolution_url }) => [
    remark && { text: remark },
    {
      lines: [
        line('创建时间', create_time),
        line('更新时间', update_time),
        line('附件', resolution_url ? fileInfo(`${resolution_url}`).file : '无'),
      ],
    },
  ],
  // The button depends on there being an attachment.
  buttons: ({ title, resolution_url }) => [
    resolution_url && {
      text: '下载',
      // The record holds a path below `img_urls`, so the base has to be put in front.
      tap: () => downloadAndOpen(page, `${settings.img_urls}/${resolution_url}`, `[${title}]的附件`, { anew: true }),
    },
  ],
}))
