/** What the phone keeps only for speed and can get again. */
import type { Files } from '../host'

/** Copies of what the member chose, until they have been shrunk or sent. The next start deletes what is left there. */
export const PICKED = '_doc/picked/'

/**
 * Writes a file that goes with the next start as well, though it lies among others that stay. A mark names it: written
 * first, it is there whenever the app ends.
 */
export async function writePassing(files: Files, path: string, content: Blob) {
  await files.writeForNow(PICKED + path, new Blob())
  await files.writeForNow(path, content)
}

export async function deletePassing(files: Files, path: string) {
  await files.delete(path)
  await files.delete(PICKED + path)
}

/** For a start: the pages that could have sent what was chosen are gone. */
export async function forgetPicked(files: Files) {
  for (const found of await files.list(PICKED)) {
    const named = found.slice(PICKED.length)
    if (named.startsWith('_')) await files.delete(named)
    await files.delete(found)
  }
}

/** A browser keeps caches only for safe addresses. */
const stores = async () =>
  'caches' in globalThis ? Promise.all((await caches.keys()).map((name) => caches.open(name))) : []

export async function cacheSize(files: Files) {
  const picked = (await files.list(PICKED)).map((path) => files.read(path))
  const answers = (await stores()).map(async (cache) => {
    const kept = await Promise.all((await cache.keys()).map((request) => cache.match(request)))
    return Promise.all(kept.map((answer) => answer?.blob()))
  })
  const blobs = [...(await Promise.all(picked)), ...(await Promise.all(answers)).flat()]
  return blobs.reduce((sum, blob) => sum + (blob?.size ?? 0), 0)
}

export async function clearCache(files: Files) {
  for (const path of await files.list(PICKED)) await files.delete(path)
  if ('caches' in globalThis) for (const name of await caches.keys()) await caches.delete(name)
}
