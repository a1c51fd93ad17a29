import { make } from '../make'

interface Words {
  title: string
  note?: string
  /** Its one button. */
  button: string
  /** What stands on the button once it has been tapped. */
  busy: string
}

/** Stands there when the app takes long to come. */
export function drawOpening() {
  // The page's own words are for when no code comes. It may still be on its way itself.
  const begin = () => document.getElementById('late')?.remove()
  begin()
  addEventListener('DOMContentLoaded', begin)
  const note = make('p', { role: 'status' }, '正在打开…')
  /** Made at once it would hold up the disk, and few would see it. */
  function draw() {
    if (!note.isConnected)
      document.body.prepend(make('main', { class: 'phone-still', inert: '' }, make('h1', {}, '澜启'), note))
    return note.parentElement as HTMLElement
  }
  const late = setTimeout(draw, 700)
  let isOver = false
  return {
    /** Says what the member can do about it; `again` is behind a button. */
    tell(text: string, again?: () => unknown) {
      if (isOver) return
      const screen = draw()
      screen.removeAttribute('inert')
      note.textContent = text
      screen.querySelector('button')?.remove()
      if (again) screen.append(make('button', { click: again }, '重试'))
    },
    end() {
      isOver = true
      clearTimeout(late)
      note.parentElement?.remove()
    },
  }
}

/** Stands in place of the app while it doesn't run here. Ends at the tap on its button; whoever asked removes it. */
export function drawStill({ title, note = '', button: name, busy }: Words): Promise<HTMLElement> {
  return new Promise((done) => {
    const button = make('button', { click: start }, name)
    const screen = make(
      'main',
      { class: 'phone-still' },
      make('img', { src: './icon.svg', alt: '' }),
      make('h1', {}, title),
      make('p', {}, note),
      button,
    )
    function start() {
      button.disabled = true
      button.textContent = busy
      done(screen)
    }
    document.body.append(screen)
    button.focus()
  })
}
