/** What members change about themselves. */
import { type Calls, type Changes, refuse } from '../server/calls'
import { keepUpload } from '../server/uploads'

export const calls: Calls = {
  'sappUrl/tavoapp/PublicInfo/editPersonInfo': ({ member, fields }) => {
    // An empty or absent field keeps the old value, so members can replace these three but not
    // clear them.
    for (const name of ['nick_name', 'email', 'address'] as const) if (fields[name]) member[name] = fields[name]
    return { msg: '保存成功' }
  },

  'sappUrl/tavoapp/PublicInfo/editAvatar': ({ member, fields }) => {
    // Expects a base64 JPEG data URL with some content; `refuse` throws, so `picture` is set from
    // here on.
    const [, picture] = /^data:image\/jpeg;base64,(.+)$/.exec(fields.data) ?? refuse('图片格式不正确')
    member.avatar_img = keepUpload('data', 'avatar.jpg', Buffer.from(picture, 'base64')).path
    return { msg: '头像已更新', data: member.avatar_img }
  },
}

export const changes: Changes = {
  'sappUrl/tavoapp/PublicInfo/editPersonInfo': 'nick_name email address',
  'sappUrl/tavoapp/PublicInfo/editAvatar': 'data',
}
