import { askCompany } from '../../common/company'
import type { Page } from '../../common/page'
import { pictureUrl } from '../../common/pictures/picture_address'
import { entriesOf } from '../../common/server/reply'
import { useRecord } from '../../ui/details/record'

/** What somebody says against a claim. */
export interface Doubt {
  /** 0 nobody does. */
  is_doubt?: number | string
  staff_name?: string | null
  doubt_explain?: string | null
}

/** The member's own claim on the company. */
export interface OwnClaim extends Doubt {
  /** In yuan. */
  creditor_rights?: number | string
}

/** With the addresses of its vouchers. */
export const useOwnClaim = (page: Page) =>
  useRecord(page, {
    load: () => askCompany(page, 'EnterpriseCreditor/myCreditorInfo'),
    read: ({ data }) => ({
      it: (data ?? {}) as OwnClaim,
      vouchers: entriesOf<string>(data?.voucher_url).map(pictureUrl),
    }),
  })
