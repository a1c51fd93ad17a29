import { fromAmr, isAmr, RATE } from './amr'

export async function playSound(sound: Blob, stop: AbortSignal) {
  const context = new AudioContext()
  try {
    const source = context.createBufferSource()
    source.buffer = (await isAmr(sound))
      ? speech(await fromAmr(sound))
      : await context.decodeAudioData(await sound.arrayBuffer())
    if (stop.aborted) return
    source.connect(context.destination)
    await new Promise<void>((ended) => {
      source.onended = () => ended()
      stop.addEventListener('abort', () => source.stop())
      source.start()
    })
  } finally {
    void context.close()
  }
}

function speech(samples: Float32Array<ArrayBuffer>) {
  const buffer = new AudioBuffer({ length: Math.max(samples.length, 1), sampleRate: RATE })
  buffer.copyToChannel(samples, 0)
  return buffer
}
