import { onScopeDispose, ref } from 'vue'
import type { Page } from '../../common/page'
import { fileIn } from '../../common/text/data_url'
import { phone } from '../../platform/current'

export type Clips = ReturnType<typeof useClips>

/** The voice clips of a page. One plays at a time: the member hears it out, or stops it, before the next. */
export function useClips({ toast, ended }: Page) {
  /** Where the clip lies that plays. */
  const playing = ref<string>()
  let stop = new AbortController()

  async function contentOf(place: string) {
    if (place.startsWith('_')) {
      const clip = await phone.files.read(place)
      if (!clip) throw new Error('找不到语音文件')
      return clip
    }
    if (place.startsWith('data:')) return fileIn(place)
    const answer = await phone.call({ url: place, signal: stop.signal })
    if (answer.status !== 200) throw new Error(`${answer.status}`)
    return answer.blob()
  }

  /** Plays the clip of a web address, of a path on the phone or in a "data:" text; the same one again stops it. */
  async function tap(place: string) {
    if (playing.value === place) return stop.abort()
    if (playing.value !== undefined) return
    stop = new AbortController()
    const { signal } = stop
    playing.value = place
    signal.addEventListener('abort', () => {
      playing.value = undefined
    })
    try {
      await phone.playSound(contentOf(place), signal)
    } catch (error) {
      if (!signal.aborted && !ended.aborted) toast(`错误码：${error instanceof Error ? error.message : error}`)
    }
    if (!signal.aborted) playing.value = undefined
  }

  onScopeDispose(() => stop.abort())
  return { playing, tap, stop: () => stop.abort() }
}
