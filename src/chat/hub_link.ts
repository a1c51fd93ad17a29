import { ref } from 'vue'
import { usePage } from '../common/page'
import { FAILURE_TEXTS } from '../common/server/server'
import { phone } from '../platform/current'
import { type FromHub, HUB, type ToHub } from './events'

/** How long a page waits for the hub's answer, in ms. */
const PATIENCE = 20_000
/** The same where the hub itself tells the member after 20 s that the server is silent. */
export const UNTIL_TOLD = 25_000

/** How a page speaks to the chat hub. When the hub is closed it is opened in the background, and connects first. */
export function useHub() {
  const { after, fire, on, startWaiting, toast } = usePage()
  let stop = () => {}
  /** The answer to what the page has asked for won't come. */
  const isLost = ref(false)

  function tell<E extends keyof ToHub>(event: E, payload: ToHub[E]) {
    if (!phone.pages.find(HUB.id))
      void phone.pages.open({ address: HUB.path, id: HUB.id, opener: phone.pages.all()[0], isHidden: true })
    fire(HUB.id, event, payload)
  }

  /** The message was lost: whoever waited for its answer is free again. */
  on('is_not_send', ({ msg }: FromHub['is_not_send']) => {
    stop()
    isLost.value = true
    toast(msg)
  })
  on('send_over', () => stop())

  return {
    isLost,
    tell,
    /** Shows the waiting dialog until `answered` is called, the message is lost, or no answer comes. */
    wait(patience = PATIENCE) {
      stop()
      const done = startWaiting()
      const giveUp = after(patience, () => {
        stop()
        isLost.value = true
        toast(FAILURE_TEXTS.timeout)
      })
      stop = () => {
        giveUp()
        done()
      }
    },
    answered: () => stop(),
    /** Hears what the hub answers. */
    hear: <E extends keyof FromHub>(event: E, act: (payload: FromHub[E]) => void) => on(event, act),
  }
}
