/** The companies that a member may act for. */
import type { Calls } from '../server/calls'
import { companyBy } from '../world/companies/companies'
import { placesOf } from '../world/companies/people'

/**
 * Each place brings its own `tk` along. A logo's path becomes a full address under the caller's
 * `origin`, while a missing logo is passed on as it is.
 */
export const calls: Calls = {
  'sappUrl/tavoapp/PublicInfo/platEnter': ({ member, origin }) => ({
    data: placesOf(member)
      .map(({ company_id, tk }) => ({ tk, ...companyBy(company_id) }))
      .map(({ id, tk, company_name, image_logo }) => ({
        id,
        tk,
        company_name,
        image_url: image_logo && `${origin}/files/${image_logo}`,
      })),
  }),
}
