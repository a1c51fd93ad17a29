/** The camera on the whole screen, for videos, and for photos where the browser has none of its own. */
import './camera_screen.css'
import { phone } from '../current'
import { makeLayer } from '../dialogs/layer'
import { make } from '../make'
import { chooseFiles } from './browser_files'
import { createCamera, whenTaken } from './camera'

export async function takePhoto(): Promise<Blob | undefined> {
  if (await hasCamera()) return cameraScreen()
  // An empty choice leaves `photo` undefined, the same as a cancelled camera screen.
  const [photo] = await chooseFiles({ accept: 'image/*', camera: true })
  return photo
}

export const takeVideo = (seconds: number) => cameraScreen(seconds)

const hasCamera = async () =>
  !!(await navigator.mediaDevices?.enumerateDevices())?.some(({ kind }) => kind === 'videoinput')

/**
 * 65 becomes 1:05. It takes whole seconds from zero up.
 */
const clock = (seconds: number) => `${Math.floor(seconds / 60)}:${`${seconds % 60}`.padStart(2, '0')}`

/** Films when it is told how long, else takes a photo. */
async function cameraScreen(seconds = 0): Promise<Blob | undefined> {
  const camera = createCamera({ sound: seconds > 0 })
  // Set once filming begins and never cleared, so it also tells `show` and the shutter that a film
  // has begun.
  let stop: (() => void) | undefined
  let ticker: ReturnType<typeof setInterval> | undefined

  const picture = make('video', { 'aria-label': '相机画面' })
  picture.muted = true
  picture.playsInline = true
  const note = make('p', { role: 'timer' }, seconds ? clock(seconds) : '')
  const shutter = make('button', { class: 'shutter', 'aria-label': seconds ? '开始录像' : '拍照' })
  const turn = make('button', { class: 'turn', 'aria-label': '切换镜头', click: () => show(camera.turn()) })
  shutter.disabled = true
  turn.hidden = true

  // Opening, turning and getting the camera back all come through here. The shutter stays disabled
  // until the picture plays, and after a failure too.
  async function show(opening: Promise<MediaStream>) {
    shutter.disabled = true
    try {
      const stream = await opening
      // A film that has begun ends by that.
      whenTaken(stream, () => stop || show(camera.open()))
      picture.srcObject = stream
      await picture.play()
      picture.classList.toggle('mirror', camera.isMirror())
      turn.hidden = !(await camera.canTurn())
      shutter.disabled = false
    } catch (error) {
      if (!picture.isConnected) return // it has been closed meanwhile
      const isRefused = error instanceof DOMException && error.name === 'NotAllowedError'
      note.textContent = isRefused ? '没有相机权限，请在浏览器设置中允许' : '无法使用相机'
    }
  }

  function film(done: (film: Blob) => void) {
    stop = camera.film(seconds, done)
    shutter.setAttribute('aria-label', '停止录像')
    turn.hidden = true
    const began = Date.now()
    ticker = setInterval(() => {
      // Reckoned from the clock, since late ticks would add up: 12.4 of 60 seconds gone round to
      // 12 and show 0:48.
      note.textContent = clock(Math.max(seconds - Math.round((Date.now() - began) / 1000), 0))
    }, 1000)
  }

  async function photo() {
    // The frame is taken in the camera's own pixels. The `mirror` class is on the element alone,
    // so the photo isn't mirrored.
    const canvas = new OffscreenCanvas(picture.videoWidth, picture.videoHeight)
    canvas.getContext('2d')!.drawImage(picture, 0, 0)
    return canvas.convertToBlob({ type: 'image/jpeg', quality: 0.92 })
  }

  try {
    return await phone.dialogs.ask<Blob>((answer) => {
      shutter.addEventListener('click', async () => {
        // The first tap films, the next one stops. The answer then comes from the recorder, as it
        // does when the time runs out.
        if (stop) stop()
        else if (seconds) film(answer)
        else answer(await photo())
      })
      // Not awaited, because the layer has to stand while the browser may still be asking for
      // permission. `show` handles its own failures.
      void show(camera.open())
      return makeLayer(
        { name: seconds ? '录像' : '拍照', place: 'whole' },
        make(
          'section',
          { class: 'phone-camera' },
          picture,
          note,
          make(
            'footer',
            {},
            make('button', { class: 'phone-close', 'aria-label': '取消', click: () => answer() }),
            shutter,
            turn,
          ),
        ),
      )
    })
  } finally {
    // Reached by an answer, a cancel or a failure. Ending the camera also drops a film that was
    // cut off and closes a stream that arrives late.
    clearInterval(ticker)
    camera.end()
  }
}
