/*
 * Shows who buys preferred stock and who is given some, and one person from either list. Both
 * lists are the same component with other titles, and only the receivers' request carries type 1.
 * A list's details address leads to stockMember.
 */
import { pictureUrl } from '../../common/pictures/picture_address'
import { recordPage } from '../../ui/details/record_page'
import { family } from '../../ui/family'
import { line } from '../../ui/look/rows'
import type { Person } from '../../ui/people/person'
import StockMembers from './StockMembers.vue'

const members = family(StockMembers)

export const buyers = members({
  title: '优先股购买股成员',
  group: '优先购买股东',
  fields: {},
  details: 'html/vbqw/legalPerson/buy_preferred_stock/member_info',
})

/** They were given theirs. */
export const receivers = members({
  title: '优先股配股成员',
  group: '配股股东',
  fields: { type: 1 },
  details: 'html/vbqw/legalPerson/buy_stock_distribution/member_info',
})

export const stockMember = recordPage<Person>(({ extras }) => ({
  title: '成员信息',
  // Asks no server: the person comes with the opening of the page. Without one the rows stay but
  // have no values.
  load: () => extras<{ data?: Person }>().data ?? {},
  blocks: ({ true_name, mobile, avatar_img }) => [
    {
      heading: '基本信息',
      rows: [
        {
          round: true,
          large: true,
          picture: pictureUrl(avatar_img),
          lines: [line('姓名', true_name), line('电话', mobile)],
        },
      ],
    },
  ],
}))
