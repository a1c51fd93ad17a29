/** What happens while the member holds the button to talk. `HoldToTalk.vue` draws it. */
import { onScopeDispose, reactive } from 'vue'
import type { Page } from '../../common/page'
import { random } from '../../common/text/random'
import { phone } from '../../platform/current'
import { type Recording, ServiceFailure, type VoiceClip } from '../../platform/host'

/** A clip that was said to its end, and where it lies on the phone. */
export interface SpokenClip extends VoiceClip {
  path: string
}

export interface TalkOptions {
  /** What is shorter, in ms, is dropped. */
  shortest: number
  /** After so many seconds the recording ends by itself, and the clip is there although the member still holds. */
  longest: number
  /** Where the clips lie: "_documents/chat/audio/". */
  folder: string
  /** Asked at each press. With false nothing is recorded, and the release does nothing. */
  mayTalk?: () => boolean
}

interface Hearers {
  spoken: (clip: SpokenClip) => void
  /** The recorder broke off. Without a microphone, or leave to use it, the member has been told already. */
  failed: (reason: string) => void
}

interface Press {
  began: number
  /** Once the microphone is open. */
  recording?: Recording
  end: () => void
}

/** How long "too short" can be read, in ms. */
const READING = 800

/** `cancelling`: the finger has slid away. */
export type TalkState = 'still' | 'recording' | 'cancelling' | 'short'

export function useTalk({ toast, after, countSeconds, onBack, ended }: Page, options: TalkOptions, hearers: Hearers) {
  const talk = reactive({ state: 'still' as TalkState, seconds: 0 })
  /** The press that goes on. The recorder of an older one is no longer heard. */
  let press: Press | undefined
  let stopHiding = () => {}

  /** It goes on until `release` or its end. */
  async function begin() {
    if (press || options.mayTalk?.() === false) return
    stopHiding()
    Object.assign(talk, { state: 'recording', seconds: 0 })
    let stopCounting = () => {}
    const stopBack = onBack(() => {
      drop()
      return true
    })
    const own: Press = {
      began: Date.now(),
      end: () => {
        stopCounting()
        stopBack()
      },
    }
    press = own
    try {
      own.recording = await phone.recordVoice()
      if (press !== own) return own.recording.drop()
      stopCounting = countSeconds((passed) => {
        talk.seconds = passed
        if (passed < options.longest) return
        if (talk.state === 'cancelling') drop()
        else void finish()
      })
    } catch (error) {
      if (press !== own) return
      drop()
      const code = error instanceof ServiceFailure && error.code
      if (code !== 1 && code !== 2) return hearers.failed(reasonOf(error))
      toast(code === 1 ? '不能获取录音对象' : '不能获取录音对象：没有麦克风权限')
    }
  }

  /** Ends the press, and the hint goes. */
  function leave() {
    const recording = press?.recording
    press?.end()
    press = undefined
    talk.state = 'still'
    return recording
  }
  const drop = () => leave()?.drop()

  async function finish() {
    const recording = leave()
    try {
      const clip = await recording?.stop()
      if (!clip || ended.aborted) return
      const path = `${options.folder}${random(12)}.amr`
      await phone.files.writeForNow(path, clip.content)
      hearers.spoken({ ...clip, path })
    } catch (error) {
      if (!ended.aborted) hearers.failed(reasonOf(error))
    }
  }

  function release() {
    if (!press) return // it ended by itself before, or never began
    if (!press.recording || Date.now() - press.began < options.shortest) {
      drop()
      talk.state = 'short'
      stopHiding = after(READING, () => {
        talk.state = 'still'
      })
    } else if (talk.state === 'cancelling') drop()
    else void finish()
  }

  /** Whether the finger has slid away from where it began. */
  function slide(isAway: boolean) {
    if (press) talk.state = isAway ? 'cancelling' : 'recording'
  }

  onScopeDispose(drop)
  return { talk, begin, slide, release, drop }
}

const reasonOf = (error: unknown) => (error instanceof Error ? error.message : `${error}`)
