import { drawnFrom, isStrange } from '../../common/shared/settings'
import { written } from '../../common/text/written'
import { webPage } from '../../ui/web_page'
import { forwarded, type Notice } from './notice'

/** A notice that is a web page. Anybody can send one: its own title stands only over pages of the server. */
export const webNotice = webPage(({ extras }) => {
  const { content } = extras<{ datas: Notice }>().datas
  const address = drawnFrom(written(content.url))
  const title = isStrange(address) ? undefined : content.title
  return { title, address, share: () => forwarded(content), closesAtOnce: true }
})
