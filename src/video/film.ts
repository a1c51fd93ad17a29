/** The one film that plays on a page: `const film = useFilm(useTemplateRef('player'))`. */
import { onBeforeUnmount, type Ref, ref } from 'vue'
import { usePage } from '../common/page'

export function useFilm(element: Readonly<Ref<HTMLVideoElement | null>>) {
  const { after } = usePage()
  /** It rests until somebody plays it: the member has stopped it, or the browser didn't want to begin. */
  const rests = ref(false)
  let address = ''
  let callOff = () => {}

  async function play() {
    callOff()
    const film = element.value
    if (!film || !address) return
    if (!film.hasAttribute('src')) film.src = address
    rests.value = false
    try {
      await film.play()
    } catch (error) {
      // Another film has taken its place, or it was stopped meanwhile.
      if ((error as Error).name !== 'AbortError') rests.value = true
    }
  }

  /** The play button shows so many ms later, when another page has covered this one. */
  function pause(ms = 0) {
    callOff()
    if (!address) return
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
    address = ''
    const film = element.value
    if (!film?.hasAttribute('src')) return
    film.pause()
    film.removeAttribute('src')
    film.load()
  }
  onBeforeUnmount(stop)

  return {
    rests,
    /** Plays another one, so many ms from now. */
    begin(next: string, ms = 0) {
      stop()
      address = next
      callOff = after(ms, play)
    },
    play,
    pause,
    stop,
    toggle: () => (element.value?.paused ? play() : pause()),
  }
}
