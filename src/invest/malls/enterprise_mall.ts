/** The mall in which companies offer their shares to each other. */
import { chooseCompany } from '../../common/company'
import { settings } from '../../common/shared/settings'
import { orDash } from '../../common/text/amounts'
import { dayOf } from '../../common/text/dates'
import { toned } from '../../platform/tone'
import dandelions from '../../tabs/pictures/dandelions.webp'
import mountain from '../../tabs/pictures/mountain.webp'
import peaks from '../../tabs/pictures/peaks.webp'
import stream from '../../tabs/pictures/stream.webp'
import { recordPage } from '../../ui/details/record_page'
import { listPage } from '../../ui/list_pages/list_page'
import { refusalOr, refusals } from '../../ui/lists/list'
import { line } from '../../ui/look/rows'
import { fixed } from '../../ui/menus/fixed_page'
import { pictureOf } from './picture_of'

/** What a company offers. */
export interface Offer {
  /**
   * Goes out with a bid as `project_id`.
   */
  id: number | string
  /** The company. */
  name: string
  /** Whom to ask there. */
  true_name: string
  /**
   * Shares for sale.
   */
  actual_stock: number | string
  /**
   * What is asked for them in yuan; it may come as text such as 36000.00.
   */
  actual_money: number | string
  /**
   * When it was put on offer; the page shows the day only.
   */
  create_time?: string
  /**
   * About the product. For the company itself the record has no words, so the page uses `ABOUT`.
   */
  introduce: string
  image_url?: string
}

/**
 * The id by which `fire` reaches the open home page: its address with dashes in place of the
 * slashes. It has to change together with the key in the page table.
 */
const HOME = 'html-common-shop-qwshop-index'

export const enterprises = listPage<{ company_name: string }>(({ ask, openPage }) => ({
  title: '栖梧商城',
  link: { text: '交易规则', tap: () => openPage('html/common/shop/qwshop/rule') },
  ask: (page) => ask(`${settings.sappUrl2}/tavoapp/EnterpriseList/index`, { page }, { wait: page === 1 }),
  row: (it) => ({ icon: toned('shop-o', 'green'), title: it.company_name }),
}))

/** How a trade goes, as a picture. */
export const process = recordPage<string>(() => ({
  title: '业务流程',
  // The address itself is the whole record, which `blocks` then gets as `picture`.
  load: () => `${settings.document_url}/static/upload/tavo/qwscywlc.jpg`,
  blocks: (picture) => [{ pictures: [picture] }],
}))

/** The company that the member trades for. */
export const companyChoice = listPage<{ tk: string; company_name: string; image_url: string }>(
  ({ ask, closePage, fire }) => ({
    title: '选择企业',
    above: () => ['请选择企业'],
    fullPage: Number.POSITIVE_INFINITY,
    // The call takes no page number, as all companies come in one answer. That goes with the
    // infinite `fullPage`: no answer is ever long enough to promise another page.
    ask: () => ask(`${settings.sappUrl}/tavoapp/PublicInfo/platEnter`, { type: 'vbqw', get_type: '1' }),
    says: refusals,
    foot: { end: '', empty: refusalOr('还没有可以选择的企业，请先在【服务】中注册或加入') },
    row: (it) => ({ round: true, picture: pictureOf(it.image_url), title: it.company_name }),
    tap({ company_name: name, image_url: img, tk }) {
      // Has to come before the reloads: the pages told below ask the server with the stored token,
      // and would otherwise still show the former company.
      chooseCompany({ tk, name, img })
      // The opener need not be the home: a bid without a company leads here too. Both are told, so
      // that the home doesn't keep the former company when the choice was made elsewhere.
      for (const page of ['opener', HOME]) fire(page, 'reload')
      closePage()
    },
  }),
)

/**
 * The same for every offer.
 */
const ABOUT = '公司依法设立并持续经营，拥有稳定的客户和完善的管理制度，诚邀各界企业合作共赢。'

export const offer = recordPage<Offer>(({ extras, toast }) => {
  const soon = () => toast('敬请期待...')
  return {
    title: '企业详情',
    // The record is handed on by the page that opened this one. No request goes out, so the
    // figures are as old as that page's.
    load: () => extras<{ data: Offer }>().data,
    // Only the rows, the figures and the introduction come from the record; the words about the
    // company and the four pictures at the end are the same for every offer.
    blocks: (it) => [
      {
        rows: [
          {
            picture: pictureOf(it.image_url),
            lines: [line('企业名称：', it.name), line('企业联系人：', it.true_name)],
          },
        ],
        entries: [{ text: '添加通讯录好友', icon: 'friends-o', tone: 'grey', tap: soon }],
      },
      {
        rows: [
          {
            figures: [
              line('出售股权数', `${orDash(it.actual_stock)}股`),
              line('出售金额', `${orDash(it.actual_money)}元`),
              line('上架时间', dayOf(it.create_time)),
            ],
          },
        ],
      },
      { heading: '产品介绍', text: it.introduce },
      { heading: '公司简介', text: ABOUT },
      { entries: [{ text: '《三师报告》', icon: 'description-o', value: '查看', tone: 'grey', tap: soon }] },
      { heading: '企业图片', pictures: [mountain, stream, dandelions, peaks] },
    ],
  }
})

/** A bid shows nowhere until the other company has agreed to it. */
export const BID_UNKNOWN = '网络中断，结果未知。对方确认后会显示在“意向项目”中，请不要重复提交'

/** Nothing has moved in here yet. */
export const emptyPage = fixed({ title: '', blocks: [] })
