/** A member says what is wrong with a video. */
import { reactive } from 'vue'
import { nowhere } from '../../common/change'
import { firstFailure } from '../../common/flow'
import { entriesOf } from '../../common/server/reply'
import { settings } from '../../common/shared/settings'
import ChoiceField from '../../ui/forms/ChoiceField.vue'
import { area, field, form, readOnly } from '../../ui/forms/form'
import type { Video } from '../videos'

/**
 * One sort of complaint, as the server lists it; `id` is what gets sent, `type_name` what the
 * member reads.
 */
interface Kind {
  id: number
  type_name: string
}

export const report = form(
  ({ ask, extras, onAskAgain, toast }) => {
    // The field holds this very array, so `load` has to fill it in place: a new array would never
    // reach the field.
    const options = reactive<{ text: string; value: number }[]>([])
    async function load() {
      const reply = await ask(`${settings.new_lanqi}video/LiveStudio/spjb_type`, {}, { wait: true })
      const kinds = entriesOf<Kind>(reply?.data).map(({ id, type_name }) => ({ text: type_name, value: id }))
      // Swaps all entries at once, so that loading again leaves no duplicates.
      options.splice(0, options.length, ...kinds)
      // Without a reply there is no `msg` to show, and kinds that came with a failed reply are
      // used without a word.
      if (reply && !reply.ok && !kinds.length) toast(reply.msg)
    }
    void load()
    // Kinds that are there already are kept; only an empty list is loaded again.
    onAskAgain(() => options.length || load())
    return {
      video: readOnly('举报视频', extras<{ d: Video }>().d.video_name),
      type_id: field<number | undefined>(
        ChoiceField,
        { label: '举报类型', placeholder: '请选择', options, load },
        undefined,
      ),
      content: area('举报原因', '(必填,至少6个字符)', { limit: 80, stops: true }),
    }
  },
  ({ change, closePage, extras, showAlert, showConfirm }) => ({
    title: '举报',
    async submit({ content, type_id }) {
      // Spaces at the ends don't count: five letters and a space are still too short.
      const failure = firstFailure([
        [content.trim().length < 6, '举报原因至少需要6个字符'],
        [!type_id, '请选择举报类型'],
      ])
      if (failure) return showAlert(failure)
      if (!(await showConfirm('确认举报该视频吗', { title: '提示', yes: '确认' }))) return
      const { id } = extras<{ d: Video }>().d
      const how = { changed: nowhere, tell: showAlert }
      // The page stays open with what was typed unless `change` reports success.
      if (await change(`${settings.new_lanqi}video/LiveStudio/spjb`, { id, type_id, content }, how)) closePage()
    },
  }),
)
