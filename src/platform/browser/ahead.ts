/** What every form and chat needs, fetched before: a picture is chosen, or a word said, also while there is no network. */
import speech from '../sound/amr.worker.ts?worker&url'
import microphone from '../sound/microphone.js?url'
import pictures from './jpeg.worker.ts?worker&url'

/** So long after its start, in ms, the app has come to rest. */
const REST = 5000

export function fetchAhead() {
  const { connection } = navigator as { connection?: { saveData: boolean } }
  if (!connection?.saveData) setTimeout(() => fetchAll().catch(() => {}), REST) // who needs it then tries again
}

/** One after the other: nothing that the member does has to wait. The browser keeps the files. */
async function fetchAll() {
  for (const file of [pictures, speech, microphone]) await (await fetch(file, { priority: 'low' })).blob()
  await Promise.all([import('../sound/record_voice'), import('../sound/play_sound')])
}
