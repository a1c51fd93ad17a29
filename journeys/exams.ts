import type { Page } from '@playwright/test'
import { expect, front, tap } from './phone'

/** Goes through the practice questions, each of which tells its answer: "A" is the first option. */
async function learn(phone: Page) {
  const answers: string[] = []
  const next = front(phone).getByRole('button', { name: '下一题' })
  await expect(front(phone)).toContainText('单选题(10题)')
  for (let place = 1; place <= 10; place++) {
    await expect(front(phone).getByRole('heading', { name: `${place}、` })).toBeVisible()
    await front(phone).getByRole('radio').first().tap()
    const told = await front(phone).getByText('正确答案：').locator('..').innerText()
    answers.push(/正确答案：\s*(\w)/.exec(told)?.[1] ?? '')
    if (place < 10) await next.tap()
  }
  return answers
}

/** Learns with the practice questions, and answers all of the exam's rightly. */
export async function passExam(phone: Page, practice: string) {
  await tap(phone, practice)
  const answers = await learn(phone)
  await tap(phone, '返回')
  await tap(phone, '正式考试')
  for (const [place, letter] of answers.entries()) {
    await front(phone)
      .getByRole('radio', { name: `${letter}、` })
      .tap()
    if (place < 9) await tap(phone, '下一题')
  }
  await tap(phone, '提交')
}
