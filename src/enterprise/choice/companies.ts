/*
 * Lists the member's own companies, where a tap makes one the chosen company and opens its home,
 * and shows the details of a company found by search. The list asks with the member's calls, and
 * the detail page gets its company's id from the page that opens it.
 */
import { chooseCompany } from '../../common/company'
import { settings } from '../../common/shared/settings'
import { recordPage } from '../../ui/details/record_page'
import { listPage } from '../../ui/list_pages/list_page'
import { refusalOr, refusals } from '../../ui/lists/list'
import { line } from '../../ui/look/rows'
import { companyLogo } from '../company_logo'
import { type FoundCompany, joiningCall } from './joining'

interface OwnCompany {
  id: number
  tk: string
  company_name: string
  image_url: string
}

/** The member's companies: the one that is tapped is the one that all company pages are about. */
export const ownCompanies = listPage<OwnCompany>(({ ask, openPage }) => ({
  title: '我的公司',
  link: { text: '注册企业', tap: () => openPage('html/vbqw/register/index') },
  fullPage: Number.POSITIVE_INFINITY,
  ask: () => ask(`${settings.sappUrl}/tavoapp/PublicInfo/platEnter`, { get_type: '1', type: 'vbqw' }),
  says: refusals,
  foot: { end: '', empty: refusalOr('还没有可以进入的企业，注册或加入后会在这里显示') },
  row: (it) => ({ round: true, picture: companyLogo(it.image_url), title: it.company_name }),
  tap({ company_name: name, id, image_url, tk }) {
    // Has to come before the home opens, because the home loads whichever company is chosen by
    // then. The picture address is stored as it came, and only the home gets the fallback.
    chooseCompany({ tk, name, img: image_url })
    openPage('html/vbqw/index', { name, id, img: companyLogo(image_url) })
  },
}))

/** A company that the member isn't in. */
export const companyDetail = recordPage<FoundCompany>(({ ask, extras }) => ({
  title: '公司详情',
  load: () => ask(joiningCall('show'), { company_id: extras<{ _id: number }>()._id }),
  head: ({ company_name, image_logo }) => ({ value: company_name, picture: companyLogo(image_logo) }),
  blocks: ({ tel }) => [tel && { lines: [line('电话', tel)] }],
}))
