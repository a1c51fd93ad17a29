import { pictureUrl } from '../common/pictures/picture_address'

/** A company's logo; the app's own for one that has none. */
export const companyLogo = (path?: string | null) => pictureUrl(path) || 'icon.svg'
