/** Turns speech into text. The server says which service does that, and gives the key to it. */
import type { Page } from '../../common/page'
import { settings } from '../../common/shared/settings'
import { dataUrl } from '../../common/text/data_url'

/** How long the service may take, in ms. */
const PATIENCE = 10_000
const CONFIG = { audio_format: 'amr', property: 'chinese_8k_common' }

export function useRecognition({ ask }: Page) {
  /** Found out with the first recording. */
  let service: { url: string; header: string } | undefined

  /** The text of a recording, empty when nothing was understood; nothing when the service could not be asked. */
  return async (recording: Blob): Promise<string | undefined> => {
    if (!service) {
      const given = { type: 1, question: '1234' }
      const reply = await ask(`${settings.new_lanqi}lingguo/CBSInte/get_answer`, given, { wait: true })
      if (!reply?.ok || !reply.url) return
      service = { url: reply.url, header: reply.header }
    }
    const data = (await dataUrl(recording)).replace(/^.*,/, '')
    const reply = await ask(
      service.url,
      { config: CONFIG, data },
      {
        bare: true,
        json: true,
        headers: { 'X-Auth-Token': service.header },
        timeout: PATIENCE,
        texts: {},
        wait: true,
      },
    )
    return reply ? `${reply.result?.text ?? ''}` : undefined
  }
}
