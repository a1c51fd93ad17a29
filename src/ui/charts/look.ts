/** What charts take from the theme, and the pieces that they share. */

export type Look = ReturnType<typeof lookOf>

/** The colours and the text size that hold where a chart stands. */
export function lookOf(box: HTMLElement) {
  const css = getComputedStyle(box)
  const token = (name: string) => css.getPropertyValue(`--${name}`).trim() || '#000'
  const size = Number.parseFloat(css.fontSize) || 12
  const text = (ink: string) => ({ color: token(ink), fontSize: size })
  const lines = { lineStyle: { color: token('line') } }
  return {
    token,
    /** Of the labels, in px. */
    size,
    /** The style of a label: `text('ink-faint')`. */
    text,
    /** Of an axis or between its steps. */
    lines,
    /** Colours of lines and bars, in their order. */
    colours: ['brand', 'gold', 'blue', 'face-4-ink'].map(token),
    /** Over the chart. */
    title: (words?: string) => ({
      text: words,
      left: 'center',
      top: 0,
      textStyle: { ...text('ink'), fontSize: size * 1.25, fontWeight: 600 },
    }),
    /** The names of lines and bars, so many px from the top. */
    legend: (top: number) => ({ top, itemWidth: 14, itemHeight: 8, itemGap: 12, textStyle: text('ink-soft') }),
    /** Every value is written out beside its point or bar. */
    figures: (position: 'top' | 'right') => ({
      show: true,
      position,
      color: 'inherit',
      fontSize: 10,
      fontWeight: 'bold',
      textBorderColor: token('paper'),
      textBorderWidth: 3,
    }),
    /** Stays within the chart. */
    tooltip: {
      trigger: 'axis',
      confine: true,
      backgroundColor: token('paper'),
      borderWidth: 0,
      padding: [8, 12],
      textStyle: text('ink-soft'),
    },

    /**
     * Shows a part of a long axis: a slider beside the chart and a finger on it move the same window. `last` is where
     * the window ends at first, in percent; `axis` the one that it moves along.
     */
    window(last: number, axis: 'x' | 'y' = 'x', place: object = { bottom: 2, height: 15, left: 20, right: 20 }) {
      const shared = { start: 0, end: last, [`${axis}AxisIndex`]: 0 }
      const slider = {
        ...shared,
        type: 'slider',
        orient: axis === 'x' ? 'horizontal' : 'vertical',
        ...place,
        borderColor: 'transparent',
        backgroundColor: token('mute'),
        fillerColor: `${token('brand')}2b`,
        handleStyle: { borderColor: token('brand') },
        handleSize: '140%',
        moveHandleSize: 0,
        showDetail: false,
        showDataShadow: false,
        brushSelect: false,
      }
      // The page still scrolls when a finger or the wheel moves over the chart.
      const inside = { ...shared, type: 'inside', zoomOnMouseWheel: false, preventDefaultMouseMove: false }
      return [slider, inside]
    },
  }
}
