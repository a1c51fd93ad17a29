/*
 * Takes companies through the making of their boards. In the first test two shareholders on two
 * phones confirm a list of directors, and a change to that list makes them confirm again. In the
 * second the board appoints an executive, who is then put over a new department with its own staff
 * and posts. `openFor` sets the member who acts before it opens a page, and `row` finds people in
 * the lists by the text of their entry.
 */
import type { Page } from '@playwright/test'
import { actFor, back, button, expect, follow, front, open, tap, test } from '../phone'

const FOLDER = 'html/vbqw/legalPerson'

const row = (phone: Page, text: string) => front(phone).getByRole('listitem').filter({ hasText: text }).first()

/** Opens a page for a company; `tk` names the member in it. */
async function openFor(phone: Page, tk: string, path: string, extras?: object) {
  // The member has to be set before the page opens, since the page is opened on that member's
  // behalf.
  await actFor(phone, tk)
  await open(phone, `${FOLDER}/${path}`, extras)
}

/** Chooses in the sheet that a field opens. */
async function choose(phone: Page, field: string, option: string | RegExp) {
  // The field belongs to the page in front, but its sheet is sought on the whole phone, where it
  // opens as a dialog.
  await front(phone).getByPlaceholder(field).tap()
  await phone.getByRole('dialog').getByRole('button', { name: option }).first().tap()
}

test('shareholders pick a director, and the board is established when both have confirmed it', async ({
  member: wang,
  li,
}) => {
  await openFor(li, 'T201002', 'shareholders/directors_supervisors', { i: 1 })
  // Tried too early on purpose: the board can't be established while the list of shareholders is
  // still open.
  await tap(li, '成立')
  await expect(li.getByRole('status').last()).toContainText('请先确定股东成员到齐')
  await back(li)
  await openFor(li, 'T201002', 'shareholders/member')
  await row(li, '李强').getByRole('button').tap()
  await tap(li, '修改股比')
  // With 55 % his stake completes the whole: 王芳's confirmation counts for 45 % further down, and
  // only both together make 100 %.
  await front(li).getByPlaceholder('请输入持股比例').fill('55')
  await tap(li, '确定')
  await tap(li, '确定成员到齐')
  await expect(button(li, '已经确定成员到齐')).toBeDisabled()

  await openFor(li, 'T201002', 'shareholders/directors_supervisors', { i: 1 })
  await tap(li, '成立')
  await expect(front(li)).toContainText('李强')
  await expect(front(li)).toContainText('70%')

  // Another director, and all begin anew.
  await openFor(wang, 'T201001', 'directorate/setChairman', { title: '董事会' })
  await expect(button(wang, '70%已确认')).toBeVisible()
  await tap(wang, '+')
  await choose(wang, '请选择成员', '王芳')
  await choose(wang, '请选择职位', '副董事长')
  await tap(wang, '邀请')
  await expect(row(wang, '副董')).toContainText('王芳')
  await tap(wang, '点击确认以下董事会成员')
  // The new member has made the earlier 70 % void, so only the confirmation just given counts.
  await expect(button(wang, '45%已确认')).toBeVisible()

  // The page is left and opened again so that it shows the list as 王芳 has changed it.
  await back(li)
  await openFor(li, 'T201002', 'shareholders/directors_supervisors', { i: 1 })
  await expect(row(li, '副董')).toContainText('王芳')
  await tap(li, '成立')
  await expect(front(li)).toContainText('已成立')
  await expect(button(li, '成立')).toBeHidden()
})

test('the board appoints an executive, who leads a new department', async ({ member: wang }) => {
  await openFor(wang, 'T208001', 'directorate/powers')
  await tap(wang, '高管成员列表')
  await expect(row(wang, '马超')).toBeHidden()
  await tap(wang, '邀请')
  await row(wang, '马超').getByRole('button').tap()
  await expect(row(wang, '马超')).toContainText('副经理')

  // The executives' own page has to know the appointment too, not only the board's list where it
  // was made.
  await openFor(wang, 'T208001', 'executive/index')
  await tap(wang, '成员')
  await expect(row(wang, '马超')).toContainText('副经理')
  await tap(wang, '选择代理人')
  await row(wang, '尹斌').getByRole('checkbox').tap()
  await tap(wang, '完成')
  await expect(row(wang, '执行代理人')).toContainText('尹斌')

  await tap(wang, '新增')
  await front(wang).getByPlaceholder('请输入部门名称').fill('品质部')
  await front(wang).getByPlaceholder('请选择直属上级').tap()
  // Waiting for 马超 first shows that the list has loaded; otherwise the next check could pass on an
  // empty list. 尹斌, who is only an agent, must not be offered as a superior.
  await expect(row(wang, '马超')).toBeVisible()
  await expect(row(wang, '尹斌')).toBeHidden()
  await row(wang, '马超').getByRole('checkbox').tap()
  await tap(wang, '确定')
  await front(wang).getByPlaceholder('请输入岗位名称').fill('检验员')
  await follow(wang, '添加员工', '添加普通员工')
  await row(wang, '任斌').getByRole('checkbox').tap()
  await tap(wang, '完成')
  await expect(front(wang)).toContainText('任斌')
  await tap(wang, '保存')
  // The emptied form shows that the department has been saved, so the page can be left.
  await expect(front(wang).getByPlaceholder('请输入部门名称')).toHaveValue('')
  await back(wang)

  await front(wang).getByRole('button', { name: '品质部' }).tap()
  await expect(front(wang)).toContainText('任斌')
  await tap(wang, '编辑')
  await follow(wang, '调整', '选择经理')
  await front(wang).getByRole('checkbox').first().tap()
  await tap(wang, '确定')
  await follow(wang, '添加岗位', '添加岗位')
  await front(wang).getByPlaceholder('填写岗位名称').fill('计量员')
  await tap(wang, '确定')
  // The new post has nobody yet, and the page must say so instead of leaving it out.
  await expect(front(wang)).toContainText('暂缺')
  await tap(wang, '保存修改')
  // While it is changed, each post has one, too.
  await expect(button(wang, '编辑')).toHaveCount(1)
  await back(wang)
  await expect(front(wang).getByRole('button', { name: '品质部' })).toContainText('2人')
})
