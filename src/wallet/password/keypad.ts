/** The payment keypad: asks for the six digits over the current page, and pays with them. */
import { createApp, reactive } from 'vue'
import { silent } from '../../common/change'
import type { Page } from '../../common/page'
import { hasCode, type Reply } from '../../common/server/reply'
import { renewalEnds } from '../../common/server/session'
import { tellUnsent } from '../../common/server/unsent'
import { tellMoneyMoved } from '../../common/sums'
import { code2 } from '../../common/text/code2'
import type { Fields } from '../../common/text/form_body'
import { randomBelow } from '../../common/text/random'
import { makeLayer } from '../../platform/dialogs/layer'
import { NOTHING_PAID, RESULT_UNKNOWN } from '../payment_words'
import KeypadPanel from './KeypadPanel.vue'
import type { Pad } from './pads'

const PROMPT = '请输入支付密码'
const LENGTH = 6
/** Before the pad shows. */
const WAIT = { withdrawal: 1500, titled: 1000, 'red-packet': 1500 }
/** Between the last digit and the payment. */
const PAUSE = 1000

export type Keys = ReturnType<typeof emptyKeys>
const emptyKeys = () => ({ digits: '', prompt: PROMPT, isWrong: false, order: [...'0123456789'] })

/**
 * A page's keypad: `const pad = keypad(usePage())`, then `pad.show(toBankCard(amount, card))` with a kind out of
 * `pads.ts`. `startOver` is for a page that can do so in place: after a withdrawal, whatever the server said to it, or
 * without a reply when a payment's outcome is unknown.
 */
export function keypad(page: Page, startOver: (reply?: Reply) => unknown = page.startOver) {
  const keys = reactive(emptyKeys())
  let isOpening = false
  /** From the last digit to the reply no key works. */
  let isPaying = false
  let pad: Pad | undefined
  /** Takes the shown pad away. */
  let remove: (() => void) | undefined
  page.ended.addEventListener('abort', () => remove?.())

  const own = {
    /** Opens the pad. Does nothing while one is opening or shown. */
    show(next: Pad) {
      if (isOpening || pad) return
      isOpening = true
      const done = page.startWaiting()
      page.after(WAIT[next.layout], () => {
        done()
        isOpening = false
        draw(next)
      })
    },

    /** Closes the shown pad. What it was about to send is never sent. */
    close() {
      if (!pad) return
      const { layout } = pad
      pad = undefined
      remove?.()
      empty()
      if (layout === 'red-packet') page.fire('opener', 'close_mask')
    },
  }

  function draw(next: Pad) {
    pad = next
    isPaying = false
    Object.assign(keys, emptyKeys(), { order: shuffle(keys.order) })
    const layer = makeLayer({ name: PROMPT, place: 'bottom' })
    layer.classList.add(next.layout === 'red-packet' ? 'red_mask' : 'mask')
    const panel = createApp(KeypadPanel, {
      pad: next,
      keys,
      onDigit: type,
      onClear: clear,
      onDrop: dropLast,
      onClose: own.close,
    })
    panel.mount(layer.appendChild(document.createElement('section')))
    const takeAway = page.layOver(layer)
    const giveBack = page.onBack(closeByKey)
    remove = () => {
      remove = undefined
      giveBack()
      takeAway() // before the key that has the focus goes
      panel.unmount()
    }
  }

  function closeByKey() {
    own.close()
    return true
  }

  const empty = () => Object.assign(keys, { digits: '' })
  const clear = () => isPaying || empty()
  const dropLast = () => isPaying || Object.assign(keys, { digits: keys.digits.slice(0, -1) })

  function type(digit: string) {
    if (isPaying) return
    // Six that led to nothing still stand there: the next one begins a new password.
    keys.digits = keys.digits.length < LENGTH ? keys.digits + digit : digit
    if (keys.digits.length < LENGTH) return
    Object.assign(keys, { prompt: PROMPT, isWrong: false }) // what came of the last ones is over
    isPaying = true
    const done = page.startWaiting()
    const current = pad
    page.after(PAUSE, async () => {
      done()
      if (current && pad === current) await pay(current)
      if (pad === current) isPaying = false
    })
  }

  async function pay(current: Pad) {
    const secret = await proofOf(current)
    if (secret === undefined || pad !== current) return
    const sent = current.fill(secret)
    if (!current.url) return follow(current, sent as Reply)
    if (current.onlyChecks) {
      const reply = await page.ask(current.url, sent as Fields, { wait: true, texts: NOTHING_PAID })
      if (reply) return follow(current, reply)
      return reply === null && takeAgain()
    }
    const reply = await page.change(current.url, sent as Fields, {
      changed,
      about: current.about,
      what: current.what,
      lost: RESULT_UNKNOWN,
      tell: silent,
      isYes: () => true, // each pad makes its own of a refusal
    })
    if (reply) return page.tellAnswer(reply.ok, () => follow(current, reply))
    empty() // nothing was paid, or nobody knows
  }

  function changed(reply?: Reply) {
    if (!reply || reply.ok) tellMoneyMoved()
    if (reply) return
    own.close()
    startOver()
  }

  /**
   * The digits, or the proof of them that answers a fresh challenge. Nothing when there is none: then nothing is sent.
   */
  async function proofOf({ challenge }: Pad) {
    if (!challenge) return keys.digits
    const { digits } = keys
    const reply = await page.ask(challenge.url, { ...challenge.fields }, { wait: challenge.wait, texts: NOTHING_PAID })
    if (reply === null) takeAgain()
    if (reply && !reply.ok) tellRefusal(reply)
    return reply?.ok ? code2(reply[challenge.field], digits) : undefined
  }

  /** The server has taken nothing: the session had to be renewed first. */
  function takeAgain() {
    empty()
    void renewalEnds().then(tellUnsent)
  }

  function follow({ onReply, callback, refused }: Pad, reply: Reply) {
    if (onReply === 'withdrawal') return followWithdrawal(reply)
    if (onReply !== 'again' || reply.ok) {
      callback?.(reply)
      if (onReply !== 'stays') own.close()
      return
    }
    tellRefusal(reply)
    empty()
    refused?.()
  }

  function tellRefusal({ msg }: Reply) {
    page.toast(msg)
    Object.assign(keys, { prompt: msg || PROMPT, isWrong: true })
  }

  function followWithdrawal(reply: Reply) {
    void page.showAlert(reply.msg) // stays while the page starts over
    if (hasCode(reply, 2)) return Object.assign(keys, { prompt: '密码输入错误，请重新输入！', isWrong: true })
    if (reply.ok) page.fire('html-common-money-index', 'draw_money')
    own.close()
    startOver(reply)
  }

  return own
}

/** A new order, each with the same chance. */
function shuffle(signs: string[]) {
  const order = [...signs]
  for (let i = order.length - 1; i > 0; i--) {
    const j = randomBelow(i + 1)
    ;[order[i], order[j]] = [order[j], order[i]]
  }
  return order
}
