/** The broadcaster's camera, and its way on air: begun, paused, and begun anew whenever the line breaks. */
import { onScopeDispose, type Ref, ref } from 'vue'
import { once } from '../../common/flow'
import { usePage } from '../../common/page'
import { createCamera } from '../../platform/browser/camera'
import { type Pushing, push } from './pushing'

/** In ms. */
const AGAIN_AFTER = 500
const BACK_AFTER = 4000
const SEEN_AFTER = 1000

export function useOnAir(picture: Readonly<Ref<HTMLVideoElement | null>>) {
  const page = usePage()
  const { after, toast } = page
  const state = ref<'off' | 'on air' | 'paused'>('off')
  /** Where the film goes; until the server has said so nothing can be done. */
  const address = ref('')
  /** What is wrong with the camera. */
  const trouble = ref('')
  const isMirror = ref(false)

  const camera = createCamera({ sound: true })
  onScopeDispose(camera.end)
  let film: MediaStream | undefined
  /** Until the camera is open, or can't be. */
  let opening = Promise.resolve()
  let pushing: Pushing | undefined

  async function look(stream: Promise<MediaStream>) {
    try {
      film = await stream
      for (const track of film.getTracks()) track.onended = lose
      change(state.value)
      trouble.value = ''
      isMirror.value = camera.isMirror()
      if (!picture.value) return
      picture.value.srcObject = film
      await picture.value.play()
    } catch (error) {
      const isRefused = (error as Error).name === 'NotAllowedError'
      if (!film?.active) trouble.value = isRefused ? '没有相机权限，请在浏览器设置中允许' : '无法使用相机'
    }
  }

  function show(stream: Promise<MediaStream>) {
    opening = look(stream)
    return opening
  }

  /** A call or another app has taken the camera, or a headset was switched off. */
  function lose() {
    film = undefined
    stop()
    comeBack()
  }

  function stop() {
    pushing?.stop()
    pushing = undefined
  }

  /** True when the film is on its way. */
  const begin = () => {
    beginning ??= send().finally(() => {
      beginning = undefined
    })
    return beginning
  }
  let beginning: Promise<boolean> | undefined
  async function send(): Promise<boolean> {
    stop()
    await opening
    // It was taken away, or refused before the member allowed it.
    if (!film?.active) await show(camera.open())
    if (!film?.active) return false
    const sent = film
    try {
      pushing = await push(page, address.value, sent, comeBack)
    } catch (error) {
      console.warn('The broadcast could not be sent.', error)
    }
    // Who turns the camera meanwhile ends its film.
    await opening
    return film === sent ? !!pushing : send()
  }
  /** The line broke by itself. */
  function comeBack() {
    pushing = undefined
    after(BACK_AFTER, async () => {
      if (state.value !== 'off' && !pushing && !(await begin())) comeBack()
    })
  }

  /** While it is paused, viewers see and hear nothing. */
  function change(next: typeof state.value) {
    state.value = next
    for (const track of film?.getTracks() ?? []) track.enabled = next !== 'paused'
  }

  const [toggle] = once(async () => {
    if (state.value !== 'off') return change(state.value === 'on air' ? 'paused' : 'on air')
    if (!(await begin())) return
    change('on air')
    toast('开始直播')
    // Whoever has waited for it with the finger on the button doesn't mean the pause that it offers now.
    await new Promise<void>((done) => after(SEEN_AFTER, done))
  })
  const [turn] = once(async () => {
    await show(camera.turn())
    if (state.value !== 'off') await begin()
  })
  const [restart] = once(async () => {
    stop()
    await new Promise<void>((done) => after(AGAIN_AFTER, done))
    if (!(await begin())) return
    change('on air')
    toast('重新直播')
  })

  return {
    state,
    address,
    trouble,
    isMirror,
    toggle,
    turn,
    restart,
    stop,
    open(to: string) {
      address.value = to
      void show(camera.open())
    },
  }
}
