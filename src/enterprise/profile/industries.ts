import { askCompany } from '../../common/company'
import { family } from '../../ui/family'
import IndustryPicker from './IndustryPicker.vue'

const industries = family(IndustryPicker)

export const selectIndustry = industries((page) => ({
  load: () => askCompany(page, 'EnterpriseIndustry/index', {}, { token: 'none' }),
  refused: page.showAlert,
}))

/** For the older editor: it can be searched, and says nothing when that fails. */
export const searchIndustry = industries((page) => ({
  searches: true,
  load: (search) =>
    askCompany(page, 'EnterpriseIndustry/index', search ? { search } : {}, {
      base: 'website_url',
      token: 'address',
      method: 'GET',
      timeout: 10_000,
      bare: true,
      texts: {},
    }),
}))
