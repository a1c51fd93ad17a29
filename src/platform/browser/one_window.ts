/** The phone runs in one window at a time. Any other says so and offers to take it over. */
import { drawStill } from './still_screen'

const PHONE = 'phone'
const ELSEWHERE = {
  title: '澜启已在另一个窗口打开',
  note: '为了不弄乱您的消息和资料，同一时间只在一个窗口中使用。',
  button: '在这里使用',
  busy: '正在切换…',
}
/** A window that has just closed or reloaded needs a moment to let go of the phone. */
const LETTING_GO = [50, 100, 150, 200, 300]
/** How long the other window may take to bring its last changes to the disk. */
const LAST_WRITES = 3000

/**
 * Ends when this window has the phone. `save` is called when another one takes it over; afterwards this one starts
 * anew, without the phone. Over plain http from another machine a browser has no locks: then every window has it.
 */
export async function haveThePhone(save: () => Promise<unknown>) {
  if (!navigator.locks) return
  const windows = new BroadcastChannel(PHONE)
  if (!(await takeFree())) {
    const screen = await drawStill(ELSEWHERE)
    windows.postMessage('hand over')
    if (!(await hold({ signal: AbortSignal.timeout(LAST_WRITES) }))) await hold({ steal: true })
    screen.remove()
  }
  windows.onmessage = () => save().finally(() => location.reload())
}

async function takeFree() {
  for (const pause of LETTING_GO) {
    if (await hold({ ifAvailable: true })) return true
    await new Promise((go) => setTimeout(go, pause))
  }
  return false
}

/** Whether this window got the phone. It then has it until it closes, or until another one takes it by force. */
function hold(how: LockOptions) {
  return new Promise<boolean>((done) => {
    let isHeld = false
    const forever = (lock: Lock | null) => {
      if (!lock) return done(false)
      isHeld = true
      done(true)
      return new Promise<never>(() => {})
    }
    navigator.locks.request(PHONE, how, forever).catch(() => (isHeld ? location.reload() : done(false)))
  })
}
