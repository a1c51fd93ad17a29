/** The given day so many days later; below 0, earlier. Counts by the calendar, whatever the clocks do. */
export function addDays(day: string, count: number) {
  const [year, month, date] = day.split('-').map(Number)
  return new Date(year, month - 1, date + count).toLocaleDateString('sv')
}
