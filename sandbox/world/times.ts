/** The time of so many days before now, as the server writes it: "2026-03-07 09:30:00". */
export function daysAgo(days: number) {
  const date = new Date(Date.now() - days * 86_400_000)
  const two = (number: number) => `${number}`.padStart(2, '0')
  const day = [date.getFullYear(), two(date.getMonth() + 1), two(date.getDate())].join('-')
  return `${day} ${[date.getHours(), date.getMinutes(), date.getSeconds()].map(two).join(':')}`
}
