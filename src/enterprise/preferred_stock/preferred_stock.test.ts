/*
 * Drives the pages for issuing preferred stock on a simulated phone. Each case names replies by
 * server action, opens a page, taps it as a member would, and compares what is shown with the
 * requests that went out. Replies written as functions are read at request time, so a case can
 * change the outcome between two taps.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const funds = (name: string) => `html/vbqw/enterService/enterMall/getFunds/${name}`
/**
 * The usual id of the review screen: its path with hyphens for slashes.
 */
const PUBLISH = funds('publish').replaceAll('/', '-')
const picture = () => new Blob(['1'], { type: 'image/jpeg' })

test('an issue is sent with line breaks as its only markup; its review opens when the server says these very words', async () => {
  let reply: object | 'lost' = { err_code: 0, msg: '已保存' }
  const phone = testPhone({ replies: { issueFirstStock: () => reply, noPassFile: {} } })
  const page = await phone.visit(funds('index'))
  const submit = async () => {
    await page.tap('提交')
    await phone.pass(3500)
  }
  /** Their labels share an id here. */
  const write = (place: number, text: string) => {
    const area = page.element.querySelectorAll('textarea')[place]
    area.value = text
    // Setting `value` by script fires no event, so the form would not hear of the new text without
    // this.
    area.dispatchEvent(new Event('input', { bubbles: true }))
  }
  const [INTRODUCTION, HISTORY, PLANS] = [3, 4, 5]
  write(INTRODUCTION, '字'.repeat(49))
  await submit()
  // A line break counts with its markup.
  write(INTRODUCTION, `<b>${'字'.repeat(42)}\n`)
  // Typed, the text has 46 characters, which is too few; as markup it has 9 + 42 + 4 = 55 and
  // passes. The next complaint is therefore about the history.
  await submit()
  write(HISTORY, '字'.repeat(50))
  write(PLANS, '字'.repeat(50))
  await submit()
  expect(phone.toasts).toEqual(['公司简介不能少于50字', '发展历程不能少于50字', '已保存'])
  expect(phone.requests[0].fields.company_intro).toBe(`&lt;b&gt;${'字'.repeat(42)}<br>`)
  // Nobody issues the same shares with the next tap.
  await submit()
  // Still the one request from the save before: the two refused attempts and this repeated tap
  // sent nothing.
  expect(phone.requests).toHaveLength(1)
  for (const place of [INTRODUCTION, HISTORY, PLANS]) write(place, '字'.repeat(50))
  reply = 'lost'
  await submit()
  // After a lost reply nobody knows whether the shares were issued, so the dialog points to the
  // list of projects and the form stays the one open screen.
  expect([phone.dialogs.text, phone.open.length]).toEqual([expect.stringContaining('我的项目'), 1])
  reply = { err_code: 0, msg: '项目发行成功,等待审核' }
  await phone.insist(page, '提交')
  expect(phone.open.at(-1)).toBe(PUBLISH)
  // The form hands over no project id, so the review asks with an empty one.
  expect(phone.requests.at(-1)?.fields.id).toBe('')
})

test.each([
  [0, /提交.*资料提交成功.*待审核.*通过/],
  [1, /提交.*审核.*协议审核已受理.*通过.*同意/],
  [2, /提交.*审核.*协议审核已受理.*未通过.*同意/],
])('the review of an issue in state %i shows how far it is', async (status, steps) => {
  const replies = { ProjectList: { data: [{ id: 7, project_name: '优先股', is_verify: status }] } }
  const phone = testPhone({ replies: { ...replies, noPassFile: { data: { verify_advice: '同意' }, status } } })
  await (await phone.visit(funds('prolist'))).tap('优先股')
  const id = phone.open.at(-1) as string
  // From the list, the screen's id ends in the project's own, `-7`, which keeps it apart from the
  // one that the form opens.
  expect(id).not.toBe(PUBLISH)
  expect(phone.requests.at(-1)?.fields.id).toBe('7')
  expect(phone.screen(id).text).toMatch(steps)
})

test('one agreement is sent, and the pictures for the others stay', async () => {
  const agreement = (id: number) => ({ id, is_verify: 2, type_name: `协议${id}`, finish_agreement_url: [] })
  const phone = testPhone({
    store: { vbqw_tk: 'T208001' },
    replies: { getInvestmentAgreement: { data: [agreement(1), agreement(2)] }, protocolUpload: {} },
  })
  const page = await phone.visit(funds('sign_agreement'))
  const cards = page.element.querySelectorAll<HTMLElement>('section.pictures')
  for (const card of cards) {
    // The simulated picker hands out what is set here, so each card gets a picture of its own.
    phone.device.pictures = [picture()]
    card.querySelector<HTMLElement>('.add')?.click()
    await phone.pass()
  }
  await page.tap('确认上传')
  // The tap sent the first agreement and emptied its card; the second keeps its picture for a
  // later sending.
  expect([...cards].map((card) => card.querySelectorAll('img').length)).toEqual([0, 1])
})

test('only an agreement that has not passed can be sent, with its new pictures, and stays after a broken line', async () => {
  let answer: object | number = 502
  const agreement = (id: number, is_verify: number) => ({
    id,
    is_verify,
    type_name: `协议${id}`,
    download: null,
    finish_agreement_url: ['a.jpg'],
  })
  const phone = testPhone({
    store: { vbqw_tk: 'T208001', public_tk: 'S1' },
    replies: {
      getInvestmentAgreement: { data: [agreement(1, 1), agreement(2, 2)] },
      protocolUpload: () => answer,
    },
  })
  await phone.blankPage('opener')
  const page = await phone.visit(funds('sign_agreement'), {}, { opener: 'opener' })
  // Two agreements, yet one upload button: the one in state 1 has passed and can't be sent again.
  expect(page.buttons.filter((name) => /上传|图片/.test(name))).toEqual(['查看图片1', '上传凭证', '确认上传'])
  const send = async () => {
    await page.tap('确认上传')
    if (phone.dialogs.has('再次提交')) await phone.dialogs.tap('再次提交')
    if (phone.dialogs.has('知道了')) await phone.dialogs.tap('知道了')
    await phone.pass(3500)
  }
  // Nothing new is chosen yet, and the stored `a.jpg` doesn't count, so this ends in the first
  // toast.
  await send()
  phone.device.pictures = [picture()]
  await page.tap('上传凭证')
  await send()
  // No picture is chosen again before the next sending. That it succeeds shows that the one from
  // the failed attempt was kept.
  answer = { msg: '上传成功' }
  await send()
  await page.tap('下载')
  expect(phone.toasts).toEqual(['请选择图片再上传', '上传成功', '资源不存在'])
  const { fields } = phone.requests.find(({ to }) => to.endsWith('protocolUpload'))!
  expect([fields.id, fields.public_tk]).toEqual(['2', undefined])
  // One event in all: the failed attempt must not make the opener reload.
  expect(phone.events).toMatchObject([{ to: 'opener', event: 'reload' }])
  expect(page.has('删除')).toBe(false)
})
