/** How long a broadcast may still go on. */
import { ref } from 'vue'
import type { Page } from '../../common/page'
import { hasPassed, now, timeOf } from '../../common/text/server_time'

/** 3725 seconds are "1小时2分5秒". */
export function spanOf(seconds: number) {
  const parts: [number, string][] = [
    [Math.floor(seconds / 86_400), '天'],
    [Math.floor(seconds / 3600) % 24, '小时'],
    [Math.floor(seconds / 60) % 60, '分'],
    [Math.floor(seconds) % 60, '秒'],
  ]
  return parts.map(([count, unit]) => (count ? count + unit : '')).join('') || '0秒'
}

/** Counts down to a time. Gives the text that stands there. */
export function useCountdown({ repeat, showAlert }: Page, end: string, over: () => void) {
  const left = ref('')
  const time = timeOf(end)
  if (Number.isNaN(time)) {
    void showAlert('参数格式为2020-01-01[ 01:01[:01]].\n其中[]内的内容可省略')
    return left
  }
  const tick = () => {
    const isOver = hasPassed(time)
    left.value = isOver ? '已结束' : spanOf(Math.max(time - now(), 0) / 1000)
    if (!isOver) return
    stop()
    over()
  }
  const stop = repeat(1000, tick)
  tick()
  return left
}
