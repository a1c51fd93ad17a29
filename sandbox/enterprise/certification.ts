/** The company's home, and what proves that it is one. */
import { type Calls, type Changes, refuse } from '../server/calls'
import { inform } from '../world/articles'
import { type Company, companies } from '../world/companies/companies'
import { holdersOf, may, memberBehind } from '../world/companies/people'
import type { Member } from '../world/members'
import { review } from '../world/reviews'
import { tierOf } from './mall_entry'
import { type Paper, type Profile, profileOf } from './profiles'

/**
 * The place in this list is the `is_verify` that the app gets: 0 none, 1 passed, 2 refused, 3
 * waiting. Another order would change what the numbers say.
 */
const STATES: Company['certification'][] = ['none', 'passed', 'refused', 'waiting']

/** The app sends the pictures in this order. */
const PICTURES: Paper[] = ['licence_img', 'oper_id_card_front', 'oper_id_card_back', 'id_card_front', 'id_card_back']

const PEOPLE = ['oper_name', 'oper_mobile', 'oper_id_card', 'tel', 'email', 'contact', 'contact_mobile'] as const
const PLACE = ['company_name', 'province', 'city', 'district', 'addr'] as const

/**
 * Takes the named fields only, so nothing else that a call sends reaches the company or its
 * profile. An empty text counts as missing.
 */
const picked = <K extends string>(fields: Record<string, string>, names: readonly K[]) =>
  Object.fromEntries(names.map((name) => [name, fields[name] || refuse('请填完再上传！')])) as Record<K, string>

/**
 * The facts are read when the review is opened, so the profile and the name have to be written
 * before this is called. The outcome comes back later through the two callbacks.
 */
function examine(company: Company, member: Member) {
  company.certification = 'waiting'
  const { business_licence, contact, oper_name } = profileOf(company)
  const facts = { 企业: company.company_name, 法人: oper_name, 联系人: contact, 营业执照: business_licence }
  review(member, '企业认证', facts, {
    pass: () => {
      company.certification = 'passed'
    },
    sendBack: (reason) => {
      company.certification = 'refused'
      inform(member, '企业认证', `${company.company_name}的认证未通过：${reason}`)
    },
  })
}

// A company that starts out as waiting gets its review when the module loads, in the name of its
// first legal representative.
for (const company of companies) {
  if (company.certification !== 'waiting') continue
  examine(company, memberBehind(holdersOf(company, 'legal representative')[0]))
}

export const calls: Calls = {
  'BaseMyCompany/initialization': ({ company, person }) => {
    const isOpen = company.certification === 'none' || company.certification === 'refused'
    // The company is spread after the profile, so its own value wins where both have a field of
    // the same name.
    return {
      data: {
        ...profileOf(company),
        ...company,
        is_verify: STATES.indexOf(company.certification),
        is_edit: Number(isOpen && person.offices.includes('legal representative')),
        card_type: tierOf(company),
      },
    }
  },
  'BaseMyCompany/createCompany': ({ company, fields, files, person }) => {
    may(person, 'legal representative')
    if (company.certification === 'waiting') refuse('认证资料审核中，请勿重复提交')
    if (company.certification === 'passed') refuse('企业已认证')
    if (files.length < PICTURES.length) refuse('请选择图片！')
    // All checks come before the first write, so a refused call leaves company and profile as they
    // were.
    const people = picked(fields, PEOPLE)
    const place = picked(fields, PLACE)
    // The company itself is left out, or it could not hand in again under the name that it already
    // has.
    if (companies.some((other) => other !== company && other.company_name === place.company_name))
      refuse('该工商名称已被其他企业使用')
    // Pictures are matched by position: file 0 becomes `licence_img`, file 4 `id_card_back`. Files
    // after the fifth are not used.
    const papers = Object.fromEntries(PICTURES.map((paper, i) => [paper, files[i].path])) as Partial<Profile>
    Object.assign(profileOf(company), people, papers)
    Object.assign(company, place)
    examine(company, memberBehind(person))
    return { msg: '提交成功，请等待审核' }
  },
}

export const changes: Changes = {
  'BaseMyCompany/createCompany': ['tk', ...PEOPLE, ...PLACE].join(' '),
}
