/** What clips are heard through. Browsers switch it on only within a tap; from then on it plays at any time. */
let speaker: AudioContext | undefined
let clips = 0

/** Switches it on for as long as `play` takes. Call this within the tap. */
export async function useSpeaker(play: (speaker: AudioContext) => Promise<unknown>) {
  speaker ??= new AudioContext()
  void speaker.resume()
  clips++
  try {
    await play(speaker)
  } finally {
    if (!--clips) {
      ignoreSilence(false)
      void speaker.suspend()
    }
  }
}

/** How long it may take to run, in ms. */
const PATIENCE = 2000

/** Whether it runs. Where it may not, no browser ever says so. */
export const isRunning = (context: AudioContext) =>
  Promise.race([
    context.resume().then(() => true),
    new Promise<boolean>((late) => setTimeout(() => late(false), PATIENCE)),
  ])

/** Clips are heard although an iPhone's switch says silent. Meanwhile nothing can be recorded. */
export function ignoreSilence(isIgnored: boolean) {
  const { audioSession } = navigator as { audioSession?: { type: 'auto' | 'playback' } }
  if (audioSession) audioSession.type = isIgnored ? 'playback' : 'auto'
}
