import { phone } from '../current'
import { ServiceFailure } from '../host'
import { MISSED, onMissedCode, STUCK } from './late_code'

const UPDATED = '应用已更新，请重新打开'
/** How long the server may take to say which build it has, in ms. */
const PATIENCE = 5000

/** The app's first file. Each build calls it otherwise. What a portal answers in place of the app has no room for pages. */
const firstFile = (page: Document) =>
  page.getElementById('pages') && page.querySelector('script[type=module]')?.getAttribute('src')

/** Whether the server has another build than the one that runs here. */
async function isReplaced() {
  try {
    const answer = await fetch('./index.html', { cache: 'no-store', signal: AbortSignal.timeout(PATIENCE) })
    const there = firstFile(new DOMParser().parseFromString(await answer.text(), 'text/html'))
    return !!there && there !== firstFile(document)
  } catch {
    return false
  }
}

/**
 * An update takes away what the open app hasn't loaded yet: then the member can open it anew. Gives what says why a screen
 * could not be drawn.
 */
export function followBuilds() {
  let looking = Promise.resolve(MISSED)
  let isAsked = false
  onMissedCode(async (failure) => {
    const why = failure.message === STUCK ? STUCK : MISSED
    failure.message = why // the browser's own words are for developers
    looking = isReplaced().then((isNew) => (isNew ? UPDATED : why))
    const text = await looking
    if (text === MISSED || isAsked) return
    isAsked = true
    if (await phone.dialogs.confirm({ text, yes: '重新打开', no: '稍后' })) phone.restart()
    isAsked = false
  })
  return async (error: Error) => {
    if (error.message !== MISSED) throw error
    throw new ServiceFailure(await looking)
  }
}
