/** What the other organs submit to the shareholders, by its number from 1 on, and which organ that is. */
export const REPORTS = [
  { name: '董事会报告', organ: '董事会' },
  { name: '监事会报告', organ: '监事会' },
  { name: '财务预算报告', organ: '高管' },
  { name: '财务决算报告', organ: '高管' },
  { name: '财务分配报告', organ: '高管' },
  { name: '财务亏损报告', organ: '高管' },
  { name: '公司章程修改', organ: '董事会' },
] as const
