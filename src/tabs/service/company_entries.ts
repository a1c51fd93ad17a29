/** The services for companies, as both service centres offer them. */
import type { Entry, Need } from '../../ui/menus/block'
import { signedInOr } from '../../ui/menus/entry'

/** Said of what leads nowhere yet. */
export const SOON = '敬请期待!'

/**
 * Made once and shared by the entries that `own` builds.
 */
const signedIn = signedInOr(undefined, 'html-common-login-login.html')

/**
 * The caller brings its own condition for the network, and each entry made here carries it.
 */
export const companyEntries = (online: Need) => {
  // For pages about the member's own companies: they need a sign-in as well as the network.
  const own = (text: string, icon: string, to: string): Entry => ({ text, icon, to, needs: [signedIn, online] })
  // Open to guests too. The last argument is only the end of the address: "management" becomes
  // "html/common/service/management", which has to stand in the page table of this folder.
  const body = (text: string, icon: string, page: string): Entry => ({
    text,
    icon,
    to: `html/common/service/${page}`,
    needs: [online],
  })
  return {
    show: own('企业展示', 'shop-o', 'html/common/my_company/index'),
    register: own('注册企业', 'records-o', 'html/vbqw/register/index'),
    mine: own('我的企业', 'hotel-o', 'html/common/my_company/all_company'),
    bodies: [
      body('董事会', 'cluster-o', 'board_of_directors'),
      body('监事会', 'shield-o', 'board_of_supervisors'),
      body('管理层', 'manager-o', 'management'),
    ],
    details: { text: '查看详情', needs: [online] },
  }
}
