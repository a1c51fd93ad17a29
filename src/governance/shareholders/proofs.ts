/** Sends pictures that prove the member's own stake. */
import { getVbqwStorage } from '../../common/shared/storage'
import { form, pictures } from '../../ui/forms/form'
import { sendPictures } from '../send_pictures'
import { controllerOf } from './one_shareholder'
import type { Kind } from './shareholder'

/** So long the page behind has to hear that it is out of date, before it closes, too. */
const HEARD = 100

export const proofUpload = form(
  { proofs: pictures('股权证明', { sheet: '选择图片传入', folder: '_doc/', failed: 'alert' }) },
  (page) => ({
    title: '上传持股证明',
    button: '上传',
    async submit({ proofs }) {
      const { closePage, extras, fire, toast } = page
      const { from, type } = extras<{ from?: string; type?: Kind }>()
      if (!proofs.length) return toast('没有选择图片')
      const isOwn = from === 'myCompanyInfo'
      const call = `${isOwn ? controllerOf(type) : 'BaseStaff'}/addStockHolder`
      const fields = { uid: '88900', tk: getVbqwStorage('tk') }
      const how = { token: isOwn ? 'field' : 'address', changed: () => fire('opener', 'reloads', {}) } as const
      if (!(await sendPictures(page, call, proofs, fields, { ...how, tell: toast, seenIn: '我的股东信息' }))) return
      closePage({ page: 'opener', after: HEARD })
      closePage()
    },
  }),
)
