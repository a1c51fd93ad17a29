/**
 * The coin grab's second set of pages is known by addresses on a web host. The app opens its own pages there: code from
 * that host would get the session and the password.
 */
import { settings } from '../../common/shared/settings'

const PATHS = {
  getRobMcb: 'html/common/mcb/rob_mcb',
  getRobLive: 'html/common/mcb/rob_live',
  getRobList: 'html/common/mcb/rob_list',
}

/** The address of one of them, which is its id too. */
export const hosted = (name: keyof typeof PATHS) => `${settings.rob_web_url}/home/NewsInfo/${name}`

export const hostedPages = () =>
  Object.fromEntries(Object.entries(PATHS).map(([name, path]) => [hosted(name as keyof typeof PATHS), path]))
