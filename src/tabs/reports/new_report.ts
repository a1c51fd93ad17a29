/*
 * Takes a title, a text and optional pictures and sends them to the server as one report. Only a
 * truthy result of `change` closes the page; otherwise it stays open with what was typed.
 */
import { settings } from '../../common/shared/settings'
import { area, form, input, pictures } from '../../ui/forms/form'
import { byPath } from '../../ui/media/pictures'

const fields = {
  title: input('', '举报的标题'),
  content: area('', '举报的内容', { rows: 5 }),
  pictures: pictures('上传图片', { placeholder: '请上传图片', folder: '_documents/complaint/', failed: 'reason' }),
}

/** Report something unlawful to the platform. */
export const newReport = form(fields, ({ change, closePage, fire, toast }) => ({
  title: '举报',
  note: '只接受违法，违规的举报',
  button: '提交举报',
  async submit({ title, content, pictures }) {
    // Nothing is sent without both texts; pictures may be missing.
    if (!title || !content) return toast('请填写相关内容')
    const sent = await change(
      `${settings.sappUrl}/home/ClientComplaint/addData`,
      { title, content },
      {
        files: byPath(pictures),
        done: () => toast('举报已提交'),
        // The list of reports names this event in its `reloadsOn`, so the new report appears
        // there.
        changed: () => fire('opener', 'reload'),
        seenIn: '举报列表',
      },
    )
    if (sent) closePage()
  },
}))
