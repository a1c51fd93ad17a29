import type { Page } from '../../common/page'
import { member } from '../../common/server/session'
import { settings } from '../../common/shared/settings'
import { openOrg } from '../tree/roles'
import type { NodeReply } from './node'

const mayRate = () => settings.rating_user_ids?.some((id) => `${id}` === `${member()?.id}`)

/** Lets the member rate who serves them in a role, if they may. */
export const rate = (page: Page, info: NodeReply['sup_info'], type_id: number) =>
  mayRate()
    ? openOrg(page, 'evaluate', { info: info ?? { true_name: '', mobile: '' }, type_id })
    : page.toast('敬请期待')
