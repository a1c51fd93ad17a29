/*
 * Runs 13 forms through four kinds of trouble, 52 cases in all. Each case fills in a form, taps
 * its button twice and expects one request per tap, with the page still open afterwards. What was
 * written to console.info on the way is then searched for the secrets that were typed. The forms
 * are plain data, so a new one needs only an entry in FORMS, plus a reply for any call that has to
 * succeed before its button is tapped.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { testPhone } from '../testing'

const stoken = btoa(`${'048'.repeat(128)}101234567`)
const CODE = { getCaptcha: { stoken: 'C1', url: 'captcha.svg' }, newGetSms: { stoken }, getSmsByWx: { stoken } }
const questions = [1, 2, 3].map((id) => ({ id, title: `问题 ${id}` }))
/**
 * These replies stay the same in every case, so that filling in a form works whatever trouble is
 * being tried.
 */
const REPLIES = {
  ...CODE,
  isRegister: {},
  getSetQuestion: { data: questions[0] },
  'SafeQuestion/index': { data: questions },
  getPlanner: { err_code: 2, msg: '' },
}

interface Form {
  path: string
  extras?: object
  /** What is typed, by the name of its field; what is tapped, by `true`. */
  steps: Record<string, string | true>
  button: string
}

/**
 * The steps run in the order written here: the captcha result has to be typed before the code is
 * asked for.
 */
const sms = { 请输入运算结果: '12', 获取验证码: true, 请输入验证码: '654321' } as const
/**
 * Both texts are equal to pass the check of the repeat, and the log is searched for this very
 * word.
 */
const passwords = { 请输入新密码: 'after_2', 请确认新密码: 'after_2' }
const FORMS: Form[] = [
  {
    path: 'login/register',
    steps: { 请输入电话号码: '13900000009', 请输入六位以上密码: 'after_2', 请输确认密码: 'after_2', ...sms },
    button: '注册',
  },
  { path: 'login/tel', extras: { userInfo: {} }, steps: { 请输入电话号码: '13900000009', ...sms }, button: '提交' },
  { path: 'login/login', steps: { 请输入电话号码: '13900000009', 请输密码: 'after_2' }, button: '登录' },
  { path: 'login/change_pw', steps: { 请输入旧密码: 'before1', ...passwords }, button: '确认' },
  { path: 'login/set_new_pw', extras: { tk: 'R1', stoken }, steps: passwords, button: '确认' },
  {
    path: 'login/forget_pw',
    steps: { 手机号: '13900000009', 请输入运算结果: '12', 请输入验证码: '654321' },
    button: '找回密码',
  },
  { path: 'setting/suggestion', steps: { 请详细描述您想要提出的意见及建议: '字太小了。' }, button: '提交' },
  { path: 'security/mailbox', steps: { 请填写邮箱: 'wang@example.com' }, button: '提交' },
  {
    path: 'security/phone_number',
    steps: { 请输入旧电话号码: '13900000009', 请输入验证码: '654321' },
    button: '提交',
  },
  { path: 'security/change_num', steps: { 请填写答案: '文三路' }, button: '提交' },
  { path: 'security/sure_num', steps: { 请输入新电话号码: '13900000009', 请输入验证码: '654321' }, button: '确认修改' },
  {
    path: 'realName/index',
    steps: { 请输入您的姓名: '周宁', 请输入您的证件号: '330106199001010011', 常驻地址: true, 确认: true },
    button: '提交',
  },
  { path: 'edit_what', extras: { name: 'nick_name', chinese: '昵称' }, steps: { 未设置: '宁宁' }, button: '保存' },
]

const TROUBLE: [string, object | string | number][] = [
  ['a refusal', { err_code: 1, msg: '请稍后再试' }],
  ['an answer that is none', '<html>'],
  ['an error of the server', 502],
  ['silence', 'timeout'],
]

// Gives console.info back, which each case replaces.
afterEach(() => vi.restoreAllMocks())

test.each(FORMS.flatMap((form) => TROUBLE.map(([name, answer]) => ({ ...form, name, answer }))))(
  'after $name $path can be sent again as it stands, and the log keeps no secret',
  async ({ path, extras, steps, button, answer }) => {
    const log = vi.spyOn(console, 'info').mockReturnValue()
    const phone = testPhone({ store: { my_data: '{"id":7}', public_tk: 'T1' }, replies: { ...REPLIES, '': answer } })
    const page = await phone.visit(`html/common/${path}`, extras)
    await phone.pass(1)
    for (const [name, typed] of Object.entries(steps)) {
      if (typed === true) await page.tap(name)
      else await page.type(name, typed)
      // A step may bring up a dialog, which has to be closed before the next one.
      if (phone.dialogs.has('知道了')) await phone.dialogs.tap('知道了')
    }
    // The second round is the proof that the first failure left the form usable.
    for (let times = 1; times <= 2; times++) {
      // Counted after the steps, so requests for captcha or SMS code don't matter.
      const before = phone.requests.length
      await page.tap(button)
      // What may have arrived goes out again only when the member means it.
      if (phone.dialogs.has('再次提交')) await phone.dialogs.tap('再次提交')
      // Neither none, as from a dead button, nor two, as from a silent repeat.
      expect(phone.requests.length).toBe(before + 1)
      if (phone.dialogs.has('知道了')) await phone.dialogs.tap('知道了')
      // The waiting dialog must have gone too, or it would still cover the form.
      expect([page.isOpen, phone.dialogs.has('请稍候')]).toEqual([true, false])
    }
    expect(`${log.mock.calls}`).not.toMatch(/before1|after_2|654321|330106199001010011|文三路|need_code/)
  },
)
