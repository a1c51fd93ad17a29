/** The one film that plays on a page: `const film = useFilm(useTemplateRef('player'))`. */
import { onBeforeUnmount, type Ref, ref, watch } from 'vue'
import { isCovered, whenCovered } from '../common/covered'
import { usePage } from '../common/page'
import { loadFrom, whenStill } from '../ui/media/still'

/** `still` runs when its line is dead. Default: it goes on from there over another one. */
export function useFilm(
  element: Readonly<Ref<HTMLVideoElement | null>>,
  still?: (player: HTMLVideoElement) => unknown,
) {
  const page = usePage()
  const { after } = page
  /** It rests until somebody plays it: the member has stopped it, or the browser didn't want to begin. */
  const rests = ref(false)
  let hasFilm = false
  /** Loads it; nothing once that is done. */
  let load: ((player: HTMLVideoElement) => void) | undefined
  let callOff = () => {}

  async function play() {
    callOff()
    const player = element.value
    if (!player || !hasFilm) return
    if (isCovered(page)) return pause()
    // One that could not be loaded is tried once more.
    if (!load && player.error) player.load()
    load?.(player)
    load = undefined
    rests.value = false
    try {
      await player.play()
    } catch (error) {
      // Another film has taken its place, or it was stopped meanwhile.
      if ((error as Error).name !== 'AbortError') rests.value = true
    }
  }

  /** The play button shows so many ms later, when another page has covered this one. */
  function pause(ms = 0) {
    callOff()
    if (!hasFilm) return
    element.value?.pause()
    const show = () => {
      rests.value = true
    }
    if (ms && !rests.value) callOff = after(ms, show)
    else show()
  }

  /** Lets its data go. */
  function stop() {
    callOff()
    rests.value = false
    hasFilm = false
    const player = element.value
    if (!player?.hasAttribute('src')) return
    player.pause()
    player.removeAttribute('src')
    player.load()
  }
  onBeforeUnmount(stop)

  function goOn(player: HTMLVideoElement) {
    loadFrom(player, player.currentTime)
    void play()
  }

  // Nobody hears a film below another page.
  whenCovered(page, () => element.value?.paused === false && pause())
  whenStill(element, still ?? goOn)
  watch(element, (player) => {
    player?.addEventListener('error', () => {
      rests.value = hasFilm
    })
  })

  return {
    rests,
    /** Plays another film, so many ms from now. Until then the last picture of the one before stands. */
    begin(film: string | ((player: HTMLVideoElement) => void), ms = 0) {
      callOff()
      element.value?.pause()
      rests.value = false
      hasFilm = true
      load = (player) => {
        if (typeof film === 'function') film(player)
        else player.src = film
      }
      callOff = after(ms, play)
    },
    play,
    pause,
    stop,
    toggle: () => (rests.value || element.value?.paused ? play() : pause()),
  }
}
