/*
 * Checks the company profile on a simulated phone: the two views, both editors and the industry
 * picker. The cases open a page with replies named by server action, then look at its text,
 * toasts, events and the fields sent. Where the outcome has to differ from one request to the
 * next, replies come from a list that is used up in order.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

/**
 * There is no district, which the joined address must bear. The industry, 1 and 101, isn't in
 * `tree`, so a saved 101 can't have come from the picker.
 */
const data = {
  company_name: '砚汀仪器',
  oper_name: '王芳',
  contact: '李强',
  province: '浙江省',
  city: '杭州市',
  addr: '文三路',
  industry_name: '仪器制造',
  industry_parent_id: 1,
  industry_id: 101,
  licence_img: 'upload/1.svg',
}
const store = { vbqw_tk: 'T208001' }
const tree = [
  { id: 2, industry_name: '信息技术', children: [{ id: 201, parent_id: 2, industry_name: '软件服务' }] },
  { id: 3, industry_name: '农林牧渔', children: [{ id: 301, parent_id: 3, industry_name: '渔业' }] },
]

test.each([
  ['html/vbqw/legalPerson/companyInfo', '公司地址:浙江省杭州市文三路'],
  ['html/vbqw/enterprise_info/index', '公司地址:文三路'],
])('%s reads "%s"', async (path, words) => {
  const phone = testPhone({ store, replies: { 'BaseMyCompany/index': { data } } })
  expect((await phone.visit(path)).text).toContain(words)
})

test('without a network nothing is asked for until the member tries again', async () => {
  const phone = testPhone({ store, network: 'none', replies: { 'BaseMyCompany/index': { data } } })
  const page = await phone.visit('html/vbqw/legalPerson/companyInfo')
  // A toast and no request at all: the network is checked before anything is asked.
  expect([phone.requests, phone.toasts]).toEqual([[], ['无可用网络，请检查网络设置']])
  phone.device.network = 'wifi'
  await page.tap('重新加载')
  expect(page.text).toContain('砚汀仪器')
})

const EDITOR = 'html-vbqw-enterprise_info-edit'

test('saving keeps the industry, and the texts travel in the address as long as they fit', async () => {
  // One outcome for each of the four saves: a lost reply, a refusal, and two that succeed.
  const outcomes = ['lost', { err_code: 1, msg: '您没有该权限' }, { msg: '保存成功' }, { msg: '保存成功' }]
  const phone = testPhone({
    store,
    replies: {
      'BaseMyCompany/index': { data },
      'BaseMyCompany/update': () => outcomes.shift()!,
      'EnterpriseIndustry/index': { data: tree },
    },
  })
  const info = await phone.visit('html/vbqw/enterprise_info/index')
  await info.tap('编辑')
  const page = phone.screen(EDITOR)
  await page.tap('保存')
  await phone.insist(page, '保存')
  await phone.dialogs.tap('知道了')
  // Nobody has opened the picker yet, but the industry goes along. `tel`, which the profile lacks,
  // goes as an empty text.
  expect(phone.requests.at(-1)?.fields).toMatchObject({
    tk: 'T208001',
    oper_name: '王芳',
    tel: '',
    industry_parent_id: '1',
    industry_id: '101',
  })

  await phone.pass(1)
  await page.tap('所属行业')
  const panel = phone.screen('selectIndustry.html')
  await panel.tap('信息技术')
  await panel.tap('软件服务')
  // Choosing a child closes the panel and writes the child's name into the field.
  expect([panel.isOpen, page.field('所属行业').value]).toEqual([false, '软件服务'])

  const sent: (string | undefined)[] = []
  const { call } = phone.device
  // Wrapped after the lost and the refused save, so `sent` holds just the two that follow. The
  // request still goes on to the former `call`.
  phone.device.call = (request) => {
    if (request.url.includes('/update/')) sent.push(request.method)
    return call(request)
  }
  await page.tap('保存')
  // 1800 characters at nine encoded signs make 16200, above the editor's limit of 8000, so the
  // next save can't use the address.
  await page.type('请输入团队介绍', '长'.repeat(1800))
  await page.tap('保存')
  expect(sent).toEqual(['GET', 'POST'])
  expect(phone.requests.filter(({ to }) => to.endsWith('update')).at(-1)?.fields).toMatchObject({
    industry_parent_id: '2',
    industry_id: '201',
    team_introduction: '长'.repeat(1800),
  })
})

test('documents go under their numbers, also two for one', async () => {
  const phone = testPhone({ store, replies: { 'BaseMyCompany/index': { data }, 'BaseMyCompany/update': {} } })
  const page = await phone.visit('html/vbqw/enterprise_info/edit')
  await page.tap('[下载]')
  expect(phone.toasts).toEqual(['您须先上传该文件才能下载！'])
  // Two documents bear this label, and each has an element to download and one to send. Index 3 is
  // thus the sending one of `id_card_back`, and the sibling before it downloads.
  const send = page.element.querySelectorAll<HTMLElement>('[aria-description="身份证(反面)"]')[3]
  for (const text of ['1', '2']) {
    phone.device.pictures = [new Blob([text], { type: 'image/jpeg' })]
    send.click()
    await phone.pass()
  }
  await page.tap('保存')
  const { fields } = phone.requests.at(-1)!
  // Choosing twice leaves one file under `3`, not two.
  expect(Object.entries(fields).filter(([, value]) => value instanceof Blob)).toMatchObject([['3', {}]])

  // What was saved just now can be fetched, though the page doesn't start over.
  phone.replies['BaseMyCompany/index'] = { data: { ...data, id_card_back: 'upload/9.jpg' } }
  phone.replies['upload/9.jpg'] = 'a picture'
  ;(send.previousElementSibling as HTMLElement).click()
  await phone.pass()
  expect(phone.requests.at(-1)?.to).toBe('upload/9.jpg')
})

test('a profile that did not come is no empty one to save', async () => {
  const outcomes = ['lost', { data }]
  const phone = testPhone({ store, replies: { 'BaseMyCompany/index': () => outcomes.shift()! } })
  const page = await phone.visit('html/vbqw/enterprise_info/edit')
  // Saving now would replace the stored profile with empty texts, so there is no button until a
  // load succeeds.
  expect(page.has('保存')).toBe(false)
  await page.tap('点击重试')
  expect(page.has('保存')).toBe(true)
})

test('the older editor replaces a document, tells the page that shows the profile, and goes back', async () => {
  const phone = testPhone({
    store,
    replies: {
      'BaseMyCompany/index': { data: [data] },
      'BaseMyCompany/update': { msg: '保存成功' },
      'EnterpriseIndustry/index': ({ search }) => ({ data: search ? tree.slice(1) : tree }),
    },
  })
  // The older editor fires at this fixed id, so the view has to be open under it to hear of the
  // change.
  await phone.visit('html/vbqw/legalPerson/companyInfo', {}, { id: 'companyInfo.html' })
  const page = await phone.visit('html/vbqw/legalPerson/editCompanyInfo')
  await phone.pass(1)
  await page.tap('所属行业')
  const panel = phone.screen('/app/legalPerson/selectIndustry.html')
  await panel.type('搜索行业', '渔')
  await panel.tap('渔业')
  // The search leaves one branch of `tree`. Its child is reported together with the parent, 301
  // with 3, because a profile keeps both.
  expect(phone.events.at(-1)?.payload).toEqual({ data: { pid: 3, pn: '农林牧渔', cid: 301, cn: '渔业' } })

  const choose = page.element.querySelectorAll<HTMLElement>('[aria-description="公司logo"]')[1]
  // Two files for the logo, one after the other; the later has to win.
  for (const name of ['old.png', 'new.png']) {
    phone.device.documents = [new File(['1'], name)]
    choose.click()
    await phone.pass()
  }
  await page.tap('保存')
  const { base, fields } = phone.requests.findLast(({ to }) => to.endsWith('update'))!
  // Here the logo goes under its field name instead of a number.
  expect([base, (fields.enterprise_logo as File).name]).toEqual(['website_url', 'new.png'])
  expect([phone.events.at(-1), page.isOpen]).toMatchObject([{ to: 'companyInfo.html', event: 'renderTpl' }, false])
})
