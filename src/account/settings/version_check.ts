/** Asks the server for the current version of the app, and fetches it when the member agrees or has to. */
import { ref } from 'vue'
import { type Page, usePage } from '../../common/page'
import { downloaded, STATE } from '../../common/runtime/downloads'
import { callOrigins, settings } from '../../common/shared/settings'
import { dirs } from '../../common/text/file_names'
import { random } from '../../common/text/random'
import { phone } from '../../platform/current'
import type { ServiceFailure } from '../../platform/host'

/** What the server says of the current version. */
export interface Release {
  /** "1.2.3" */
  banben: string
  /** 0: the member is asked; anything else: the update has to be. */
  state: number | string
  /** What comes, on Android and on other systems; see `KINDS`. */
  type: number | string
  ios: number | string
  /** Of the package, the installer or the page in the store. */
  url: string
  /** What is new, as HTML. */
  content?: string
  /** The same for the page that tells the installed version. */
  data?: { content?: string }
}

/** By the server's numbers. Any other one is a package of pages, which replaces those that are installed. */
const KINDS: Record<string, 'nothing' | 'program' | undefined> = { 1: 'nothing', 2: 'program' }

const DOWNLOADING = '下载中...请勿退出'

/** The current version. Nothing when no answer came, which nobody needs to know. */
export async function askForRelease({ ask }: Page, { wait = false } = {}): Promise<Release | undefined> {
  const action = phone.system === 'ios' ? 'iosUpdate' : 'update'
  const how = { method: 'GET', bare: true, timeout: 10_000, texts: {}, wait } as const
  const release = await ask(`${settings.sappUrl}/tavoapp/VersionUpdate/${action}`, { edition: 1 }, how)
  return release ? (release as unknown as Release) : undefined
}

/** Above 0 when the first version is newer: 3.0 than 2.10, 2.10 than 2.9. 2.0 is the same as 2. */
function compared(one: string, other: string) {
  const [left, right] = [one, other].map((version) => `${version}`.split('.').map(Number))
  const differences = Array.from(
    { length: Math.max(left.length, right.length) },
    (_, place) => (left[place] || 0) - (right[place] || 0),
  )
  return differences.find(Boolean) ?? 0
}

/**
 * The whole address of a program. There is none for one that comes neither over https nor from the app's own server:
 * others could change it on the way.
 */
function safeAddress(address: string) {
  if (!URL.canParse(address, settings.sappUrl)) return undefined
  const { protocol, origin, href } = new URL(address, settings.sappUrl)
  return protocol === 'https:' || callOrigins().has(origin) ? href : undefined
}

/** `const { update, check } = useVersionCheck()`, and in the page `<UpdatePanel v-if="update" v-bind="update" />`. */
export function useVersionCheck() {
  const page = usePage()
  const { ended, fire, showAlert, showConfirm, toast } = page
  /** What the panel shows while an update is under way. */
  const update = ref<{ percent: number; text: string; notes: string }>()
  const tell = (change: Partial<typeof update.value>) => Object.assign(update.value ?? {}, change)

  /** Shows the panel. The shell covers its tab bar meanwhile. */
  function begin({ content = '' }: Release) {
    update.value = { percent: 0, text: DOWNLOADING, notes: content }
    fire('opener', 'update')
  }
  /** However an update ends, the app can be used again. */
  function end() {
    if (update.value) fire('opener', 'close_mask')
    update.value = undefined
  }
  ended.addEventListener('abort', end)

  /** Gives the path of the file once it is there, or the status that came in its place. */
  async function download(address: string, filename: string): Promise<{ filename?: string; status: number }> {
    const url = safeAddress(address)
    if (!url) return { status: 0 }
    return downloaded(url, ended, {
      filename,
      isForNow: true,
      heard({ state, share }) {
        if (state === STATE.receiving) tell({ percent: Math.trunc(share * 100), text: DOWNLOADING })
      },
    })
  }

  /** True when it is installed; otherwise the member has been told why not. */
  async function install(path: string) {
    tell({ text: '安装中...请勿退出' })
    const file = (await phone.files.read(path)) as Blob
    const failure: ServiceFailure | undefined = await phone.install(file).then(
      () => undefined,
      (error) => error,
    )
    await phone.files.delete(path)
    if (failure) await showAlert(JSON.stringify({ code: failure.code, message: failure.message }))
    return !failure
  }

  /** Replaces the pages of the app, which then starts anew. */
  async function takePackage(url: string) {
    tell({ text: `更新文件...\n${DOWNLOADING}` }) // until some of it has come
    const { filename: path, status } = await download(url, `${dirs().doc}cache/${random()}.wgt`)
    if (!path || status !== 200) return toast('下载wgt失败！')
    toast('下载成功!')
    if (!(await install(path))) return
    await showAlert('应用资源更新完成！')
    phone.restart()
  }

  /** Replaces the whole app: on Android by its installer, elsewhere in the store. */
  async function takeProgram(url: string) {
    await showAlert('A new version is ready to install.', { title: '请升级', button: '确定' })
    if (phone.system !== 'android') return phone.openAddress(url)
    const { filename: path, status } = await download(url, `${dirs().doc}download/`)
    if (!path || status !== 200) return showAlert(`Download failed: ${status}`)
    await install(path)
  }

  async function take(release: Release) {
    begin(release)
    const kind = KINDS[`${phone.system === 'android' ? release.type : release.ios}`]
    if (compared(release.banben, phone.version) > 0 && kind !== 'nothing') {
      await (kind === 'program' ? takeProgram : takePackage)(release.url)
    }
    end()
  }

  return {
    update,
    /** `answered` runs once, before any question, also when no answer came. */
    async check(answered?: () => unknown) {
      const release = await askForRelease(page, { wait: true })
      answered?.()
      if (!release?.banben || !compared(release.banben, phone.version)) return
      const isOffered = `${release.state}` === '0'
      if (isOffered && !(await showConfirm('是否现在就更新', { title: '检测到新版本' }))) return
      await take(release)
    },
  }
}
