import type { Phone } from '../host'
import { choosesWord } from '../keys'

/**
 * Each tap lays down an entry of the browser's history, up to so many, and each press of the back button takes one.
 * Safari and Firefox leave out those that came without a tap of their own.
 */
const MOST = 10

/** The app's place among them, also after a restart. */
let place = 0
/** It never stays as low as this: the page before the app lies there, or what a frame has left. */
let ground = 0

/** By so much the app has made the history longer. What lay ahead goes with each entry. */
let grown = 0

function push() {
  const { length } = history
  history.pushState(++place, '')
  grown += history.length - length
}

/** How long the history is without the app's own entries. Only a new page in a frame changes that. */
export const lengthOfOthers = () => history.length - grown

/** Where the app stands now: a frame that makes a step remembers it for `stepBack`. */
export const placeNow = () => place
let isStepping = false
/** Takes back the step that a frame made at a place, and what taps have laid upon it since. */
export function stepBack(from: number) {
  isStepping = place > from
  history.go(from - place - 1)
}

/** The next press of the back button comes to the app, whatever lies in the history now. */
export function standOnTop() {
  ground = place
  push()
}

/** The browser's back button and Escape are the phone's back key. */
export function bindBackKey(phone: Phone) {
  place = Number(history.state) || 0
  if (!place) push()
  addEventListener('click', () => place < ground + MOST && push(), true)
  addEventListener('popstate', ({ state }) => {
    const isKey = !isStepping && !(state > place)
    isStepping = false
    place = Number(state) || 0
    while (place < ground + 2) push() // one lies under the app again
    if (isKey) phone.back()
  })
  addEventListener('keydown', (key) => {
    if (key.key !== 'Escape' || key.defaultPrevented || choosesWord(key)) return
    key.preventDefault()
    phone.back()
  })
}
