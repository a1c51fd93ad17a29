/*
 * Sends a member's opinion with its pictures to the server. The page closes only when `change`
 * reports success, so a failed attempt leaves it open.
 */
import { nowhere } from '../../common/change'
import { settings } from '../../common/shared/settings'
import { area, form, pictures } from '../../ui/forms/form'
import { byPath } from '../../ui/media/pictures'

const fields = {
  content: area('', '请详细描述您想要提出的意见及建议', { limit: 200, rows: 6 }),
  photos: pictures(''),
}

/** What a member has to say about the app. */
export const feedback = form(fields, ({ change, closePage, toast }) => ({
  title: '意见与建议',
  async submit({ content, photos }) {
    // Outer blanks don't count towards the five: four characters and a space are refused.
    if (content.trim().length < 5) return toast('最少5个字！')
    const url = `${settings.sappUrl}/tavoapp/AboutUsOpinions/create`
    if (await change(url, { content }, { files: byPath(photos), changed: nowhere })) closePage()
  },
}))
