/*
 * Shows one request and sends the member's answer to the hub. Whether the request has a `gtk`
 * decides between group and friendship, both for the words of most questions and for the event.
 * `agree` and `refuse` ask first, then hand `answer` the event for either case, and it picks one,
 * tells the hub and closes the pages.
 */
import { pictureUrl } from '../../common/pictures/picture_address'
import type { PendingRequest, ToHub } from '../events'
import { useHub } from '../hub_link'
import { personPage } from './person_page'

type Answer = 'agree_f' | 'refuse_f' | 'black_f' | 'agree_g' | 'refuse_g' | 'black_g'

/** One request, and the member's answer to it. */
export const requestDetail = personPage(({ closePage, extras, showConfirm }) => {
  const { tell } = useHub()
  const { datas: request } = extras<{ datas: PendingRequest }>()
  const { gtk } = request
  const mark_name = request.mark_name ?? ''

  /** The list goes too: it would still show the request. */
  function answer(friend: Answer, group: Answer) {
    // With a `gtk`, agreeing sends `agree_g`, without one `agree_f`. The whole request goes along
    // as `d`.
    tell(gtk ? group : friend, { d: request } as ToHub[Answer])
    closePage({ page: 'opener' })
    closePage()
  }

  async function agree() {
    const isSure = gtk
      ? await showConfirm(`同意${mark_name}进入群聊吗？`, { title: '进入群组' })
      : await showConfirm(`确定添加${mark_name}为好友吗`, { title: '添加好友' })
    if (isSure) answer('agree_f', 'agree_g')
  }
  // Two questions lead to three ends: yes to the first refuses and blocks, yes to the second only
  // refuses, and no to both leaves the request as it was.
  async function refuse() {
    const what = gtk ? '群聊' : '好友'
    const question = `需要把${mark_name}拉入黑名单么，拉入黑名单后不会再获取此人的添加${what}请求`
    if (await showConfirm(question, { title: '拉入黑名单', no: '仅拒绝本次' })) return answer('black_f', 'black_g')
    if (await showConfirm(`确定拒绝${mark_name}加好友请求吗`, { title: '拒绝添加' })) answer('refuse_f', 'refuse_g')
  }

  return {
    title: '好友申请',
    name: mark_name,
    picture: pictureUrl(request.avatar_img),
    facts: { 昵称: mark_name, 申请时间: request.create_time, 验证信息: request.leave_msg },
    buttons: [
      { text: '拒绝添加', tap: refuse },
      { text: '同意添加', tap: agree },
    ],
  }
})
