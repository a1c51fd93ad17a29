/** Room for one value, the least height of a plot, and how far a value moves from above its point to below it, in px. */
const [VALUE, PLOT, UNDER] = [11, 180, 21]

/**
 * How far each value moves up, in px, so that all can be read where lines come near each other: the lowest stands below its
 * point, if there is room. Equal ones stay where they are: they read as one.
 */
export function keepApart(lines: readonly (readonly (number | string)[])[]): number[][] {
  const heights = lines.map((values) => values.map((value) => Number(value) || 0))
  const highest = Math.max(1, ...heights.flat())
  const lifts = heights.map((values) => values.map(() => 0))
  for (const place of Array(Math.max(0, ...heights.map((values) => values.length))).keys()) {
    const there = [...heights.keys()]
      .filter((line) => place < heights[line].length)
      .sort((a, b) => heights[a][place] - heights[b][place])
    const [lowest, next] = there.map((line) => (heights[line][place] / highest) * PLOT)
    if (lowest > VALUE && next > lowest && next - lowest < 2 * VALUE) lifts[there.shift()!][place] = -UNDER
    let last: { value: number; top: number } | undefined
    for (const line of there) {
      const value = heights[line][place]
      const own = (value / highest) * PLOT
      const top = last?.value === value ? last.top : Math.max(own, last ? last.top + VALUE : 0)
      lifts[line][place] = Math.round(top - own)
      last = { value, top }
    }
  }
  return lifts
}
