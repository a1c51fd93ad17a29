/*
 * Gathers what the microphone hears, piece by piece from an audio worklet, and joins it into one
 * AMR clip at the end. The microphone stays open until `stop` or `drop` is called, so whoever gets
 * a recording has to call one of them.
 */
import { type Recording, ServiceFailure } from '../host'
import { haveFiles } from '../late_code/workers'
import { RATE, toAmr } from './amr'
import code from './microphone.js?url'
import { isRunning } from './speaker'

const NO_MICROPHONE = '没有麦克风'

export async function recordVoice(): Promise<Recording> {
  const microphone = await openMicrophone()
  const context = new AudioContext({ sampleRate: RATE })
  const pieces: Float32Array[] = []

  function end() {
    for (const track of microphone.getTracks()) track.stop()
    void context.close().catch(() => {}) // it was closed before
  }

  try {
    if (!(await isRunning(context))) throw new ServiceFailure(NO_MICROPHONE, 1)
    await haveFiles(code)
    await context.audioWorklet.addModule(code)
    const ear = new AudioWorkletNode(context, 'microphone', { numberOfOutputs: 0 })
    ear.port.onmessage = ({ data }: MessageEvent<Float32Array>) => pieces.push(data)
    context.createMediaStreamSource(microphone).connect(ear)
  } catch (error) {
    // The microphone is already open here, and the caller gets no recording with which to close
    // it.
    end()
    throw error
  }
  return {
    async stop() {
      end()
      const samples = new Float32Array(pieces.reduce((sum, piece) => sum + piece.length, 0))
      // Silence would still have brought samples; none at all means that nothing was heard.
      if (!samples.length) throw new ServiceFailure(NO_MICROPHONE, 1)
      let place = 0
      for (const piece of pieces) {
        samples.set(piece, place)
        place += piece.length
      }
      // Counted before `toAmr` fills up the last frame: 20,000 samples at 8000 a second are 2.5
      // seconds.
      return { content: await toAmr(samples), seconds: samples.length / RATE }
    },
    drop: end,
  }
}

async function openMicrophone() {
  try {
    // Without a safe connection a browser has no media devices at all.
    return await navigator.mediaDevices.getUserMedia({ audio: { channelCount: 1 } })
  } catch (error) {
    // Only a refusal gets code 2. All else gets 1, even the TypeError that comes where
    // `mediaDevices` is undefined.
    const isRefused = error instanceof DOMException && error.name === 'NotAllowedError'
    throw new ServiceFailure(isRefused ? '没有麦克风权限' : NO_MICROPHONE, isRefused ? 2 : 1)
  }
}
