/** What the server offers and announces on the home pages. */
import { type Ref, ref, shallowRef, watch } from 'vue'
import { whenBackAfterLong } from '../../common/covered'
import { tabNetwork } from '../../common/network'
import type { Page } from '../../common/page'
import { entriesOf } from '../../common/server/reply'
import { throughRenewal } from '../../common/server/unsent'
import { settings } from '../../common/shared/settings'
import { relayed } from '../relayed'

interface Banner {
  id: number | string
  img_url: string
  /** 1: a tap opens `news_url`. */
  is_server: number | string
  news_url: string
}

export interface Notice {
  id?: number | string
  news_title: string
}

export interface News {
  id: number | string
  img_url: string
  news_title: string
  time: string
}

export type HomeData = ReturnType<typeof useHomeData>

/** Asks until an answer comes, each time so many ms after a failure. */
export function useHomeData(page: Page, patience: number) {
  const { after, ask, ended, on, openPage, toast } = page
  const banners = shallowRef<Banner[]>([])
  const notices = shallowRef<Notice[]>([])
  const news = shallowRef<News[]>([])
  const hasAnswer = ref(false)

  /** What the server leaves out stays as it was. */
  function take<T>(list: Ref<T[]>, sent: unknown) {
    const rows = entriesOf<T>(sent)
    if (rows.length) list.value = rows
  }

  /** The member is told of the first failure only: else the words would stand there for as long as there is no network. */
  async function load(isFirst = true) {
    /** While a mall is asked whether it is open, the page can ask for nothing else. */
    let isDropped = false
    const reply = await throughRenewal(() => {
      isDropped = false
      const failed = (why: unknown) => {
        isDropped = why === 'dropped'
      }
      return ask(`${settings.sappUrl}/home/NewsInfo/Index`, {}, isFirst ? { failed } : { failed, texts: {} })
    })
    if (reply === undefined || isDropped) return void after(patience, () => load(false))
    hasAnswer.value = true
    if (!reply) return
    if (!reply.ok) return toast(reply.msg)
    take(banners, reply.img_data)
    take(notices, reply.notice_data)
    take(news, reply.news_data)
  }
  void load()
  whenBackAfterLong(page, () => hasAnswer.value && load(false)) // the app may stay open for days

  const network = tabNetwork(ended)
  watch(network, (level) => {
    if (level >= 3 && !banners.value.length) void load()
  })

  // For pages that can't open these themselves.
  on('no_login', () => openPage('html/common/login/login'))
  on('no_password', () => openPage('html/common/money/password/set_password'))
  on('certificate', () => openPage('html/common/service_system/certificate'))

  return {
    banners,
    notices,
    news,
    /** Before, what is missing may still come. */
    hasAnswer,
    leads: ({ id, is_server }: Banner) => `${id}` !== '0' && `${is_server}` === '1',
    openBanner: (banner: Banner) =>
      openPage(relayed(banner.news_url), { datas: banner }, { id: `${banner.news_url ?? ''}` }),
    openNotice: ({ id }: Notice) =>
      id ? openPage('html/common/notice/details', { index: id }) : void toast('跳转失败'),
  }
}
