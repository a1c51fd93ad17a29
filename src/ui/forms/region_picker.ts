/** Three wheels of provinces, cities and districts. A file of its own, because their list is large. */
import { areaList } from '@vant/area-data'
import { Area } from 'vant'
import { h, type VNode } from 'vue'
import type { Page } from '../../common/page'
import type { Region } from './region'
import { askInSheet } from './sheet'

type Picked = { selectedOptions: ({ text?: string | number; value?: string | number } | undefined)[] }

function regionOf({ selectedOptions }: Picked): Region {
  const [province, city, district] = selectedOptions.map((option) => `${option?.text ?? ''}`)
  return { province, city, district, code: `${selectedOptions.at(-1)?.value ?? ''}` }
}

/**
 * The library's wheels only hear fingers. Arrow keys turn them and lead to the next one, Enter takes what stands there.
 */
function useKeys(key: KeyboardEvent) {
  const option = (key.target as HTMLElement).closest('li')
  if (!option) return
  const column = option.closest('.van-picker-column')
  const chosenOf = (wheel?: Element | null) => wheel?.querySelector('[class*=selected]')
  const steps: Record<string, Element | null | undefined> = {
    ArrowDown: option.nextElementSibling,
    ArrowUp: option.previousElementSibling,
    ArrowRight: chosenOf(column?.nextElementSibling),
    ArrowLeft: chosenOf(column?.previousElementSibling),
    Enter: column?.closest('.van-picker')?.querySelector('.van-picker__confirm'),
  }
  const next = steps[key.key] as HTMLElement | null | undefined
  if (!next) return
  key.preventDefault()
  next.focus({ preventScroll: true })
  next.click()
}

const LISTS = ['省', '市', '区']

/** The library's wheels are nameless lists of buttons. Here they say what they are, and which option is chosen. */
function nameLists({ el }: VNode) {
  const name = () => {
    for (const [place, list] of (el as HTMLElement).querySelectorAll('.van-picker-column > ul').entries()) {
      list.setAttribute('role', 'listbox')
      list.setAttribute('aria-label', LISTS[place])
      for (const option of list.querySelectorAll('li')) {
        const isChosen = option.matches('[class*=selected]')
        option.setAttribute('role', 'option')
        option.setAttribute('aria-selected', `${isChosen}`)
        option.tabIndex = isChosen ? 0 : -1
      }
    }
  }
  name()
  new MutationObserver(name).observe(el as HTMLElement, { attributeFilter: ['class'], childList: true, subtree: true })
}

const TITLE = '选择地区'

/** The code of a region, or of the part of it that the list knows: servers send names only. */
function codeOf({ city, code, district, province }: Region) {
  if (code) return code
  const { city_list, county_list, province_list } = areaList
  const names: [Record<string, string>, name: string, digits: number][] = [
    [province_list, province, 2],
    [city_list, city, 4],
    [county_list, district, 6],
  ]
  let found = ''
  for (const [list, name, digits] of names) {
    const next = name && Object.keys(list).find((it) => it.startsWith(found) && list[it] === name)
    if (!next) break
    found = next.slice(0, digits)
  }
  return found.padEnd(6, '0')
}

/** The chosen region, or undefined. The wheels begin at `start`. */
export const pickRegion = (page: Page, start?: Region) =>
  askInSheet<Region>(page, TITLE, (answer) =>
    h(Area, {
      title: TITLE,
      areaList,
      modelValue: start && codeOf(start),
      onConfirm: (picked: Picked) => answer(regionOf(picked)),
      onCancel: () => answer(),
      onKeydown: useKeys,
      onVnodeMounted: nameLists,
    }),
  )
