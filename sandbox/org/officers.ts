/** Calls that only those who keep the platform's figures may make. */
import { type Call, type Calls, refuse } from '../server/calls'
import { hasOffices } from './identity'

/** What `MoveOffice` answers, by the last word of the call's name. */
export const figures = (answers: Record<string, (fields: Call['fields']) => object>): Calls =>
  Object.fromEntries(
    Object.entries(answers).map(([name, answer]) => [
      name.includes('/') ? name : `sappUrl3/tavoapp/MoveOffice/${name}`,
      ({ fields, member }) => (hasOffices(member) ? answer(fields) : refuse('您没有查看权限')),
    ]),
  )

/** Large figures are told in tens of thousands. */
export const inWan = (count: number) => (count / 10_000).toFixed(2)
