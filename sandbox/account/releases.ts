/** Versions of the app. The installed one is the current one until whoever tries the app offers another. */
import { type Call, type Calls, refuse } from '../server/calls'
import type { Subsystem } from '../server/subsystem'

const current = {
  banben: '1.0.0',
  state: 1,
  type: 0,
  ios: 0,
  url: 'files/releases/pages.wgt',
  content: '<p>语音提问更快；账单可以按月查看。</p>',
  data: { content: '<p>已是最新版本。</p>' },
}

const tell = () => current

/** `version`, and for an update that the member may refuse `state` 0. */
function offer({ fields: { version, state = 1 } }: Call) {
  if (!/^\d+(\.\d+)+$/.test(version)) refuse('version=1.1.0')
  Object.assign(current, { banben: version, state, data: { content: current.content } })
  return current
}

export const calls: Calls = {
  'sappUrl/tavoapp/VersionUpdate/update': tell,
  'sappUrl/tavoapp/VersionUpdate/iosUpdate': tell,
  'sandbox/release': offer,
}

export const routes: Subsystem['routes'] = {
  /** Takes its time, so that one sees how far it is. */
  async 'img_url/releases/pages.wgt'(_request, response) {
    const piece = Buffer.alloc(400_000)
    response.writeHead(200, { 'content-length': piece.length * 10, 'content-type': 'application/octet-stream' })
    for (let k = 0; k < 10; k++) {
      response.write(piece)
      await new Promise((done) => setTimeout(done, 200))
    }
    response.end()
  },
}
