/*
 * Lists brokers and leads from the chosen one to the registration form. The opening request and
 * the search by name use the same address, but the search has a time limit and error texts of its
 * own. A tap on a row asks for confirmation first; only then does the form open, with the broker's
 * `hy_client_id` as `_id`.
 */
import { companyUrl } from '../../common/company'
import { withSession } from '../../common/server/server'
import { listPage } from '../../ui/list_pages/list_page'
import { refusalOr, refusals } from '../../ui/lists/list'
import { person } from '../../ui/people/person'

interface Broker {
  hy_client_id: number | string
  true_name: string
  mobile: string
  avatar_img?: string
}

/** The brokers who can register a company. One of them is chosen first. */
export const brokers = listPage<Broker>(({ ask, openPage, showConfirm, waiting }) => {
  const url = companyUrl('Login/getHyAgent')
  // Shared by list and search: no number of rows reaches infinity, so no answer counts as a full
  // page.
  const whole = { fullPage: Number.POSITIVE_INFINITY, says: refusals }
  return {
    title: '注册企业',
    ...whole,
    ask: () => ask(url, { name: '' }, { wait: true }),
    search: {
      ...whole,
      placeholder: '请输入经纪人姓名',
      blank: '',
      stays: true,
      endsRefused: true,
      ask: (name) =>
        waiting(
          '加载中....',
          ask(url, withSession({ name }), {
            bare: true,
            timeout: 10_000,
            texts: { timeout: '请求超时', abort: '请求中断，请重试', parsererror: 'parsererror' },
          }),
        ),
    },
    foot: { end: '', empty: refusalOr('没有找到经纪人') },
    row: (it) => person(it, { lines: [it.mobile] }),
    async tap({ hy_client_id, mobile, true_name }) {
      const words = { title: `${true_name ?? ''}\n${mobile ?? ''}`, yes: '确定', no: '取消' }
      if (await showConfirm('请仔细确认该经纪人信息', words))
        openPage('html/vbqw/register/info', { _id: hy_client_id, type: 1, true_name, mobile })
    },
  }
})
