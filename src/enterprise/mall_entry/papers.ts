/** Papers that a company photographs for its membership, each picture sent on its own under the code of its paper. */
import type { ChangeOptions, Part } from '../../common/change'
import { companyUrl } from '../../common/company'
import type { Page } from '../../common/page'
import { getVbqwStorage } from '../../common/shared/storage'
import type { Fields } from '../../common/text/form_body'
import { byPath, type PickedPicture } from '../../ui/media/pictures'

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

/** Sends all pictures, `[code, pictures]` by `[code, pictures]`. Gives the reply when the server took each of them. */
export function sendPapers(
  page: Page,
  call: string,
  papers: readonly (readonly [type: string, pictures: readonly PickedPicture[]])[],
  how: Pick<ChangeOptions, 'changed' | 'seenIn'>,
  /** What goes along with a picture; `place` counts from 0 on. */
  fields: (place: number) => Fields = () => ({}),
) {
  const sent = papers.flatMap(([type, pictures]) => pictures.map((picture) => ({ type, picture })))
  const parts = sent.map(
    ({ type, picture }, place): Part => [
      companyUrl(call),
      { tk: getVbqwStorage('tk') ?? '', ...fields(place), type },
      { files: byPath([picture]) },
    ],
  )
  return page.changeAll(parts, { ...how, done: () => page.toast('上传成功') })
}
