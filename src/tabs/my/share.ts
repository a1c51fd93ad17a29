/** Recommends the app to others. */
import type { Page } from '../../common/page'
import { fixed } from '../../ui/menus/fixed_page'

/** The phone's own way to share, where it has one; else the address, to be pasted. */
async function recommend({ toast }: Page) {
  const url = document.baseURI.replace(/[?#].*$/, '')
  try {
    if (navigator.share) return await navigator.share({ title: '澜启', url })
    await navigator.clipboard.writeText(url)
    toast('链接已复制，请在微信中粘贴')
  } catch (error) {
    if ((error as Error).name !== 'AbortError') toast(`请把这个地址发给好友：${url}`)
  }
}

export const share = fixed((page) => ({
  title: '分享',
  blocks: [
    {
      heading: '分享方式',
      tiles: true,
      entries: [
        { text: '朋友圈', icon: 'friends-o', tap: () => recommend(page) },
        { text: '微信好友', icon: 'chat-o', tap: () => recommend(page) },
      ],
    },
  ],
}))
