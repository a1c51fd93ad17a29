/*
 * Makes two pages out of one component, which differ only in the options given here: where they
 * ask, where they send, and how each state reads.
 */
import { toned } from '../../platform/tone'
import { family } from '../../ui/family'
import ReviewPage from './ReviewPage.vue'

const review = family(ReviewPage)

/**
 * `hasText` adds the introduction, which the final review does without.
 */
export const firstReview = review({
  title: '会员初审',
  step: 'first review',
  from: 'NewServiceApply/serviceSpeed',
  to: 'NewServiceApply/noIntro',
  states: { 0: toned('(初审)待审核', 'blue'), 2: toned('(初审)未通过', 'red') },
  button: '提交',
  hasText: true,
})

export const finalReview = review({
  title: '会员审核',
  step: 'final review',
  from: 'ServiceApply/serviceSpeed',
  to: 'ServiceApply/submit',
  states: { 3: toned('(终审)待审核', 'blue'), 5: toned('(终审)未通过', 'red') },
  button: '资料确认上传',
})
