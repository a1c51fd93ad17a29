import { type Ref, watch } from 'vue'
import { usePage } from '../../common/page'

/** In ms. */
const LONG = 20_000
/** The state of a player that can go on: HAVE_FUTURE_DATA. */
const READY = 3

/**
 * Runs when a film that should play has stood still for long, and nothing of it has come: its line is dead, and no browser
 * would say so. Default: it goes on from there over another one.
 */
export function whenStill(
  element: Readonly<Ref<HTMLVideoElement | null>>,
  act: (player: HTMLVideoElement) => unknown = goOn,
) {
  const { after } = usePage()
  let callOff = () => {}
  watch(element, (player) => {
    if (!player) return
    const isStill = () => !player.paused && player.readyState < READY
    for (const event of ['waiting', 'progress'])
      player.addEventListener(event, () => {
        callOff()
        callOff = after(LONG, () => isStill() && act(player))
      })
  })
}

/** Its data come anew. */
export function loadFrom(player: HTMLVideoElement, seconds: number) {
  player.load()
  player.currentTime = seconds
}

function goOn(player: HTMLVideoElement) {
  loadFrom(player, player.currentTime)
  player.play().catch(() => {})
}
