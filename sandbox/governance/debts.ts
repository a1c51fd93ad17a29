/** What a company owes in all, as its executives report it. */
import type { Calls, Changes } from '../server/calls'
import { debtsOf, reportDebts } from '../world/companies/claims'
import { may } from '../world/companies/people'

export const calls: Calls = {
  'EnterpriseExecutive/lookDedt': ({ company }) => {
    // A company that has reported nothing shows 0 and no pictures. Otherwise cents become yuan:
    // 123456 is shown as 1234.56.
    const known = debtsOf(company)
    return { debt_money: (known?.cents ?? 0) / 100, creditor_debt_img: known?.pictures ?? [] }
  },
  'EnterpriseExecutive/uploadDebt': ({ person, fields, files }) => {
    // Only executives report. The yuan they enter are multiplied by 100 and rounded, so "1234.56"
    // is kept as 123456 cents.
    may(person, 'executives')
    reportDebts(
      person,
      Math.round(Number(fields.money) * 100),
      files.map(({ path }) => path),
    )
    return { msg: '上传成功' }
  },
}

export const changes: Changes = {
  'EnterpriseExecutive/uploadDebt': 'money tk',
}
