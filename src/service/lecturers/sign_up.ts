import { replyWith } from '../../common/server/reply'
import { recordPage } from '../../ui/details/record_page'
import { lecturerCall } from './lecturer_call'
import { courseLines, type Training } from './training'

/** A training to sign up for. */
export const signUp = recordPage<Training>(({ ask, change, closePage, extras, fire, showAlert }) => {
  const { data_id: id } = extras<{ data_id: Training['id'] }>()

  /** Who wasn't told about it can sign up all the same: the server decides. */
  async function load() {
    const reply = await ask(lecturerCall('getTrainDetail'), { id })
    if (!reply || reply.ok) return reply
    void showAlert(reply.msg)
    return replyWith({})
  }

  async function apply() {
    const changed = () => fire('opener', 'reload')
    if (await change(lecturerCall('lectorApply'), { id }, { changed, rereads: true, tell: showAlert, seenIn: '讲师' }))
      closePage()
  }

  return {
    title: '讲师集训',
    load,
    blocks: (it) => [{ lines: courseLines(it, '集训时间') }],
    buttons: () => [{ text: '报名', tap: apply }],
  }
})
