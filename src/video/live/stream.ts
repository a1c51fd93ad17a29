/**
 * Plays what is on air. Files and HLS are the browser's own, http-flv has a player that loads with its first use. After
 * a break, or at an end that isn't one, it begins anew by itself.
 */
import type Mpegts from 'mpegts.js'
import { onBeforeUnmount, type Ref, ref } from 'vue'
import { usePage } from '../../common/page'
import { phone } from '../../platform/current'
import { useFilm } from '../film'

const PAUSE = 500
const HLS = 'application/vnd.apple.mpegurl'

export function useStream(element: Readonly<Ref<HTMLVideoElement | null>>, address: string) {
  const { after, ended } = usePage()
  let flv: Mpegts.Player | undefined
  const drop = () => {
    flv?.destroy()
    flv = undefined
  }
  onBeforeUnmount(drop)
  const film = useFilm(element, miss)
  let callOff = () => {}

  /** What this browser can't play is told, and not asked for. */
  const isForeign = ref(false)

  async function begin() {
    if (!/\.flv(\?|$)/.test(address)) {
      isForeign.value = /\.m3u8(\?|$)/.test(address) && !element.value?.canPlayType(HLS)
      if (!isForeign.value) film.begin(address)
      return
    }
    const { default: mpegts } = await import('mpegts.js')
    isForeign.value = !mpegts.isSupported()
    if (isForeign.value || !element.value) return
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

  // After a sleep it would go on from where it was, long behind the others in the room.
  phone.onWaking(() => film.rests.value || again(), ended)

  return { begin, again, miss, isMissing, isForeign, play: film.play, toggle: film.toggle, rests: film.rests }
}
