/**
 * The chart library, with the parts that the app's charts are made of. All charts load it as one piece, with the first
 * of them.
 */
import { BarChart, LineChart } from 'echarts/charts'
import { DataZoomComponent, GridComponent, LegendComponent, TitleComponent, TooltipComponent } from 'echarts/components'
import { init, use } from 'echarts/core'
import { SVGRenderer } from 'echarts/renderers'

use([
  BarChart,
  LineChart,
  DataZoomComponent,
  GridComponent,
  LegendComponent,
  TitleComponent,
  TooltipComponent,
  SVGRenderer,
])

/** Where nothing is laid out, in a test or a hidden page, it has a size all the same. */
const sizeOf = ({ clientWidth, clientHeight }: HTMLElement) => ({
  width: clientWidth || 360,
  height: clientHeight || 300,
})

const isStill = matchMedia('(prefers-reduced-motion: reduce)').matches

/** A chart that fills a box and follows its size until `end` is called. */
export function startChart(box: HTMLElement) {
  const chart = init(box, undefined, { renderer: 'svg', ...sizeOf(box) })
  const sizes = new ResizeObserver(() => chart.resize(sizeOf(box)))
  sizes.observe(box)
  return {
    draw: (option: Record<string, unknown>) =>
      chart.setOption(
        { animation: !isStill, animationDuration: 400, ...option },
        { replaceMerge: ['series', 'dataZoom'] },
      ),
    end() {
      sizes.disconnect()
      chart.dispose()
    },
  }
}
