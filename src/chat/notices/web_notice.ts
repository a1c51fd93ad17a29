import { webPage } from '../../ui/web_page'
import { forwarded, type Notice } from './notice'

/** A notice that is a web page. */
export const webNotice = webPage(({ extras }) => {
  const { content } = extras<{ datas: Notice }>().datas
  return { title: content.title, address: content.url ?? '', share: () => forwarded(content), closesAtOnce: true }
})
