/**
 * An article of another site. Whoever shared it chose its address: its page is only read, never run, and what is taken from
 * it is cleaned.
 */
import { downloaded, STATE } from '../../common/runtime/downloads'
import { replyWith } from '../../common/server/reply'
import { fileInfo } from '../../common/text/file_names'
import { phone } from '../../platform/current'
import { article } from '../../ui/details/article'
import { firstPicture, firstWords } from './shared_text'

/** How long the other site may take, in ms. */
const PATIENCE = 15_000
const MISSED = '网络繁忙，请重试'

export const webArticle = article<string>((page) => {
  const { ended, extras, showAlert, showSheet, toast } = page
  const { _url = '', title } = extras<{ _url?: string; title?: string }>()

  /** The element that these sites keep their article in. */
  async function load() {
    const isWeb = /^https?:\/\//i.test(_url) && URL.canParse(_url)
    const answer = isWeb && (await phone.call({ url: _url, timeout: PATIENCE, signal: ended }).catch(() => undefined))
    const text = answer && answer.status === 200 ? await answer.text().catch(() => '') : ''
    const body = new DOMParser().parseFromString(text, 'text/html').getElementById('J_article')
    for (const code of body?.querySelectorAll('script, style') ?? []) code.remove()
    if (body) return replyWith(body.innerHTML)
    toast(MISSED)
  }

  async function save(picture: string) {
    if ((await showSheet(['保存图片'], { title: '附加操作' })) !== 0) return
    const heard = ({ state }: { state: number }) => state === STATE.connected && toast('已链接到服务器...')
    const { filename, status } = await downloaded(picture, ended, { heard, isForNow: true })
    const content = status === 200 && (await phone.files.read(filename))
    if (!content) return void phone.dialogs.toast('下载失败，请重试')
    await showAlert('下载完成！')
    await phone.saveToGallery(fileInfo(filename).file, content)
    toast('保存成功')
  }

  return {
    title: '',
    load,
    read: (html) => ({ html }),
    address: (source) => (URL.canParse(source, _url) ? new URL(source, _url).href : ''),
    held: save,
    share: (html) => ({
      content_type: 20,
      content: { type_id: 2, title, test: firstWords(html), _url, need_img: firstPicture(html) },
      gtk: 0,
      ftk: 0,
    }),
  }
})
