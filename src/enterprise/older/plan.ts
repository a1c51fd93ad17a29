/*
 * Builds a fixed menu of two tiled blocks, one for companies and one for persons. The company
 * block is derived from `introductions`: its entries open the same page and pass position and name
 * as `num`, such as `0,` and the first name. The personal block is written out, and two of its
 * entries need a signed-in member.
 */
import { introductions } from '../../tabs/service/introductions'
import type { Entry } from '../../ui/menus/block'
import { signedIn } from '../../ui/menus/entry'
import { fixed } from '../../ui/menus/fixed_page'

/**
 * Matched to `introductions` by position, so both must keep the same order. An eighth service
 * would get `undefined` as its icon.
 */
const ICONS = ['medal-o', 'balance-o', 'cluster-o', 'description-o', 'chart-trending-o', 'bar-chart-o', 'gem-o']

/** What the member organisation plans with its customers. Each service is told by its number on one page. */
export const plan = fixed({
  title: '规划',
  soon: '敬请期待!',
  blocks: [
    {
      heading: '企业规划',
      tiles: true,
      entries: introductions.map(
        ({ name }, place): Entry => ({
          text: name,
          icon: ICONS[place],
          to: 'html/common/introduce/index',
          extras: { num: `${place},${name}` },
        }),
      ),
    },
    {
      heading: '个人规划',
      tiles: true,
      entries: [
        { text: '我的资产', icon: 'gold-coin-o', tone: 'gold', to: 'html/common/my_assets', needs: [signedIn] },
        { text: '养老规划', icon: 'smile-o', tone: 'grey', needs: [signedIn] },
        { text: '教育规划', icon: 'bookmark-o', tone: 'grey' },
        { text: '税务规划', icon: 'balance-list-o', tone: 'grey' },
      ],
    },
  ],
})
