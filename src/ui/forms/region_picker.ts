/** Three wheels of provinces, cities and districts. A file of its own, because their list is large. */
import { areaList } from '@vant/area-data'
import { Area } from 'vant'
import { h } from 'vue'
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

const TITLE = '选择地区'

/** The chosen region, or undefined. `start` is the code of a district. */
export const pickRegion = (page: Page, start?: string) =>
  askInSheet<Region>(page, TITLE, (answer) =>
    h(Area, {
      title: TITLE,
      areaList,
      modelValue: start,
      onConfirm: (picked: Picked) => answer(regionOf(picked)),
      onCancel: () => answer(),
      onKeydown: useKeys,
    }),
  )
