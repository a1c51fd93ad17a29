/** Papers that a company photographs for its membership, each picture sent on its own under the code of its paper. */
import { uploadForCompany } from '../../common/company'
import type { Page } from '../../common/page'
import { tellUnsent } from '../../common/server/unsent'
import type { Fields } from '../../common/text/form_body'
import { byPath, type PickedPicture } from '../../ui/media/pictures'
import { refusedAs } from '../refused_upload'

/** One paper, which can have many pages. */
export interface Paper {
  /** What the server calls it. */
  code: string
  heading: string
  /** On the tile that adds a picture. Default: the heading. */
  tile?: string
}

/** By the code of their paper. */
export type Pictures = Record<string, PickedPicture[]>

/** In the order of the screen. */
export const COMPANY_PAPERS: Paper[] = [
  { code: 'GSZC', heading: '上传公司章程' },
  { code: 'GDJY', heading: '栖梧服务股东会决议' },
  { code: 'CWBB', heading: '财务报表' },
  { code: 'FZMX', heading: '负债明细表' },
]

export const AGREEMENTS: Paper[] = [
  { code: 'JRJJ', heading: '《融资居间服务框架协议》', tile: '融资居间服务框架协议' },
  { code: 'XYGL', heading: '《信用管理居间服务协议》', tile: '信用管理居间服务协议' },
  { code: 'SSJJ', heading: '《三师居间服务协议》', tile: '三师居间服务协议' },
]

export const EQUITY_PAPERS: Paper[] = [
  { code: 'GQJZ', heading: '《股权捐赠协议》', tile: '股权捐赠协议' },
  { code: 'GQZS', heading: '《债转股服务合同》', tile: '债转股服务合同' },
  { code: 'GQBG', heading: '《股权变更证明》', tile: '股权变更证明' },
]

export const isMissing = (papers: readonly Paper[], pictures: Pictures) =>
  papers.some(({ code }) => !pictures[code]?.length)

/** More would only wait in the browser, each with its patience running out. */
const AT_ONCE = 6

/**
 * Sends all pictures, `[code, pictures]` by `[code, pictures]`, and tells what is refused. True when the server took each
 * of them; else the member sends them all again.
 */
export async function sendPapers(
  page: Page,
  call: string,
  papers: readonly (readonly [type: string, pictures: readonly PickedPicture[]])[],
  /** What goes along with a picture; `place` counts from 0 on. */
  fields: (place: number) => Fields = () => ({}),
): Promise<boolean> {
  const left = papers
    .flatMap(([type, pictures]) => pictures.map((picture) => ({ type, picture })))
    .map((sent, place) => ({ ...sent, place }))
  const count = left.length
  const say = refusedAs(page, '服务器错误')
  let [answered, taken, isLost, isUnsent] = [0, 0, false, false]

  let done = () => {}
  function tellProgress() {
    const before = done
    done = page.startWaiting(count > 1 ? `正在上传 ${answered}/${count}` : undefined)
    before()
  }
  async function sendOn() {
    for (let next = left.shift(); next && !isLost; next = left.shift()) {
      const { picture, place, type } = next
      const sent = { ...fields(place), type }
      const reply = await uploadForCompany(page, call, sent, byPath([picture]), { bare: false, say })
      answered++
      tellProgress()
      if (reply?.ok) taken++
      else if (reply) page.toast(reply.msg)
      else isLost = true
      isUnsent ||= reply === null
    }
  }

  tellProgress()
  await Promise.all(Array.from({ length: AT_ONCE }, sendOn)).finally(() => done())
  if (isUnsent) void tellUnsent()
  return taken === count
}
