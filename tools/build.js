/** Builds the app and the local server into a folder of their own, where nothing that is built meanwhile disturbs them. Run there, `node server/main.js` serves the app. */
import { join, resolve } from 'node:path'
import { fileURLToPath, pathToFileURL } from 'node:url'
import { build } from 'vite'

export async function buildInto(folder) {
  process.chdir(fileURLToPath(new URL('..', import.meta.url)))
  await build({ logLevel: 'error', build: { outDir: join(folder, 'dist'), emptyOutDir: true } })
  await build({
    logLevel: 'error',
    configFile: false,
    publicDir: false,
    ssr: { noExternal: true },
    build: { ssr: 'sandbox/main.ts', outDir: join(folder, 'server'), emptyOutDir: true, target: 'node20' },
  })
}

if (import.meta.url === pathToFileURL(process.argv[1]).href) await buildInto(resolve(process.argv[2]))
