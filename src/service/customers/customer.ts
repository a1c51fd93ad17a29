/*
 * Shows a contact's card with the investor roles they hold: the contact comes from the opener
 * through `extras`, the roles from the server through `load`.
 */
import { settings } from '../../common/shared/settings'
import { family } from '../../ui/family'
import CustomerDetails from './CustomerDetails.vue'
import type { Customer, RoleNames } from './slots'

/** Cards of people: `customerPage((page) => ({ customer, load, roles, state }))`. */
export const customerPage = family(CustomerDetails)

/**
 * `names` is indexed by the slot's level: level 2 in `id2` reads 中级理财师.
 */
export const INVESTORS: readonly RoleNames[] = [
  { slot: 'id1', names: ['意向投资人', '合格投资人'] },
  { slot: 'id2', names: ['实习理财师', '初级理财师', '中级理财师', '高级理财师'] },
]

export const customerDetails = customerPage(({ ask, extras }) => {
  const { datas: customer } = extras<{ datas: Customer }>()
  const { friends_client_id } = customer
  return {
    customer,
    load: () => ask(`${settings.sappUrl}/servicesys/Index/identify`, { platform_id: 1, friends_client_id }),
    roles: INVESTORS,
    state: { label: '考试状态:', names: ['未缴费', '已缴费', '考试通过'] },
  }
})
