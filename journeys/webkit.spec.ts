/*
 * Runs the app in WebKit through its driver, with fixtures that start a server, a driver and a
 * phone for each test. One long journey runs twice, the second time against a copy of the app
 * whose first script deletes newer browser features. The shorter tests cover leaving for another
 * site and coming back, a damaged photo, and a page opened while the server is away. Functions
 * given to `run` travel as source text, so they may use only their arguments and what the page
 * itself has.
 */
import { cpSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { hasWebKit } from '../tools/webkit.js'
import { test as base, expect, startServer } from './phone'
import { openWebKit, startDriver, type WebKitPhone } from './webkit'

const test = base.extend<{ isOld: boolean; driver: string; iphone: WebKitPhone }>({
  isOld: [false, { option: true }],
  // Takes the place of the server from `./phone`. Only the older variant gets a folder of its own;
  // otherwise `startServer` receives undefined.
  server: async ({ isOld }, use, test) => {
    const server = await startServer(isOld ? olderApp(test.outputPath('app')) : undefined)
    await use(server)
    await server.stop()
  },
  // biome-ignore lint/correctness/noEmptyPattern: the runner reads the fixtures that one needs out of this pattern
  driver: async ({}, use) => {
    const driver = await startDriver()
    await use(driver.address)
    driver.stop()
  },
  // Needs both others, so it is set up last and torn down first: the session ends while the driver
  // still runs.
  iphone: async ({ driver, server }, use) => {
    const iphone = await openWebKit(driver, server.address)
    await use(iphone)
    await iphone.end()
  },
})

/** The app with a script before it that takes away what older browsers lack. */
function olderApp(folder: string) {
  // A copy in the test's own output folder, because the page is changed next and other tests use
  // the same build.
  cpSync(join(process.env.BUILT!, 'dist'), folder, { recursive: true })
  const page = join(folder, 'index.html')
  // A plain script at the very start of the head runs before any code of the app, which therefore
  // never sees the features that are taken away.
  writeFileSync(page, readFileSync(page, 'utf8').replace('<head>', '<head><script src="./older.js"></script>'))
  // Writes out the source of `takeAway` as a call of itself, so that function can't refer to
  // anything outside its body.
  writeFileSync(join(folder, 'older.js'), `(${takeAway})()`)
  return folder
}

/** What Safari 16.4 lacks, the oldest one that the app runs in. */
function takeAway() {
  // Each entry is an object and the names to delete from it, parted by spaces. The helpers of
  // iterators sit two prototypes above an array's iterator; deleting the global `Iterator` alone
  // would leave them in place.
  const gone: [object, string][] = [
    [URL, 'canParse parse'],
    [AbortSignal, 'any'],
    [Promise, 'withResolvers try'],
    [Object, 'groupBy'],
    [Map, 'groupBy'],
    [Set.prototype, 'union intersection difference symmetricDifference isSubsetOf isSupersetOf isDisjointFrom'],
    [
      Object.getPrototypeOf(Object.getPrototypeOf([].values())),
      'map filter take drop flatMap reduce toArray forEach some every find',
    ],
    [globalThis, 'Iterator ContentVisibilityAutoStateChangeEvent'],
  ]
  for (const [object, names] of gone) for (const name of names.split(' ')) Reflect.deleteProperty(object, name)
  // Removing the constructor doesn't keep the browser from sending the event. This listener is the
  // first on the window and catches it on the way down, so none of the app's gets it.
  addEventListener('contentvisibilityautostatechange', (event) => event.stopImmediatePropagation(), true)
}

test.skip(!hasWebKit(), 'There is no WebKit here.')
test.setTimeout(900_000) // the machine can be busy

for (const isOld of [false, true]) {
  test.describe(isOld ? 'in WebKit without what Safari 16.4 lacks' : 'in WebKit', () => {
    test.use({ isOld })
    test('a member signs in, goes back, chats, pays and sends a picture', async ({ iphone }) => {
      const { tap, leave, go, type, compose, sees, back, run } = iphone
      await leave('同意')
      await leave('开始体验')
      await go('我的', '点击登录或注册')
      await go('点击登录或注册', '忘记密码')
      await type('请输入电话号码', '13800000001')
      await type('请输密码', 'demo123')
      await tap('登录')
      await sees('我的资产')

      for (const [tab, text] of [
        ['首页', '会员单位商城'],
        ['服务', '企业展示'],
        ['铃果', '汇谈'],
        ['体验', '加入理事会'],
        ['我的', '我的资产'],
      ]) {
        await go(tab, text)
      }

      await go('我的资产', '现金资产')
      await go('数字资产', '数字权证')
      await back()
      await sees('现金资产')
      await back()
      await sees('每日签到')

      await tap('铃果')
      await go('汇谈', '李强')
      await go('李强', '早上好！')
      await type('消息', '你好')
      await go('发送', '你好')
      await tap('消息')
      // Reads the field itself, because what is typed in a textarea isn't part of the page's text.
      const typed = () => run(() => document.querySelector<HTMLTextAreaElement>('[aria-label=消息]')?.value)
      // These are the code points of 你 and 好. The word is still being composed when 发送 is tapped,
      // so the letters go out as they stand, such as "u4f60", and the field must be empty
      // afterwards.
      for (const word of ['4f60', '597d']) {
        await compose(word)
        await go('发送', `u${word}`)
        expect(await typed()).toBe('')
      }
      await go('更多', '红包')
      await go('红包', '发送沐辰币')
      await type('金币', '8')
      await type('祝福语', '新年好')
      await tap('发送沐辰币')
      for (const digit of '123456') await tap(digit)
      await sees('恭喜发财新年好')
      await back()
      await back()

      await tap('我的')
      await go('举报', '举报列表')
      await go('添加举报', '上传图片')
      await type('举报的标题', '虚假宣传')
      await type('举报的内容', '承诺保本')
      // Has to come before the tap, which would otherwise open a chooser that the driver can't
      // serve.
      await run(choosesPicture)
      await tap('请上传图片')
      await tap('提交举报')
      await go('虚假宣传', '举报详情')
      // Counts pictures only on the page that can be reached; those below it are inert.
      await expect.poll(() => run(() => document.querySelectorAll('#pages > :not([inert]) img').length)).toBe(1)
    })
  })
}

test('in WebKit who comes back from another site finds what the app wrote last', async ({ iphone, server }) => {
  const { run, visit } = iphone
  const read = (key: string) => run((name) => window.pageHost?.store.get(name), key)
  await expect.poll(() => run(() => 'pageHost' in window)).toBe(true)
  // The note is written at the last moment, while other writes are queued, so it survives only if
  // the store finishes what it was given as the page goes.
  await run(() => {
    const { store } = window.pageHost
    setInterval(() => store.set('draft', `${Math.random()}`)) // some write is always under way
    addEventListener('pagehide', () => store.set('note', '最后一句'))
  })
  await visit('about:blank')
  await visit(server.address)
  await expect.poll(() => read('note')).toBe('最后一句')
})

test('in WebKit a form outlasts a visit to another site, but not another window that had the phone', async ({
  iphone,
}) => {
  const { back, leave, run, type, visit } = iphone
  const form = 'html/common/login/forget_pw'
  const written = () => run(() => document.querySelector<HTMLInputElement>('[placeholder=手机号]')?.value)
  await leave('同意')
  // `void` keeps the promise from being returned, since the driver would wait for it.
  await run((path) => void window.pageHost.open(path, 'form'), form)
  await type('手机号', '13800000001')
  await visit('about:blank')
  await back()
  await new Promise((go) => setTimeout(go, 3000)) // a window that starts anew does so by now
  expect(await written()).toBe('13800000001')

  // Plays a leave and a return with a different `window` entry at each, as if another window had
  // been open in between. The form must then be gone.
  await run(() => {
    localStorage.setItem('window', 'another')
    dispatchEvent(new PageTransitionEvent('pagehide', { persisted: true }))
    localStorage.setItem('window', 'a third')
    dispatchEvent(new PageTransitionEvent('pageshow', { persisted: true }))
  })
  // A missing field comes back as null, while one that is merely empty would give '' and not pass.
  await expect.poll(written).toBeNull()
})

test('in WebKit a photo that was cut off is refused, not sent all white', async ({ iphone }) => {
  const { leave, run, sees, tap } = iphone
  await leave('同意')
  await run(() => void window.pageHost.open('html/common/complaint/add', 'form'))
  await run(choosesPicture, true)
  await tap('请上传图片')
  await sees('手机无法读取这张图片，请换一张')
})

test('in WebKit a page whose code did not come opens once the server is back', async ({ iphone: { run }, server }) => {
  await expect.poll(() => run(() => 'pageHost' in window)).toBe(true)
  // Each poll opens the page anew, so a first failure must not be remembered as final.
  const opens = () => run(() => window.pageHost.open('html/common/notice/list', 'notices'))
  await server.stop()
  expect(await opens()).toBe(false)
  await server.start()
  await expect.poll(opens).toBe(true)
})

/** The chooser of files can't be reached from here: this picture is chosen at once, where the browser would open it. */
async function choosesPicture(isCutOff?: boolean) {
  let picture = await (await fetch('./static/img/headimg/5.png')).blob()
  // Half the bytes of a JPEG still start like a proper picture and keep its type, so only decoding
  // can show that the rest is missing.
  if (isCutOff) {
    const canvas = new OffscreenCanvas(900, 900)
    canvas.getContext('2d')!.drawImage(await createImageBitmap(picture), 0, 0, 900, 900)
    const photo = await canvas.convertToBlob({ type: 'image/jpeg' })
    picture = photo.slice(0, photo.size / 2, photo.type)
  }
  // An ordinary function, because `this` has to be the input that was clicked. It stays in force
  // until the page is loaded again.
  HTMLInputElement.prototype.click = function () {
    // A browser opens its chooser only in answer to a tap; without this check the test would pass
    // where a phone does nothing.
    if (!navigator.userActivation.isActive) return
    // The files of an input accept only a FileList, and a DataTransfer is the way to make one.
    // Setting them sends no event, hence the `change` below.
    const chosen = new DataTransfer()
    chosen.items.add(new File([picture], 'chosen', { type: picture.type }))
    this.files = chosen.files
    this.dispatchEvent(new Event('change'))
  }
}
