import type { PageTable } from '../../common/screen'
import { unbuilt } from '../../ui/unbuilt'

export const pages: PageTable = {
  'html/vbqw/legalPerson/executive/addDepartment': () => unbuilt('新增部门'),
  'html/vbqw/legalPerson/executive/departmentShow': () => unbuilt('部门信息'),
  'html/vbqw/legalPerson/executive/addManager': () => unbuilt('选择经理'),
  'html/vbqw/legalPerson/executive/addStaff': () => unbuilt('添加普通员工'),
  'html/vbqw/legalPerson/executive/addUpDepartment': () => unbuilt('选择上级部门'),
  'html/vbqw/legalPerson/executive/editLabel': () => unbuilt('编辑'),
  'html/vbqw/legalPerson/executive/newPost': () => unbuilt('添加岗位'),
}
