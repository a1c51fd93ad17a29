/** One of several, and what it stands for in calls: `{ text: '待审批', value: 0 }`. */
export interface Option<V extends string | number = string | number> {
  text: string
  value: V
}
