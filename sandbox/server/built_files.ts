/**
 * Serves the built app as a real server should: texts compressed, and what lies in `assets/` kept by the browser for
 * good, because the names there change with the contents.
 */
import { cpSync, mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { gzipSync } from 'node:zlib'
import sirv from 'sirv'

/** From a copy, so that a build that runs meanwhile takes no file away from an open phone. */
export function builtFiles(folder: string) {
  const copy = mkdtempSync(join(tmpdir(), 'app-'))
  process.on('exit', () => rmSync(copy, { recursive: true, force: true }))
  cpSync(folder, copy, { recursive: true })
  for (const name of readdirSync(copy, { recursive: true, encoding: 'utf8' })) {
    if (!/\.(js|css|html|svg|json|wasm)$/.test(name)) continue
    const file = join(copy, name)
    writeFileSync(`${file}.gz`, gzipSync(readFileSync(file)))
  }
  return sirv(copy, {
    etag: true,
    gzip: true,
    setHeaders(response, path) {
      response.setHeader('content-security-policy', "frame-ancestors 'none'")
      response.setHeader('x-content-type-options', 'nosniff')
      response.setHeader('referrer-policy', 'same-origin')
      const isKept = path.startsWith('/assets/')
      response.setHeader('cache-control', isKept ? 'public, max-age=31536000, immutable' : 'no-cache')
    },
  })
}
