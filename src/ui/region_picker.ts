/** Three wheels of provinces, cities and districts. A file of its own, because their list is large. */
import { areaList } from '@vant/area-data'
import { Area } from 'vant'
import { h, render } from 'vue'
import type { Page } from '../common/page'
import { closeBeside } from '../platform/action_sheet'
import { makeLayer } from '../platform/layer'
import { make } from '../platform/make'
import type { Region } from './region'

type Picked = { selectedOptions: ({ text?: string | number; value?: string | number } | undefined)[] }

/** The chosen region, or undefined. It stands over the page until then. `start` is the code of a district. */
export const pickRegion = ({ layOver, onBack }: Page, title: string, start?: string) =>
  new Promise<Region | undefined>((done) => {
    const sheet = make('section', { style: 'overflow: clip' })
    const answer = (region?: Region) => {
      takeAway()
      stopBack()
      render(null, sheet)
      done(region)
      return true
    }
    const confirm = ({ selectedOptions }: Picked) => {
      const [province, city, district] = selectedOptions.map((option) => `${option?.text ?? ''}`)
      answer({ province, city, district, code: `${selectedOptions.at(-1)?.value ?? ''}` })
    }
    render(h(Area, { title, areaList, modelValue: start, onConfirm: confirm, onCancel: () => answer() }), sheet)
    const takeAway = layOver(closeBeside(makeLayer({ name: title, place: 'bottom' }, sheet), () => answer()))
    const stopBack = onBack(() => answer())
  })
