/** What companies do, by category. A company's `type_name` is one of them. */
import type { Calls } from '../server/calls'

const NAMES: Record<string, string> = {
  制造业: '仪器制造 家具制造 食品饮料 印刷包装 照明电器 医疗器械 汽车配件 智能制造',
  信息技术: '软件服务 数据服务 人工智能',
  农林牧渔: '现代农业 林业 畜牧业 渔业',
  文化传媒: '文化旅游 广告传媒 工业设计 影视制作',
  商贸物流: '仓储物流 进出口贸易 零售批发 餐饮服务',
  科教环保: '生物技术 职业教育 环保工程 新能源',
  租赁和商务服务: '企业管理咨询 会议及展览服务 人力资源',
}

export const industries = Object.entries(NAMES).map(([industry_name, names], place) => {
  const id = place + 1
  const children = names.split(' ').map((name, i) => ({ id: id * 100 + i + 1, parent_id: id, industry_name: name }))
  return { id, industry_name, children }
})
const all = industries.flatMap(({ children }) => children)

export const industryBy = (id: unknown) => all.find((industry) => industry.id === Number(id))
export const industryNamed = (name: string) => all.find(({ industry_name }) => industry_name === name)

export const calls: Calls = {
  /** With a text: the industries that have it in their name, or in that of their category. */
  'EnterpriseIndustry/index': ({ fields: { search = '' } }) => ({
    data: industries
      .map((category) =>
        category.industry_name.includes(search)
          ? category
          : { ...category, children: category.children.filter(({ industry_name }) => industry_name.includes(search)) },
      )
      .filter(({ children }) => children.length),
  }),
}
