/*
 * Shows a company's profile in two variants of one component, both fed by the same request. They
 * differ in how they put the address together and tell a refusal, and in the event that reloads
 * them: `renderTpl` comes from the older editor, `reload` from the newer one.
 */
import { askCompany } from '../../common/company'
import { family } from '../../ui/family'
import CompanyFacts from './CompanyFacts.vue'

const facts = family(CompanyFacts)

export const companyInfo = facts((page) => ({
  load: () => askCompany(page, 'BaseMyCompany/index'),
  // `join` turns a missing part into nothing, so a profile without a district reads 浙江省杭州市文三路.
  addressOf: ({ province, city, district, addr }) => [province, city, district, addr].join(''),
  refused: page.toast,
  reloadsOn: 'renderTpl',
  grouped: true,
  needsNetwork: true,
}))

/** The older menu leads here, and from here to the editor. */
export const ownInfo = facts((page) => ({
  load: () => askCompany(page, 'BaseMyCompany/index'),
  addressOf: ({ addr }) => addr,
  refused: page.showAlert,
  reloadsOn: 'reload',
  link: { text: '编辑', tap: () => page.openPage('html/vbqw/enterprise_info/edit') },
}))
