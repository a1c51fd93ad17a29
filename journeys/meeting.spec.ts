/*
 * Plays both sides of a meeting: a member who joins, signs in and shares it, and one who becomes a
 * director and launches a new one. `decide` stands for the office, and the second journey checks
 * what is held back before each decision and what opens after it. The second phone, `li`, shows
 * that the shared meeting reaches a friend.
 */
import type { Page } from '@playwright/test'
import { back, button, expect, front, open, read, row, tapUntil, test } from './phone'

const yes = (phone: Page, name = '确定') => phone.getByRole('dialog').getByRole('button', { name, exact: true }).tap()

const FAIR = '沐槿生物项目路演周'

test('a member finds a meeting, signs in with its code, and shares it', async ({ member: wang, li }) => {
  await wang.getByRole('button', { name: '会议管理' }).tap()
  const serverPage = front(wang).frameLocator('iframe')
  // The picture's source is a data URL. What follows its comma is decoded below and handed back as
  // the file to scan, so the sign-in uses the real code.
  const code = await serverPage.getByRole('img', { name: `${FAIR}签到码` }).getAttribute('src')
  await tapUntil(serverPage.getByRole('button', { name: '查找和管理会议' }), row(wang, FAIR))
  await row(wang, FAIR).tap()

  await button(wang, '会议报名').tap()
  await read(wang, '报名成功')
  await expect(button(wang, '取消报名')).toBeVisible()

  // This phone has no camera.
  await button(wang, '会议签到').tap()
  // Listening starts before the tap, since the chooser could otherwise open unheard; it is awaited
  // once the file is ready.
  const chooser = wang.waitForEvent('filechooser')
  await button(wang, '选择二维码图片').tap()
  const buffer = Buffer.from(`${code}`.split(',')[1], 'base64')
  await (await chooser).setFiles({ name: 'code.png', mimeType: 'image/png', buffer })
  await expect(front(wang).getByRole('dialog', { name: '签到详情' })).toContainText('未领取')
  await tapUntil(button(wang, /^物料码/), front(wang).getByRole('heading', { name: '物料码' }))
  await expect(front(wang).getByRole('img', { name: '二维码' })).toBeVisible()
  await back(wang)
  await button(wang, '关闭').tap()
  await expect(button(wang, '已签到')).toBeDisabled()

  await button(wang, '分享').tap()
  await row(wang, '李强').tap()
  await yes(wang)
  await expect(button(wang, '分享')).toBeVisible()

  await open(li, 'html/common/new_msg')
  await row(li, '王芳').tap()
  await row(li, FAIR).tap()
  await expect(front(li).getByRole('heading', { name: '会议详情' })).toBeVisible()
  await expect(front(li)).toContainText(FAIR)
  await expect(button(li, '会议报名')).toBeVisible()
})

test('a member becomes a director, gathers a team and launches a meeting', async ({ li: phone, decide }) => {
  await open(phone, 'html/common/meeting/index')
  await button(phone, '会议管理').tap()
  await button(phone, '筹委会主任').tap()
  await read(phone, '您还没有申请筹备主任')
  await button(phone, '申请主任').tap()
  await yes(phone)
  await read(phone, '申请已提交')
  await button(phone, '发起会议').tap()
  // Having applied isn't enough: launching is refused until the decision below.
  await read(phone, '主任身份审核中')
  await decide('申请筹备主任')
  await decide('安排讲师')

  await button(phone, '组员管理').tap()
  await row(phone, '市场组组员').tap()
  // `entries` counts from 0, so the first member makes 已添加(1) and the third 已添加(3). Waiting for
  // that number keeps the next search from starting too early.
  for (const [count, mobile] of ['13800000201', '13800000202', '13800000203'].entries()) {
    await front(phone).getByPlaceholder('请输入电话').fill(mobile)
    await button(phone, '搜索添加').tap()
    await button(phone, '添加').tap()
    await expect(front(phone)).toContainText(`已添加(${count + 1})`)
  }
  await back(phone)
  await expect(front(phone)).toContainText('3(3)')
  await back(phone)

  await button(phone, '发起会议').tap()
  const field = (name: string) => front(phone).getByPlaceholder(name)
  await field('请输入会议名称').fill('春季新品路演')
  await field('请选择会议开始时间').tap()
  await yes(phone, '确认')
  await field('省/市/区').tap()
  await front(phone).getByRole('button', { name: '确认' }).tap()
  await field('会议详细地址').fill('文三路 88 号')
  await field('例如:1000 单位：人').fill('200')
  await field('选填,如签到地址未确定,系统默认待确定').fill('一楼大厅')
  await button(phone, '提交').tap()
  await expect(phone.getByRole('status')).toContainText('会议已发起')
  await button(phone, '查看会议').tap()
  await expect(front(phone)).toContainText('审核中')

  for (let i = 0; i < 3; i++) await back(phone)
  // The known meeting is awaited first: a list that is still empty would also lack the new one,
  // and the next check would pass for nothing.
  await expect(row(phone, FAIR)).toBeVisible()
  await expect(front(phone)).not.toContainText('春季新品路演')
  await back(phone)
  await decide('春季新品路演')
  // The list is opened anew after the decision, and now has the meeting.
  await open(phone, 'html/common/meeting/index')
  await row(phone, '春季新品路演').tap()
  await expect(front(phone)).toContainText('审核通过')
})
