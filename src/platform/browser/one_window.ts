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
/** Who is still here so long after setting out, in ms, has only begun a download. */
const STAYS = 2000
/** In `localStorage`: changes whenever a window gets the phone. */
const TAKEN = 'window'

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
  markTaken()
  windows.onmessage = () => save().finally(startAnew)
  outlastVisits()
}

/** Without the phone, this window is of no use any more. */
let isOver = false
function startAnew() {
  isOver = true
  location.reload()
}

/**
 * When the member goes to another site, the browser may lay this window aside with all that stands in it. Firefox does so
 * only if it has let go of the phone before it hides, and the others take that from it anyway. Back here it goes on, unless
 * another window has had the phone meanwhile.
 */
function outlastVisits() {
  let isAway = false
  let before: string | null
  let stays: ReturnType<typeof setTimeout>
  function leave() {
    if (isAway || isOver) return
    isAway = true
    before = lastTaken()
    letGo()
  }
  async function goOn() {
    if (!isAway) return
    isAway = false
    if (!(await takeFree()) || lastTaken() !== before) startAnew()
  }
  addEventListener('beforeunload', () => {
    leave()
    stays = setTimeout(goOn, STAYS)
  })
  addEventListener('pagehide', ({ persisted }) => {
    clearTimeout(stays)
    if (persisted) leave()
  })
  addEventListener('pageshow', goOn)
}

function lastTaken() {
  try {
    return localStorage.getItem(TAKEN)
  } catch {
    return null
  }
}
function markTaken() {
  try {
    localStorage.setItem(TAKEN, `${Math.random()}`)
  } catch {} // full, or there is none
}

async function takeFree() {
  for (const pause of LETTING_GO) {
    if (await hold({ ifAvailable: true })) return true
    await new Promise((go) => setTimeout(go, pause))
  }
  return false
}

let letGo = () => {}

/**
 * Whether this window got the phone. It then has it until it closes or lets go, or until another one takes it by force.
 * Where the browser refuses locks, as it does without cookies, every window has it.
 */
function hold(how: LockOptions) {
  return new Promise<boolean>((done) => {
    let isHeld = false
    const untilLetGo = (lock: Lock | null) => {
      done(!!lock)
      if (!lock) return
      isHeld = true
      return new Promise<void>((end) => {
        letGo = () => {
          isHeld = false
          end()
        }
      })
    }
    navigator.locks.request(PHONE, how, untilLetGo).catch(({ name }) => {
      if (isHeld) startAnew()
      else done(name === 'SecurityError')
    })
  })
}
