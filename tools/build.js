/**
 * Builds the app and the local server into a folder of their own, where nothing that is built meanwhile disturbs them.
 * Run there, `node server/main.js` serves the app.
 */
import { join, resolve } from 'node:path'
import { fileURLToPath, pathToFileURL } from 'node:url'
import { build } from 'vite'
import { serverBuild } from './server_build.js'

export async function buildInto(folder) {
  process.chdir(fileURLToPath(new URL('..', import.meta.url)))
  await build({ logLevel: 'error', build: { outDir: join(folder, 'dist'), emptyOutDir: true } })
  await build({ logLevel: 'error', ...serverBuild(join(folder, 'server')) })
}

if (import.meta.url === pathToFileURL(process.argv[1]).href) await buildInto(resolve(process.argv[2]))
