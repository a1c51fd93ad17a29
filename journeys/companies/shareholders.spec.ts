/*
 * Settles a quarrel about a stake between two shareholders on two phones: one objects, the other
 * answers with a picture, and the corrected stake completes the total. Then the first one turns to
 * another company and rejects a report of its board. `actFor` decides for which company a phone
 * acts, so it comes before the pages are opened.
 */
import { actFor, addPicture, back, expect, front, open, row, tap, test } from '../phone'

const MENU = 'html/vbqw/legalPerson/enterprise_shareholder'

test('a disputed stake is proved with pictures, the stakes come to 100 %, and a report is sent back', async ({
  member: wang,
  li,
}) => {
  await actFor(wang, 'T201001')
  await actFor(li, 'T201002')

  await open(wang, MENU)
  await tap(wang, '普通股东成员')
  await expect(front(wang)).toContainText('90%')
  await row(wang, /李强/).tap()
  await front(wang).getByPlaceholder('请填写异议内容').fill('出资到账的日期与登记不符')
  await tap(wang, '提交异议')
  await expect(row(wang, /李强/)).toContainText('有异议')

  await open(li, MENU)
  await tap(li, '普通股东成员')
  await row(li, /李强/).tap()
  await tap(li, '查看异议')
  await expect(front(li)).toContainText('出资到账的日期与登记不符')
  await addPicture(li, '添加图片')
  await tap(li, '提交')
  await expect(row(li, /李强/)).not.toContainText('有异议')

  await row(li, /李强/).tap()
  await tap(li, '修改股比')
  // The total rises from 90 % to 100 %, so his stake goes from 45 to 55. Only then is the list
  // declared complete.
  await front(li).getByPlaceholder('请输入持股比例').fill('55')
  await tap(li, '确定')
  await expect(front(li)).toContainText('100%')
  await tap(li, '确定成员到齐')
  await expect(front(li).getByRole('button', { name: '已经确定成员到齐' })).toBeDisabled()

  // Another company: her list there waits for a verdict.
  await back(wang)
  await back(wang)
  await actFor(wang, 'T208001')
  await open(wang, MENU)
  await tap(wang, '职权')
  await tap(wang, '董事会报告')
  await row(wang, /待审核/).tap()
  await tap(wang, '拒绝')
  await front(wang).getByPlaceholder('请填写拒绝原因').fill('第三页的会议日期有误')
  await tap(wang, '确定')
  await expect(row(wang, /已拒绝/)).toBeVisible()
  // Opened once more to see that the reason was kept with the report and not just the verdict.
  await row(wang, /已拒绝/).tap()
  await expect(front(wang)).toContainText('第三页的会议日期有误')
})
