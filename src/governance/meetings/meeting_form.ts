/** Calls a meeting of one of the company's organs. */
import { changeCompany } from '../../common/company'
import { allFilled, firstFailure } from '../../common/flow'
import { today } from '../../common/text/server_time'
import { area, choice, date, form, input } from '../../ui/forms/form'

/**
 * The order matters: the form stores the place plus one, and `submit` finds the name again by
 * taking one off. 董事会议 is at place 1, is stored as 2 and read back from place 1.
 */
const KINDS = ['股东会议', '董事会议', '监事会议']

export const meetingForm = form(
  () => ({
    title: input('标题', '会议标题'),
    meeting_start_time: date('时间', '会议时间', { kind: 'minute', min: `${today().slice(0, 4)}-01-01 00:00` }),
    meeting_addr: input('地点', '会议地点'),
    trueType: choice(
      '类型',
      KINDS.map((text, place) => ({ text, value: place + 1 })),
      { placeholder: '会议类型' },
    ),
    content: area('内容', '选填'),
  }),
  (page) => ({
    title: '发起会议',
    async submit(typed) {
      const { title, meeting_start_time, meeting_addr, trueType, content } = typed
      const needed = { 会议标题: title, 会议时间: meeting_start_time, 会议地点: meeting_addr, 会议类型: trueType }
      // The keys of `needed` are the words of the message, so an empty title gives 会议标题没有填写. Their
      // order decides which gap is told first; the content is optional and left out.
      const missing = firstFailure(allFilled(needed, (name) => `${name}没有填写`))
      if (missing) return page.toast(missing)
      const meetType = KINDS[Number(trueType) - 1]
      const fields = { title, meeting_start_time, meeting_addr, meetType, trueType, content, other: [''] }
      const changed = () => page.fire('opener', 'refresh')
      const how = { changed, waiting: '正在提交，请等待！', seenIn: '会议展示' }
      // Closes only on success, so after a failure the typed text is still there.
      if (await changeCompany(page, 'EnterpriseMeetingList/create', fields, how)) page.closePage()
    },
  }),
)
