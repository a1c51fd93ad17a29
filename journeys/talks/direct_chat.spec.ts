/*
 * Covers the second chat list, where 王芳 and 周宁 become friends, exchange texts, pictures, sound and
 * coins, and share a group. Both lists are opened first, since the request is fired into the page
 * on 周宁's phone and answered on 王芳's. A second test breaks the session and then the server under
 * one member, and counts the messages afterwards.
 */
import type { Page } from '@playwright/test'
import { back, button, expect, front, open, pay, row, test } from '../phone'
import { allSaid, humming, listen, say, sendPicture, speak, talk } from './talking'

test.use({ launchOptions: humming })

const LIST = 'html/common/message'

/**
 * Takes the last match, as an earlier 确定 may still be in the page.
 */
const yes = (phone: Page) => phone.getByRole('button', { name: '确定', exact: true }).last().tap()

/**
 * The list opens with a start button that has to be tapped before the rows can be used.
 */
async function openList(phone: Page) {
  await open(phone, LIST)
  await button(phone, '开始使用').tap()
}

/** What the wallet says that somebody has. */
const coinsOf = (phone: Page) =>
  phone.evaluate(async () => {
    const body = new URLSearchParams({ public_tk: window.pageHost.store.get('public_tk') ?? '' })
    return Number((await (await fetch('sapp/chat/Index/mcb', { method: 'POST', body })).json()).mcb ?? 0)
  })

test('two members become friends, talk over lines of their own, and lose nothing while one is away', async ({
  member: wang,
  zhou,
  server,
}) => {
  await openList(wang)
  await openList(zhou)
  await expect(front(zhou)).toContainText('暂无聊天记录')

  // The request is made in the main chat, and rings here.
  await zhou.evaluate(() =>
    window.pageHost.fire('html-common-message', 'add_friend', { data: { ftk: 'F1001', leave_msg: '我是周宁' } }),
  )
  await button(wang, '新朋友').tap()
  await expect(front(wang)).toContainText('我是周宁')
  await button(wang, '同意').first().tap()
  await yes(wang)
  await expect(front(wang)).toContainText('最近添加周宁')
  await back(wang)

  await row(wang, /^周宁/).tap()
  await say(wang, '你好！\n<b>很高兴</b>认识你')
  await row(zhou, /^王芳 你好/).tap()
  await expect(talk(zhou)).toContainText('<b>很高兴</b>认识你')
  await say(zhou, '我也很高兴')
  await expect(talk(wang)).toContainText('我也很高兴')
  // Runs once in each direction, so both phones send and receive a picture and a clip.
  for (const [one, other] of [
    [wang, zhou],
    [zhou, wang],
  ]) {
    await sendPicture(one)
    await expect(talk(other).getByRole('button', { name: '图片' }).last()).toBeVisible()
    // Listening for the request starts before the clip is recorded; if it started after `listen`,
    // the request could already be over.
    const clip = other.waitForRequest(/\.amr$/)
    await speak(one, 2)
    await listen(other)
    const { pathname } = new URL((await clip).url())
    // Fetched again outside the browser, to see that the stored file begins with the AMR header
    // and doesn't merely carry the ending.
    expect(await (await fetch(new URL(pathname, server.address))).text()).toMatch(/^#!AMR\n/)
    // `speak` has switched the input to voice; this brings back the text field.
    await button(one, '文字').tap()
  }
  // One picture sent and one received, each shown once.
  await expect(talk(wang).getByRole('button', { name: '图片' })).toHaveCount(2)

  // Both balances are read before the gift, because the check below compares with them and not
  // with fixed amounts.
  const [before, had] = [await coinsOf(wang), await coinsOf(zhou)]
  await button(wang, '更多').tap()
  await button(wang, '红包').tap()
  await front(wang).getByLabel('沐辰币', { exact: true }).fill('8')
  await button(wang, '发送沐辰币').tap()
  await pay(wang, '123456')
  await button(zhou, '恭喜发财 沐辰币').tap()
  await button(zhou, '立即领取').tap()
  // Both notices are awaited before the balances are read again, so the coins have moved by then.
  await expect(talk(zhou)).toContainText('您领取了芳芳的红包')
  await expect(talk(wang)).toContainText('领取了您的红包')
  // The 8 coins leave one wallet and reach the other in full: with 100 and 50 before, 92 and 58
  // would be right.
  expect([await coinsOf(wang), await coinsOf(zhou)]).toEqual([before - 8, had + 8])

  // A group with both.
  await back(wang)
  await button(wang, '菜单').tap()
  await wang.getByText('群组', { exact: true }).last().tap()
  await row(wang, '理财交流群').tap()
  await button(wang, '详细信息').tap()
  await button(wang, '邀请').tap()
  await wang.getByPlaceholder('搜索好友').fill('周宁')
  await front(wang).getByRole('checkbox', { name: '周宁' }).tap()
  await button(wang, '确定').tap()
  await back(wang)
  await say(wang, '欢迎加入')
  await back(zhou)
  await row(zhou, /^理财交流群【群聊】/).tap()
  await expect(talk(zhou)).toContainText('欢迎加入')
  await say(zhou, '谢谢邀请')
  await expect(talk(wang)).toContainText('谢谢邀请')
  await back(wang)
  // The group was opened from the list of groups, so it takes two steps to get back to the chats.
  await back(wang)
  await row(wang, /^周宁/).tap()

  // 周宁 leaves, and comes back to all that was said.
  await back(zhou)
  const texts = Array.from({ length: 5 }, (_, i) => `离开后的第${i + 1}句`)
  for (const text of texts) await say(wang, text)
  // 周宁 has stayed on the list this time, so the row must take the last text and the count of 5
  // without being opened anew.
  await row(zhou, /^王芳 离开后的第5句 .* 5 条未读$/).tap()
  await expect(talk(zhou).getByText('离开后的第')).toHaveText(texts)
})

test('a session that runs out and a new start of the server lose and double nothing', async ({ member, server }) => {
  await openList(member)
  await row(member, /^李强/).tap()
  await expect(talk(member)).toContainText('我在这里也能收到消息')
  const field = front(member).getByLabel('消息')
  /** Sends it as often as it takes: whatever wasn't taken stands in the field again. */
  const insist = (text: string) =>
    expect(async () => {
      // Taps only while the text still stands in the field. Once it has been taken the field is
      // empty, and a further tap would risk sending it twice.
      if ((await field.inputValue()) === text) await button(member, '发送').tap()
      // The short limit lets the next attempt begin after a second instead of using up the time of
      // the test.
      await expect(talk(member)).toContainText(text, { timeout: 1000 })
    }).toPass()

  await server.session('expire')
  await field.fill('过期时写的')
  await button(member, '发送').tap()
  await expect(member.getByRole('status').filter({ hasText: '连接断开，请重试' })).toBeVisible()
  await expect(field).toHaveValue('过期时写的')
  await insist('过期时写的')

  await server.stop()
  await field.fill('没有网络时写的')
  await button(member, '发送').tap()
  await expect(field).toHaveValue('没有网络时写的')
  await server.start()
  await insist('没有网络时写的')
  await expect(field).toHaveValue('')
  const said = await allSaid(member)
  // The message from before the trouble is counted too, so history that is loaded twice would show
  // as three pieces.
  for (const text of ['我在这里也能收到消息', '过期时写的', '没有网络时写的']) expect(said.split(text)).toHaveLength(2)
})
