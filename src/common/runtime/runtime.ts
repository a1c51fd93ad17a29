/** The operations that pages know by fixed names, on top of what every page has. New screens take `usePage()`. */
import { phone } from '../../platform/current'
import type { PageView } from '../../platform/host'
import { networkInfo } from '../network'
import { NOWHERE } from '../opening'
import { type Page, usePage } from '../page'
import { dump } from '../server/log'
import type { Reply } from '../server/reply'
import type { FailureKind } from '../server/server'
import { sessionToken } from '../server/session'
import * as storage from '../shared/storage'
import { code2 } from '../text/code2'
import { dateTime, getMonthBeforeFormatAndDay } from '../text/dates'
import { dirs, fileExtInfo, fileInfo } from '../text/file_names'
import type { Fields } from '../text/form_body'
import { random } from '../text/random'
import * as classes from './classes'
import { pageMask } from './create_mask'
import { beep, call, devices, OS, vibrate } from './device_actions'
import * as lists from './lists'
import { pageDevice } from './page_device'
import { pageForm } from './page_form'
import { pageTavo } from './tavo'

type ErrCallback = (response: { status: number; responseText: string }, kind: FailureKind, detail: string) => void

/** Take it when the component is set up, like `usePage()`. */
export const useRuntime = () => runtimeOf(usePage())

export function runtimeOf(page: Page) {
  const { view, toast } = page

  /** Relative to this page, or from the root with a "/" in front, or a web address. */
  const wholeAddress = (url: string) =>
    !url || /^[a-z][a-z\d+.-]*:/i.test(url)
      ? url
      : new URL(url, `http://page/${view.path}`).href.slice('http://page/'.length)

  /** Both have to be there; the member is told when one isn't. */
  function leadsSomewhere(url: string, id: string) {
    if (!url || !id) toast(NOWHERE)
    return !!url && !!id
  }

  return {
    ...storage,
    ...classes,
    ...lists,
    ...pageDevice(page, page),
    ...pageForm(page),
    tavo: pageTavo(page),
    createMask: pageMask(page),
    OS,
    beep,
    call,
    code2,
    dateTime,
    devices,
    dirs,
    dump,
    fileExtInfo,
    fileInfo,
    getMonthBeforeFormatAndDay,
    isLogin: sessionToken,
    networkInfo,
    random,
    toast,
    vibrate,
    view_self: { self: view, self_father: view.opener, self_id: view.id },

    /**
     * Posts fields to the server. The callback gets every reply but the two that end or renew the session. False when
     * the call was dropped, because another one of this page waits.
     */
    requestJSON(
      url: string,
      data?: Fields | false | null,
      callback?: (reply: Reply) => void,
      is_wait = false,
      errCallback?: ErrCallback,
    ): undefined | false {
      let isDropped = false
      const asked = page.ask(url, data || {}, {
        wait: is_wait,
        failed: (why) => {
          if (why === 'dropped') isDropped = true
          else errCallback?.(why.response, why.kind, why.detail)
        },
      })
      void asked.then((reply) => reply && callback?.(reply))
      if (isDropped) return false
    },

    /** Uploads files, each under its own path. Closes the page's waiting dialog at the end, however it ends. */
    async upLoad(
      url: string,
      files: string | string[],
      data: Fields = {},
      callback?: (reply: Reply) => void,
      errorCallback?: (text: string) => void,
    ) {
      const parts = [files].flat().map((path): [string, { path: string }] => [path, { path }])
      const say = (text: string) => {
        page.stopWaiting()
        toast(text)
      }
      const session = { uuid: storage.getStorage('uuid'), public_tk: storage.getStorage('public_tk') }
      // Every reply is the callback's, also one that ends the session.
      const reply = await page.upload(url, { ...session, ...data }, parts, say, errorCallback)
      if (!reply) return
      page.stopWaiting()
      callback?.(reply)
    },

    /** False when another page was just opened from here. */
    openWindow: (url: string, id: string, extras: object = {}, is_show = false) =>
      page.openPage(wholeAddress(url), extras, { id: id ?? '', wait: is_show }),

    /** Opens a page whenever it is called, at the address as it stands. */
    jump(url: string, id: string, extras: object = {}) {
      if (leadsSomewhere(url, id)) void phone.pages.open({ address: wholeAddress(url), id, extras, opener: view })
    },

    /** Makes a page without showing it. The caller does, with `phone.pages.show`, and closes the waiting dialog. */
    openWindowWait(url: string, id: string, extras: object = {}, is_show = false): PageView | undefined {
      if (!leadsSomewhere(url, id)) return
      if (is_show) page.startWaiting('等待中...')
      void phone.pages.open({ address: wholeAddress(url), id, extras, opener: view, isHidden: true })
      return phone.pages.find(id)
    },

    closeWindow: (id: string) => page.closePage({ page: id }),
  }
}
