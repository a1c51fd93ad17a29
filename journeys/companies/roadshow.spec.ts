/*
 * Brings a company from its certification to a place in a roadshow. 王芳 founds its boards, applies
 * and enrols, then changes sides and, as the one who called the meeting, matches the company with
 * a lecturer. 李强 enrols as a visitor and signs in with the meeting's code. Each approval by
 * `decide` opens the way for the next step, and the closed list of shareholders does so for the
 * boards.
 */
import { back, expect, follow, front, home, open, see, tap, tapUntil, test } from '../phone'
import { attach, certify, type } from './companies'

const SHOW = '新春企业项目路演'

test('a certified company founds its boards, enrols in a roadshow and is chosen; a member signs in there', async ({
  member: wang,
  li,
  decide,
  server,
}) => {
  await wang.getByRole('tab', { name: '服务' }).tap()
  await tap(wang, '我的企业')
  await tap(wang, '杞安食品有限公司')
  await tap(wang, '未认证')
  await certify(wang)
  await decide('企业认证', '杞安食品')
  await back(wang)
  await tap(wang, '杞安食品有限公司')
  await see(wang, '已认证')

  await follow(wang, '法人治理', '法人治理')
  await follow(wang, '股东会', '股东会')
  await follow(wang, '普通股东成员', '普通股东成员')
  // The boards can be established only when the shareholders are declared complete.
  await tap(wang, '确定成员到齐')
  await see(wang, '已经确定成员到齐')
  await back(wang)
  await follow(wang, '职权', '职权')
  await follow(wang, '监事会', '监事会')
  await tap(wang, '成立')
  await see(wang, '已成立')
  // These are the pages passed on the way in, in reverse. Waiting for each heading makes sure that
  // one step back has finished before the next begins.
  for (const title of ['职权', '股东会', '法人治理']) {
    await back(wang)
    await expect(front(wang).getByRole('heading', { name: title }).first()).toBeVisible()
  }
  await follow(wang, '董事会', '董事会')
  await follow(wang, '成员', '董事成员')
  await follow(wang, '成立', '董事会')
  await tap(wang, '成立')
  await see(wang, '已成立')
  await home(wang)

  await tap(wang, '我的企业')
  await tap(wang, '杞安食品有限公司')
  await follow(wang, '企业服务管理', '企业服务')
  await follow(wang, '路演管理', '路演管理')
  await follow(wang, '路演申请', '路演申请')
  await attach(wang, '上传支付凭证', '上传商业计划书')
  await tap(wang, '提交')
  await see(wang, '审核状态待审核')
  await decide('路演意向申请', '杞安食品')
  await follow(wang, '路演报名', '会议列表')
  await follow(wang, new RegExp(SHOW), '路演报名')
  await tap(wang, '报名')
  await type(wang, '请输入姓名', '王芳')
  await type(wang, '请输入电话', '13800000001')
  await tap(wang, '提交')
  await expect(front(wang).getByRole('heading', { name: '会议列表' })).toBeVisible()
  await back(wang)
  await follow(wang, '路演行程', '行程列表')
  // Enrolling alone doesn't choose the company; that happens when the organiser matches it below.
  await see(wang, '选中状态待选中')
  await home(wang)

  // She has called the roadshow herself, and looks for its company.
  await open(wang, 'html/common/meeting/management_meeting/list')
  await follow(wang, new RegExp(SHOW), '会议详情')
  for (const [field, wanted] of [
    ['请选择企业', /杞安食品/],
    ['请选择讲师', /毛超/],
  ] as const) {
    const option = front(wang).getByRole('checkbox', { name: wanted })
    // The wanted option is handed along as the sign that the field's list has really opened.
    await tapUntil(front(wang).getByPlaceholder(field), option)
    await option.tap()
    await tap(wang, '确定')
  }
  await tap(wang, '提交')
  await expect(wang.getByText('已匹配企业和讲师')).toBeVisible()
  await home(wang)
  await open(wang, 'html/vbqw/enterService/road_show/trip_list')
  // This text can't match the earlier state, where 待 stands between the two words.
  await see(wang, '选中状态选中')

  await li.evaluate(() =>
    window.pageHost.open('html/common/meeting/meeting_now/detail', 'show', {
      type_id: 2,
      meeting_id: 19,
      list_type: 0,
    }),
  )
  await see(li, /路演企业杞安食品有限公司/)
  await tap(li, '会议报名')
  await expect(li.getByText('报名成功')).toBeVisible()
  // The meeting is number 19 in the page opened above, in this call and in the name of the code's
  // picture, so the three have to be changed together.
  await fetch(`${server.address}sandbox/meeting`, { method: 'POST', body: new URLSearchParams({ id: '19' }) })

  // This phone has no camera.
  const { img_url } = await (await fetch(`${server.address}settings.json`)).json()
  // The folder of pictures may be given in full or relative to the server; resolving it against
  // the address covers both.
  const code = await fetch(new URL(`${img_url}codes/19.png`, server.address))
  await tap(li, '扫码签到')
  // The wait begins before the tap and is awaited only afterwards, or the chooser could open
  // unnoticed.
  const chooser = li.waitForEvent('filechooser')
  await tap(li, '选择二维码图片')
  await (await chooser).setFiles({
    name: 'code.png',
    mimeType: 'image/png',
    buffer: Buffer.from(await code.arrayBuffer()),
  })
  await expect(front(li).getByRole('dialog', { name: '签到详情' })).toContainText('李强')
})
