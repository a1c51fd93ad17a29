/** What every form and chat needs, fetched before: a picture is chosen, or a word said, also while there is no network. */
import { realFile } from '../late_code/real_file'
import { keepWorker } from '../late_code/workers'
import speech from '../sound/amr.worker.ts?worker&url'
import microphone from '../sound/microphone.js?url'
import pictures from './jpeg.worker.ts?worker&url'

/** So long after its start, in ms, the app has come to rest. */
const REST = 5000

export function fetchAhead() {
  const { connection } = navigator as { connection?: { saveData: boolean } }
  if (connection?.saveData || import.meta.env.DEV) return // while it is written, code comes in many small files
  setTimeout(() => fetchAll().catch(() => {}), REST) // who needs it then tries again
}

/** One after the other: nothing that the member does has to wait. */
async function fetchAll() {
  for (const worker of [pictures, speech]) await keepWorker(worker)
  await realFile(microphone)
  await Promise.all([import('../sound/record_voice'), import('../sound/play_sound')])
}
