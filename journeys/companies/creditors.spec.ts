/*
 * Runs two matters of one company on two phones. First a supervisor sends a suggestion that the
 * board then reads; after that the creditors are invited, their committee is filled up to nine,
 * and the agreement is signed by hand. The agreement stays locked until the committee is complete,
 * so the order of the second part can't be changed.
 */
import type { Page } from '@playwright/test'
import { actFor, back, expect, front, open, tap, test } from '../phone'

const FOLDER = 'html/vbqw/legalPerson'

/**
 * People are picked by their place in the list, counted from 0, so the steps below depend on its
 * order and length.
 */
const people = (phone: Page) => front(phone).getByRole('checkbox')

test('the board reads what a supervisor suggests; the creditors bring their committee to nine, and sign', async ({
  member: wang,
  li,
}) => {
  await actFor(wang, 'T208001')
  await actFor(li, 'T208002')

  await open(li, `${FOLDER}/supervisor/powers`)
  await front(li).getByRole('tab', { name: '建议' }).tap()
  await tap(li, '添加建议')
  await front(li).getByPlaceholder('请选择建议类型').tap()
  await li.getByRole('button', { name: '董事履职' }).tap()
  await front(li).getByPlaceholder('请输入建议标题').fill('会议纪要当天送达')
  await front(li).getByPlaceholder('请输入建议内容').fill('建议董事会结束当天把纪要发给监事。')
  await tap(li, '提交')
  // The form empties once the suggestion has been taken, and only then is it worth looking for on
  // the other phone.
  await expect(front(li).getByPlaceholder('请输入建议标题')).toHaveValue('')

  await open(wang, `${FOLDER}/directorate/powers`)
  await tap(wang, '查看监事建议')
  await front(wang)
    .getByRole('button', { name: /会议纪要当天送达/ })
    .tap()
  await expect(front(wang)).toContainText('建议董事会结束当天把纪要发给监事。')

  await back(li)
  await back(li)
  await open(li, `${FOLDER}/creditor/creditor/index`)
  await tap(li, '邀请成为债权人')
  // Place 0 is left out, so these are five people, as the message below counts them.
  for (const place of [1, 2, 3, 4, 5]) await people(li).nth(place).tap()
  await tap(li, '一键邀请')
  await expect(li.getByText('已邀请5位成员')).toBeVisible()
  await back(li)

  await tap(li, '委员会成员')
  await expect(front(li).getByRole('button', { name: '债权人转股服务协议' })).toBeDisabled()
  await tap(li, '推荐')
  await front(li).getByText('推荐债权人').tap()
  // Eight creditors from place 0 on; the button repeats the number. The employee recommended next
  // is the ninth.
  for (const place of [0, 1, 2, 3, 4, 5, 6, 7]) await people(li).nth(place).tap()
  await tap(li, '确定(8)')
  await expect(front(li).getByRole('listitem')).toHaveCount(8)
  await back(li)
  await back(li)
  await tap(li, '推荐')
  await front(li).getByText('推荐职工').tap()
  await front(li).getByPlaceholder('请输入电话号码或姓名').fill('138')
  await people(li).last().tap()
  await tap(li, '推荐员工')
  await expect(front(li).getByRole('listitem')).toHaveCount(9)
  await tap(li, '确认推荐')
  await expect(front(li).getByRole('button', { name: '推荐员工' })).toBeVisible()
  await back(li)

  await tap(li, '债权人转股服务协议')
  await tap(li, '预约签字')
  await tap(li, '签名')
  // The mouse works with coordinates of the page, so the stroke is laid out from the pad's own
  // place and size. It runs from a third to the middle in five moves, so that the pad gets a line
  // and not a single jump.
  const pad = (await front(li).getByLabel('签名区域').boundingBox())!
  await li.mouse.move(pad.x + pad.width / 3, pad.y + pad.height / 3)
  await li.mouse.down()
  await li.mouse.move(pad.x + pad.width / 2, pad.y + pad.height / 2, { steps: 5 })
  await li.mouse.up()
  await tap(li, '确定')
  await expect(front(li).getByAltText('我的签名')).toBeVisible()
  await tap(li, '提交')
  await expect(li.getByText('您的签名已提交')).toBeVisible()
})
