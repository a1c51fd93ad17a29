/** Pages that are written down: their contents are samples until there are real ones. */
import { pictureUrl } from '../../common/pictures/picture_address'
import { fixed } from '../../ui/menus/fixed_page'

const KINDS = ['视频', '图文', '文档', '视频']

export const materials = fixed(({ toast }) => ({
  title: '学习资料',
  link: { text: '更多资料', tap: () => toast('敬请期待') },
  blocks: [
    {
      heading: '学习资料',
      rows: KINDS.map((kind, place) => ({
        picture: pictureUrl(`upload/photo/资料${place + 1}.svg`),
        title: '介绍介绍介绍',
        badge: kind,
      })),
    },
  ],
}))
