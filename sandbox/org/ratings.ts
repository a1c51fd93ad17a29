/** How well members of the service organisation serve, told by those below them. */
import { between } from '../basics/draws'
import { daysAgo } from '../basics/times'
import { type Calls, type Changes, refuse } from '../server/calls'
import { codeOf, type Node, nodesOf, superiorOf } from '../world/tree'

interface Rating {
  /** The node that was rated. */
  oid: number
  from: number
  /** 0 to 5 stars. */
  grade: number
  remark: string
  time: string
}

const ratings: Rating[] = []

/** A month's stars are the mean of its ratings; before the first one counts what the organisation gave last month. */
export function starsOf({ oid }: Node) {
  const given = ratings.filter((rating) => rating.oid === oid)
  const mean = given.reduce((sum, { grade }) => sum + grade, 0) / given.length
  const before = { grade: between(3, 5, oid, 'stars'), time: daysAgo(31).slice(0, 7) }
  return given.length ? [{ grade: Math.round(mean), time: given[0].time.slice(0, 7) }, before] : [before]
}

export const calls: Calls = {
  'sappUrl3/tavoapp/CustomerRatingRecord/index': ({ fields, member }) => {
    const own = nodesOf(member).find((node) => node.platform_id === 1 && codeOf(node) === Number(fields.type_id))
    const { oid } = (own && superiorOf(own)) ?? refuse('您没有上级客服')
    const time = daysAgo(0)
    if (
      ratings.some(
        (rating) => rating.oid === oid && rating.from === member.id && rating.time.slice(0, 7) === time.slice(0, 7),
      )
    )
      refuse('本月已评价，请下月再来')
    ratings.unshift({ oid, from: member.id, grade: Number(fields.grade), remark: `${fields.remark}`, time })
    return { msg: '评价成功，感谢您的反馈' }
  },
}

export const changes: Changes = { 'sappUrl3/tavoapp/CustomerRatingRecord/index': 'type_id grade remark' }
