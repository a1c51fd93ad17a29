/*
 * Follows the play states of hand-made animations through `restWhile` under a fake clock: covered,
 * after the slide, and uncovered again.
 */
import { expect, test, vi } from 'vitest'
import { restWhile } from './rest'

/**
 * `pause` and `play` write to `own`, and `Object.assign` returns that same object, so the test
 * sees each change in `playState`.
 */
const animation = (iterations: number) => {
  const own = { playState: 'running', effect: { getTiming: () => ({ iterations }) } }
  return Object.assign(own, { pause: () => (own.playState = 'paused'), play: () => (own.playState = 'running') })
}

test('what goes round without end rests while its page is covered, unless it has ended by then', () => {
  vi.useFakeTimers()
  const [shine, ended, once] = [animation(Infinity), animation(Infinity), animation(1)]
  const all = [shine, ended, once]
  const page = { element: Object.assign(document.createElement('div'), { getAnimations: () => all as never }) }
  const states = () => all.map(({ playState }) => playState)

  restWhile(true, page)
  expect(states()).toEqual(['running', 'running', 'running']) // it slides away
  vi.advanceTimersByTime(500)
  expect(states()).toEqual(['paused', 'paused', 'running'])
  // Neither running nor paused: waking plays only what is still paused, so this one stays idle.
  ended.playState = 'idle'
  restWhile(false, page)
  expect(states()).toEqual(['running', 'idle', 'running'])
  vi.useRealTimers()
})
