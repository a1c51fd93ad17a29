import { pictureUrl } from '../../common/pictures/picture_address'
import dandelions from '../../tabs/pictures/dandelions.webp'

/** The picture of a company, an offer or a project; a neutral one where there is none. */
export const pictureOf = (path?: string | null) => pictureUrl(path) || dandelions
