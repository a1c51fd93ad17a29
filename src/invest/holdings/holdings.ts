import { orDash } from '../../common/text/amounts'
import { toned } from '../../platform/tone'
import { listPage } from '../../ui/list_pages/list_page'
import { refusalOr } from '../../ui/lists/list'
import { line } from '../../ui/look/rows'
import { type Holding, holdingsCall } from './holding'

/** Here the printed forms for a conversion can be fetched. */
const WITH_FORMS = 6
/** A page that brings fewer is the last only while there are no more in all. */
const FEW = 5

/** What the member holds of one kind. */
export const holdings = listPage<Holding>(({ ask, extras, openPage }) => {
  const { _id: dh_id, type_name } = extras<{ _id: number | string; type_name: string }>()
  return {
    title: type_name,
    link:
      +dh_id === WITH_FORMS
        ? { text: '协议下载', tap: () => openPage('html/common/stock/see_rule', {}, { wait: true }) }
        : undefined,
    ask: (page) => ask(holdingsCall('newestNewGetInfoList'), { dh_id, type_name, page }, { wait: true }),
    ends: ({ refused, total }) => refused || total < FEW,
    says: ({ refused, msg }) => refused && msg,
    reloadsOn: ['reload'],
    foot: { more: '查看更多', button: true, end: '', empty: refusalOr('暂无数据') },
    row: (it, place) => ({
      lines: [
        line(`${place + 1}. 企业名称：`, it.company_name),
        line('总股份数：', `${orDash(it.all_stock)}股`),
        line('股权类型：', it.type_name),
      ],
      side: toned('查看详情', 'green'),
      keepsSide: true,
    }),
    tap: (it) => openPage('html/common/stock/detail', { datas: it, type: it.type, dh_id }),
  }
})
