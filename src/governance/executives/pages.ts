import type { PageTable } from '../../common/screen'
import { unbuilt } from '../../ui/unbuilt'

export const pages: PageTable = {
  'html/vbqw/legalPerson/executive/index': () => unbuilt('高管层'),
  'html/vbqw/legalPerson/executive/member': () => unbuilt('公司成员'),
  'html/vbqw/legalPerson/executive/addAgent': () => unbuilt('添加普通员工'),
  'html/vbqw/legalPerson/executive/management': () => unbuilt('管理成员'),
  'html/vbqw/legalPerson/executive/addMember': () => unbuilt('添加员工'),
  'html/vbqw/legalPerson/executive/userinfos': () => unbuilt('信息展示'),
  'html/vbqw/legalPerson/executive/powers': () => unbuilt('管理层职权'),
  'html/vbqw/legalPerson/executive/debt_details': () => unbuilt('债务明细上传'),
}
