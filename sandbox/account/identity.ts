/** Who a member is by law, who serves them, and where they live. */
import { type Call, type Calls, type Changes, each, refuse } from '../server/calls'
import { type Member, memberByTk, members } from '../world/members'
import { appoint, holderOf, nodeOf, nodes, nodesOf } from '../world/tree'

/**
 * Worked out at each call, because the tree can change while the server runs.
 */
const planners = () => nodes.filter(({ role }) => role === 'planner').map(holderOf)

/**
 * Picks these fields by name, so that nothing else about a member, such as the number of their
 * card, gets into a list.
 */
const listed = ({ id, true_name, mobile, avatar_img, province }: Member) => ({
  id,
  true_name,
  mobile,
  avatar_img,
  province,
})

const RECOMMENDED = 12
/** The resident area changes once in three years. */
const areaOf = each(() => ({ isChanged: false }))

const areaIn = ({ province, city, district }: Call['fields']) => ({ province, city, district })

export const calls: Calls = {
  'sappUrl/tavoapp/PublicInfo/getPlanner': ({ fields: { name, id_card } }) => {
    const holder = members.find((member) => member.isVerified && member.id_card === id_card)
    // Applies only while no name is given: a verified holder of this card who already has a place
    // in the tree needs no planner. With a name the search goes on.
    if (!name && holder && nodesOf(holder).length) refuse('您已有专属客服，无需填写', 2)
    // An empty name matches every planner; otherwise a part of the name or of the phone number is
    // enough.
    const found = planners().filter(
      ({ true_name, mobile }) => !name || true_name.includes(name) || mobile.includes(name),
    )
    if (!found.length) refuse('没有找到理财师')
    return { data: found.slice(0, RECOMMENDED).map(listed) }
  },

  'sappUrl/tavoapp/PublicInfo/getPlannerByName': ({ fields: { name, mobile, ftk } }) => {
    // A `ftk` alone decides if there is one. Without it both name and number must match in full,
    // unlike in the search above.
    const found = planners().find((planner) =>
      ftk ? planner === memberByTk(ftk) : planner.true_name === name && planner.mobile === mobile,
    )
    return { data: [listed(found ?? refuse('没有找到这位理财师，请核对姓名和电话'))] }
  },

  'common_url/tavoapp/PublicInfo/realName': ({ member, fields }) => {
    const { true_name, id_card } = fields
    if (!id_card) refuse('请填写证件号码')
    // The member's own card is let through, so they may send the form again.
    if (members.some((other) => other !== member && other.id_card === id_card)) refuse('该证件已被其他账号使用')
    // Only a member without a place in the tree is given a planner; for others the `id` isn't
    // looked at. It is compared as text, as form fields arrive that way.
    if (!nodesOf(member).length) {
      const planner = planners().find(({ id }) => `${id}` === fields.id) ?? refuse('请填写客服信息')
      appoint(member, 'investor', nodeOf(planner, 'planner')!)
    }
    // Comes after every check, so a refused request leaves the member unverified.
    Object.assign(member, { true_name, id_card, isVerified: true }, areaIn(fields))
    return { msg: '实名认证成功' }
  },

  'sappUrl3/tavoapp/EditPersonInfo/edit_live_area': ({ member, fields }) => {
    const area = areaOf(member)
    if (area.isChanged) refuse('3年内仅可修改一次')
    // Set only after the check, and kept for each member apart: the first change passes, the next
    // is refused.
    area.isChanged = true
    Object.assign(member, areaIn(fields))
    return { msg: '修改成功' }
  },

  'sappUrl/tavoapp/PublicInfo/uploadCardPicture': ({ member, files }) => {
    if (files.length !== 2) refuse('请上传身份证正反两面')
    // The order of the files decides which one is the front and which the back.
    const [card_photo, card_photo_back] = files.map(({ path }) => path)
    Object.assign(member, { card_photo, card_photo_back })
    return { msg: '上传成功', data: { card_photo, card_photo_back } }
  },
}

export const changes: Changes = {
  'common_url/tavoapp/PublicInfo/realName':
    'true_name id_card id_card_type id kf_name kf_mobile area_number province city district',
  'sappUrl3/tavoapp/EditPersonInfo/edit_live_area': 'province city district area_number',
  'sappUrl/tavoapp/PublicInfo/uploadCardPicture': '',
}
