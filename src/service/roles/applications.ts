/*
 * Shows a page of three ways to apply, of which the third sends an application. Applying first
 * waits for the introduction and stops if that yields nothing, then sends the stored token, and
 * the page closes only when the change went through.
 */
import { settings } from '../../common/shared/settings'
import { getMczjStorage } from '../../common/shared/storage'
import { fixed } from '../../ui/menus/fixed_page'
import { useIntroduction } from './introduction'

/** An older way to apply. The centre that it tells is the one that orders of investments open. */
export const applications = fixed((page) => {
  const { change, closePage, fire } = page
  const introduce = useIntroduction(page)

  async function apply() {
    if (!(await introduce())) return
    const changed = () => fire('html-common-service_system-system', 'reload')
    // `isYes` answers true whatever reply it is given.
    const how = { changed, isYes: () => true, seenIn: '服务管理' }
    if (await change(`${settings.sappUrl}/mczjapp/Train/applyLcs`, { mczj_tk: getMczjStorage('tk') }, how)) closePage()
  }

  return {
    title: '申请客服',
    soon: '敬请期待!',
    blocks: [
      {
        entries: [
          { text: '申请成为企业管理客服', icon: 'question-o' },
          { text: '申请成为信用管理客服', icon: 'question-o' },
          { text: '申请成为投资管理客服', icon: 'question-o', tap: apply },
        ],
      },
    ],
  }
})
