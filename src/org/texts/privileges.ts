/** What members may do because they belong to the service organisation. */
import { rootedPicture } from '../../common/pictures/picture_address'
import { replyWith } from '../../common/server/reply'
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
    load: async () => replyWith(datas),
    read: ({ content }) => ({ html: content ?? '' }),
    address: rootedPicture.all,
  }
})
