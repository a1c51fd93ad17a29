/** The eight steps that take a company into the mall, and the ways between them. The server knows which one is next. */
import type { Page } from '../../common/page'
import { idOf } from '../../common/page_ids'

const application = (name: string) => `html/vbqw/enterService/enterMall/becomeMem/${name}`

/** Asks for the step, and leads there. */
export const MATERIALS = application('member_materials')

const STEPS = [
  'enterprise_info',
  'membership_step_upload',
  'membership',
  'submit',
  'member_first_trial',
  'three_preceptors_report',
  'member_last_trial',
  'as_member',
].map(application)

/** The page of a step, from 1 on; nothing for what is none. */
export const stepPage = (step: unknown): string | undefined => STEPS[Number(step) - 1]

/** Where the reviews stand, from step 5 on. */
export const STAGES = ['会员初审', '三师报告', '会员审核', '成为会员']

/** Whoever leaves a step goes on from where the server says that the company is. */
export function tellMaterials({ fire, onBack }: Page) {
  onBack(() => {
    fire(idOf(MATERIALS), 'reload')
    return false
  })
}

/** For what a step sends: where the company is then stands there. */
export const told = ({ fire }: Page) => ({ refresh: () => fire(idOf(MATERIALS), 'reload'), seenIn: '资料准备' })

/** Opens another step; this one closes a second later, and sends nothing until then. */
export async function goOn({ after, closePage, openPage }: Page, step: number, extras = {}) {
  openPage(stepPage(step) ?? '', extras)
  closePage({ after: 1000 })
  await new Promise((done) => after(1000, () => done(undefined)))
}
