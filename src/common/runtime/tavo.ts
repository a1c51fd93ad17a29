/** A box and a waiting layer that stand within the page, one of them at a time. */
import { layOver, makeLayer } from '../../platform/dialogs/layer'
import type { Stay } from '../../platform/host'
import { make } from '../../platform/make'
import { settings } from '../shared/settings'
import './tavo.css'

export function pageTavo(life: Stay) {
  let takeAway = () => {}
  life.ended.addEventListener('abort', () => clearInterval(tavo.timer))

  function show(layer: HTMLElement, id: string) {
    layer.id = id
    tavo.pop_bool = false
    takeAway = layOver(life, layer)
  }

  function hide() {
    takeAway()
    tavo.pop_bool = true
  }

  const tavo = {
    /** How many boxes there were. Each has an id of its own: "box0", "box1"... */
    index: 0,
    /** The countdown of the waiting layer. */
    timer: undefined as ReturnType<typeof setInterval> | undefined,
    /** Nothing of this shows. */
    pop_bool: true,

    /** False when something shows already. */
    sc_alert(
      title = '标题',
      content = '',
      button = '确定',
      onButton?: () => void,
      onClose?: () => void,
    ): undefined | false {
      leaveField(life)
      if (!tavo.pop_bool) return false
      const closer = (then?: () => void) => () => {
        hide()
        then?.()
      }
      const panel = make(
        'section',
        {},
        make('button', { class: 'phone-close', 'aria-label': '关闭', click: closer(onClose) }),
        titlePicture(),
        make('h2', {}, title),
        make('p', { class: 'text' }, content),
        make('footer', {}, make('button', { class: 'main', click: closer(onButton) }, button)),
      )
      show(makeLayer({ role: 'alertdialog', name: title }, panel), `box${tavo.index}`)
      tavo.index++
    },

    all_alert() {},

    /** Stays until `closeWaiting`, or for so many seconds. False when something shows already. */
    showWaiting(seconds = 0): undefined | false {
      leaveField(life)
      if (!tavo.pop_bool) return false
      show(makeLayer({ role: 'progressbar', name: '请稍候' }, make('section', {}, titlePicture())), 'wait')
      if (seconds <= 0) return
      let left = seconds
      tavo.timer = setInterval(() => {
        left--
        if (left <= 0) tavo.closeWaiting()
      }, 1000)
    },

    /** False when there was none. */
    closeWaiting(): undefined | false {
      if (!life.view.element.querySelector(':scope > #wait')) return false
      clearInterval(tavo.timer)
      tavo.timer = undefined
      hide()
    },
  }
  return tavo
}

const titlePicture = () => make('img', { class: 'title-picture', src: settings.pop_title_url ?? 'icon.svg', alt: '' })

/** The keyboard of the phone hides. */
function leaveField({ view }: Stay) {
  const field = document.activeElement
  if (field instanceof HTMLElement && field.matches('input, textarea') && view.element.contains(field)) field.blur()
}
