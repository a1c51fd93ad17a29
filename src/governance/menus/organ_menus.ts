/** Where the pages of the shareholders' meeting and of the board begin. */
import { organHub } from '../organ_hub'
import { hasAnyRole, useRoles } from '../roles'

const FOLDER = 'html/vbqw/legalPerson'

/**
 * The roles are asked for as soon as the page is set up, and again on `reload`. Entries that
 * depend on them wait through `answered`.
 */
export const shareholdersMenu = organHub((page) => {
  const { roles, answered } = useRoles(page)
  page.on('reload', page.reload)
  // When no role is held the toast tells why, and `!!` makes a boolean of its result, so that the
  // entry stays shut. It must stand after `answered` in `needs`: until the answer each role is 0,
  // and everybody would be refused.
  const isKnown = () => hasAnyRole(roles.value) || !!page.toast('你没有权限进入!')

  return {
    title: '股东会',
    items: [
      {
        text: '普通股东成员',
        icon: 'friends-o',
        to: `${FOLDER}/shareholders/member`,
        needs: [answered, isKnown],
        // As they are once they have been waited for.
        get extras() {
          return { tab: roles.value }
        },
      },
      {
        text: '职权',
        icon: 'certificate',
        to: `${FOLDER}/shareholders/powers_new`,
        needs: [answered],
        // Also a getter, so that it reads the roles after the wait. This entry opens without any
        // role, because the page of powers checks `is_shareholder` itself.
        get extras() {
          return { tab: roles.value }
        },
      },
      { text: '会议程序', icon: 'orders-o', tone: 'blue', to: `${FOLDER}/shareholders/programme` },
      { text: '会议展示', icon: 'tv-o', tone: 'blue', to: `${FOLDER}/meeting/index`, extras: { type: '1' } },
    ],
  }
})

/** Its pages are known by ids of their own. */
export const boardMenu = organHub({
  title: '董事会',
  items: [
    { text: '成员', icon: 'friends-o', to: `${FOLDER}/directorate/member`, id: 'directorate/member.html' },
    { text: '职权', icon: 'certificate', to: `${FOLDER}/directorate/powers`, id: 'directorate/powers.html' },
    {
      text: '会议程序',
      icon: 'orders-o',
      tone: 'blue',
      to: `${FOLDER}/directorate/programme`,
      id: 'directorate/programme.html',
    },
    {
      text: '会议展示',
      icon: 'tv-o',
      tone: 'blue',
      to: `${FOLDER}/meeting/index`,
      id: 'meeting/index.html',
      extras: { type: '2' },
    },
  ],
})
