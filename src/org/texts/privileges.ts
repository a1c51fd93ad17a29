/** What members may do because they belong to the service organisation. */
import { rootedPicture } from '../../common/pictures/picture_address'
import type { Reply } from '../../common/reply'
import { article } from '../../ui/details/article'

export interface Privilege {
  /** After `img_url`. */
  logo_img?: string
  title: string
  /** HTML */
  intro?: string
  content?: string
}

/** One of them. The list has fetched it already. */
export const privilegeDetails = article<Privilege>(({ extras }) => {
  const { datas } = extras<{ datas: Privilege }>()
  return {
    title: datas.title,
    load: async () => ({ err_code: 0, msg: '', ok: true, data: datas }) satisfies Reply,
    read: ({ content }) => ({ html: content ?? '' }),
    address: rootedPicture.all,
  }
})
