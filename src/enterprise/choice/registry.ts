/** The chosen company in the public register. */
import { askCompany } from '../../common/company'
import { entriesOf } from '../../common/server/reply'
import BusinessRecord from '../../service/broker_company/BusinessRecord.vue'
import { recordPage } from '../../ui/details/record_page'
import { family } from '../../ui/family'
import { line } from '../../ui/look/rows'

export const businessInfo = family(BusinessRecord)((page) => ({
  load: () => askCompany(page, 'BaseBusinessInfo/index', {}, { wait: true }),
  blank: {},
}))

interface Partner {
  stock_name: string
  stock_type?: string
  stock_percent?: string
  should_capi?: string
}

/** Those whom the register names as shareholders, handed over by the page that shows the rest. */
export const shareholders = recordPage<Partner[]>(({ extras }) => ({
  title: '股东信息',
  load: () => entriesOf<Partner>(extras<{ data?: unknown }>().data),
  blocks: (partners) => [
    {
      rows: partners.map(({ should_capi, stock_name, stock_percent, stock_type }) => ({
        round: true,
        title: stock_name,
        side: stock_percent,
        lines: [stock_type, should_capi && line('认缴出资', should_capi)],
      })),
      empty: '暂无股东信息',
    },
  ],
}))
