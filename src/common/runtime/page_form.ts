import type { Stay } from '../../platform/host'
import { rootedPicture } from '../pictures/picture_address'
import { serializeIn } from './serialize'

/** What is read from and done to a page's own elements. */
export function pageForm({ view: { element } }: Pick<Stay, 'view'>) {
  const addUrl = {
    all_image: [] as HTMLImageElement[],
    /** Gives every picture of the page its whole address, and the page's width at most. */
    init() {
      addUrl.all_image = [...element.querySelectorAll('img')]
      addUrl.imgAddUrl()
    },
    imgAddUrl() {
      for (const picture of addUrl.all_image) {
        const source = picture.getAttribute('src')
        if (source && !/^(data|blob):/.test(source)) picture.src = rootedPicture.byRoot(source)
        if (picture.width > element.clientWidth) Object.assign(picture.style, { width: '100%', height: 'auto' })
      }
    },
  }
  return {
    /** The named fields in the element with this id. */
    serialize: (id: string) => serializeIn(element.querySelector(`#${CSS.escape(id)}`) ?? new DocumentFragment()),
    addUrl,
  }
}
