/*
 * Sends the same kind of change three times, for subjects 1, 2 and 1 again, while each answer gets
 * lost. Every entry of the table gives a page, its call, what it opens with and how to send. One
 * loop drives them all and notes when the member is asked before sending.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../testing'

type Screen = Awaited<ReturnType<ReturnType<typeof testPhone>['visit']>>

/**
 * These values are the same in each round, so only the `id` added to them tells the cards apart.
 */
const FORM = { bank_province: '浙江省', bank_city: '杭州市', open_bank: '文三路支行', card_mobile: '13800000001' }

/** The page opens with what it is about; `send` sends that. */
const SENDING: Record<
  string,
  [
    path: string,
    call: string,
    extras: (which: number) => object,
    send: (page: Screen, which: number) => Promise<unknown>,
  ]
> = {
  'a sign-in at a meeting': [
    'html/common/meeting/meeting_now/detail',
    'meetSign',
    () => ({ type_id: 200, meeting_id: 18, list_type: 0 }),
    (page, which) => page.fire('scaned', { data: `sign:${which}` }),
  ],
  'a bank card': [
    'html/common/money/edit_card',
    'edit_card',
    (id) => ({ d: { ...FORM, id }, type: 0 }),
    (page) => page.tap('保存信息'),
  ],
  'a remark on an approval': [
    'html/vbqw/legalPerson/approval/detail',
    'remark',
    () => ({ did: 5, person_type: '2' }),
    async (page, which) => {
      // The page opens with the same `did` each time, so this text is what differs between rounds.
      await page.type('说点什么', `第${which}条`)
      await page.tap('提交评论')
    },
  ],
}

test.each(Object.entries(SENDING))(
  '%s is asked about when it is the same, and not when it is another one',
  async (_, [path, call, extras, send]) => {
    const phone = testPhone({
      store: { vbqw_tk: 'T1' },
      replies: { show: { data: [{ id: 5, resolution_type_id: 2 }] }, remarks: {}, [call]: 'lost' },
    })
    const asked: boolean[] = []
    for (const which of [1, 2, 1]) {
      const page = await phone.visit(path, extras(which))
      await send(page, which)
      // Noted before the tap below, which answers the dialog: 取消 declines the repeat, 知道了
      // dismisses the box shown otherwise.
      asked.push(phone.dialogs.has('再次提交'))
      await phone.dialogs.tap(asked.at(-1) ? '取消' : '知道了')
      if (page.isOpen) phone.phone.pages.close(phone.phone.pages.all().at(-1)!)
      await phone.pass(2000)
    }
    expect(asked).toEqual([false, false, true])
  },
)
