/*
 * Plays one clip on the speaker it is given, and ends when the clip has run out or is stopped. AMR
 * goes through the codec, all else through the browser's own decoder.
 */
import { ServiceFailure } from '../host'
import { fromAmr, isAmr, RATE } from './amr'
import { ignoreSilence, isRunning } from './speaker'

export async function playSound(speaker: AudioContext, sound: Blob, stop: AbortSignal) {
  const source = speaker.createBufferSource()
  source.buffer = (await isAmr(sound))
    ? speech(await fromAmr(sound))
    : await speaker.decodeAudioData(await sound.arrayBuffer())
  if (!(await isRunning(speaker))) throw new ServiceFailure('请再点一次')
  // An abort during the decoding came before the listener below was there, which would never hear
  // of it.
  if (stop.aborted) return
  source.connect(speaker.destination)
  ignoreSilence(true)
  await new Promise<void>((ended) => {
    source.onended = () => ended()
    stop.addEventListener('abort', () => source.stop())
    source.start()
  })
}

function speech(samples: Float32Array<ArrayBuffer>) {
  // A buffer of length 0 throws, so an empty clip becomes one silent sample.
  const buffer = new AudioBuffer({ length: Math.max(samples.length, 1), sampleRate: RATE })
  buffer.copyToChannel(samples, 0)
  return buffer
}
