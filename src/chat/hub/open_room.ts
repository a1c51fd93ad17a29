import { phone } from '../../platform/current'
import type { Side } from '../sides'

/** The room of friends or groups that shows messages now. One that still loads reads them by itself, and tells when it does. */
export function openRoom({ room }: Side) {
  const page = phone.pages.find(room.id)
  return page?.element.dataset.loading === undefined ? page : undefined
}
