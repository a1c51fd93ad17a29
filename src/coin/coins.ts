/** What the pages of the coin 沐辰币 share. */
import { settings } from '../common/shared/settings'

/** Coins and what they become, as the server draws them: "gold", "gold_income", "warrant_1". */
export const coinPicture = (name: string) => `${settings.coin_img_url}${name}.svg`

/** The path of a page about the member's coins. */
export const inAssets = (page: string) => `html/common/dawn_circle/${page}`

/** A call about them. */
export const myCoins = (action: string) => `${settings.sappUrl}/tavoapp/MyMcBi/${action}`
