import { phone } from '../../platform/current'

/** 1 on Android, 2 on iOS, 0 otherwise. */
export const OS = () => ({ android: 1, ios: 2, other: 0 })[phone.system]

/** Maker, model and identifier. Fails when the phone doesn't tell. */
export const devices = () => phone.facts()

export const call = (number: string | number) => phone.openAddress(`tel:${number}`)

export const vibrate = (milliseconds = 500) => void navigator.vibrate?.(milliseconds)

/** How long a tone lasts, and the pause after it, in seconds. */
const TONE = 0.15

export function beep(times = 1) {
  const sound = new AudioContext()
  const volume = new GainNode(sound, { gain: 0.2 })
  volume.connect(sound.destination)
  for (let k = 0; k < times; k++) {
    const tone = new OscillatorNode(sound, { frequency: 880 })
    tone.connect(volume)
    tone.start(sound.currentTime + k * 2 * TONE)
    tone.stop(sound.currentTime + (k * 2 + 1) * TONE)
    if (k === times - 1) tone.onended = () => void sound.close()
  }
}
