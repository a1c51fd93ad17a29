/**
 * Plays what is on air. Files and HLS are the browser's own, http-flv has a player that loads with its first use. After
 * a break, or at an end that isn't one, it begins anew by itself.
 */
import type Mpegts from 'mpegts.js'
import { onBeforeUnmount, type Ref, ref } from 'vue'
import { usePage } from '../../common/page'
import { useFilm } from '../film'

const PAUSE = 500

export function useStream(element: Readonly<Ref<HTMLVideoElement | null>>, address: string) {
  const { after } = usePage()
  let flv: Mpegts.Player | undefined
  const drop = () => {
    flv?.destroy()
    flv = undefined
  }
  onBeforeUnmount(drop)
  const film = useFilm(element)
  let callOff = () => {}

  async function begin() {
    if (!/\.flv(\?|$)/.test(address)) return film.begin(address)
    const { default: mpegts } = await import('mpegts.js')
    if (!element.value) return
    film.begin((player) => {
      flv = mpegts.createPlayer({ type: 'flv', isLive: true, url: address }, { liveBufferLatencyChasing: true })
      flv.on(mpegts.Events.ERROR, miss)
      flv.attachMediaElement(player)
      flv.load()
    })
  }

  function again() {
    callOff()
    drop()
    // The last picture stands until the next one comes.
    element.value?.pause()
    callOff = after(PAUSE, begin)
  }

  /** There is nothing to see, perhaps not yet. */
  const isMissing = ref(false)
  function miss() {
    isMissing.value = true
    again()
  }

  return { begin, again, miss, isMissing, play: film.play, toggle: film.toggle, rests: film.rests }
}
