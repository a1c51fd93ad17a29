/** Companies that brokers serve. */
import { ref } from 'vue'
import { pictureUrl } from '../../common/pictures/picture_address'
import { entriesOf } from '../../common/server/reply'
import { orDash } from '../../common/text/amounts'
import { listPage } from '../../ui/list_pages/list_page'
import { refusalOr, refusals } from '../../ui/lists/list'
import type { Row } from '../../ui/look/rows'
import { fixed } from '../../ui/menus/fixed_page'
import { agentCall, agentPage } from '../brokers/agent_call'

export interface ServedCompany {
  id?: number | string
  image_logo?: string
  company_name?: string
}

export interface Client extends ServedCompany {
  contact?: string
  contact_mobile?: string
  /** 1: the broker recommended it. */
  is_my?: number | string
}

/**
 * Also the base of the rows in `clients`, so a change here shows in both lists.
 */
export const servedRow = ({ company_name, image_logo }: ServedCompany): Row => ({
  round: true,
  picture: pictureUrl(image_logo),
  title: company_name,
})

/** All companies that the broker's company serves. */
export const servedCompanies = fixed(({ extras }) => ({
  title: '服务企业',
  blocks: [{ rows: entriesOf<ServedCompany>(extras<{ datas: unknown }>().datas).map(servedRow) }],
}))

/** Those whom the broker serves. */
export const clients = listPage<Client>(({ ask, extras, openPage }) => {
  const { is_my } = extras<{ is_my: number | string }>()
  // Undefined until a first answer has come, which keeps the total off the page so long.
  const count = ref<number | string>()
  return {
    title: '企业客户',
    // The choice `is_my` goes along with every page, or later pages would come from another set of
    // clients.
    async ask(page) {
      const reply = await ask(agentCall('serviceCompanyList'), { page, is_my }, { wait: true })
      // A refused page leaves the earlier total standing. The reply is returned either way, since
      // the list needs it to tell of the refusal.
      if (reply?.ok) count.value = reply.count
      return reply
    },
    says: refusals,
    // Compared with null, not by truth, so that a total of 0 still gets its line.
    above: () => [count.value != null && `服务企业总数: ${orDash(count.value)}家`],
    // A missing contact leaves the label alone; without the fallback the row would read
    // "undefined".
    row: (it) => ({ ...servedRow(it), lines: [`联系人：${it.contact ?? ''}`], cutsLines: true }),
    // The client's whole record is handed over under the name `datas`.
    tap: (datas) => openPage(agentPage('enterprise_serve/index'), { datas }),
    foot: { empty: refusalOr('暂无企业客户') },
  }
})
