/**
 * The steps that take a company into the mall, in their order: a new one is a line here. The server knows which one is
 * next, and names it by its number, from 1 on. The local server reads this file, too.
 */
import { stepsTo } from '../../ui/figures/steps'

const application = (name: string) => `html/vbqw/enterService/enterMall/becomeMem/${name}`

/** Asks for the step, and leads there. */
export const MATERIALS = application('member_materials')

/** The page of each step. From the first review on members also read how far they have come. */
const STEPS = {
  contact: ['enterprise_info'],
  'company papers': ['membership_step_upload'],
  agreements: ['membership'],
  deposit: ['submit'],
  'first review': ['member_first_trial', '会员初审'],
  'expert reports': ['three_preceptors_report', '三师报告'],
  'final review': ['member_last_trial', '会员审核'],
  membership: ['as_member', '成为会员'],
} satisfies Record<string, [page: string, stage?: string]>

export type Step = keyof typeof STEPS
const ORDER = Object.keys(STEPS) as Step[]

export const numberOf = (step: Step) => ORDER.indexOf(step) + 1
/** Nothing for a number that no step has. */
export const stepBy = (number: unknown): Step | undefined => ORDER[Number(number) - 1]

export const stepsBefore = (step: Step) => ORDER.slice(0, ORDER.indexOf(step))
export const stepAfter = (step: Step) => ORDER[ORDER.indexOf(step) + 1]

export const pageOf = (step: Step) => application(STEPS[step][0])

const stagesOf = (steps: readonly Step[]) => steps.flatMap((step) => STEPS[step].slice(1))
/** How far a company at this step has come, in the words that members read. */
export const stagesTo = (step: Step) => stepsTo(stagesOf([...stepsBefore(step), step]).length, stagesOf(ORDER))
