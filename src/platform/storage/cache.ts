/** What the phone keeps only for speed and can get again. */
import type { Files } from '../host'

/** Copies of pictures that the member chose, until they have been shrunk or sent. */
export const PICKED = '_doc/picked/'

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
