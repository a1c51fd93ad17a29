/** The local server stands in for the real one: see the README. */
import './server/zone'
import { readFileSync } from 'node:fs'
import { leaveOldIds } from './basics/draws'
import { appServer } from './server/app_server'
import { listen, NAMES, serverFor } from './server/listening'
import { servePage } from './server/page_server'
import { subsystems } from './subsystems'
import { li, type Member, wang, zhou } from './world/members'

// Death by a signal would skip Node's "exit" listeners; process.exit runs them.
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) process.on(signal, () => process.exit())

const wanted = process.env.PORT
/** The built app; while it is being written, another server serves it, at another port. */
const files = process.env.APP_FILES ?? 'dist'
/**
 * Read before anything listens, so without the built settings the start ends here.
 */
const settings = JSON.parse(readFileSync(`${files}/settings.json`, 'utf8'))
/**
 * The address of the pages is passed as a function because pagesPort is not known yet. It must not
 * be called before the variables below exist, and it brings port 0 until the second listen has
 * returned.
 */
const app = appServer(files, settings, subsystems, (host) => `http://${host}:${pagesPort}`)
const pages = serverFor((url, request, response) =>
  servePage(url, request, response, settings, subsystems, `http://${url.hostname}:${appPort}`),
)
let port = 0
let appPort = 0
let pagesPort = 0
// Runs before either server listens, so no request can come earlier.
leaveOldIds()

try {
  // A port that was asked for is the only one tried. Otherwise the choice is 8080 to 8179.
  port = await listen(app, wanted ? [Number(wanted)] : Array.from({ length: 100 }, (_, i) => 8080 + i))
  // Links lead to APP_PORT when another server has the app; unset, empty or 0 means this server's
  // own port.
  appPort = Number(process.env.APP_PORT) || port
  // The port after the app's is tried first, and 0 lets the system pick a free one. The limit
  // keeps 65,535 from becoming 65,536, which is no port.
  pagesPort = await listen(pages, [Math.min(port + 1, 65_535), 0])
} catch (error) {
  const { code, message } = error as NodeJS.ErrnoException
  // The advice to choose another port fits only when one was asked for; any other failure shows
  // its own message.
  console.error(
    code === 'EADDRINUSE' && wanted
      ? `Port ${wanted} is taken. Choose another one: PORT=8090 npm start`
      : `The server could not start: ${message}`,
  )
  process.exit(1)
}

const [first, second, third] = NAMES
const demo = ({ mobile, password, true_name, nick_name }: Member) =>
  `${mobile} / ${password}   ${true_name || nick_name}`
console.log(`
The app runs with sample data in memory. Open it and sign in as one of three members:

  http://${first}:${appPort}/   ${demo(wang)}, who has done nearly everything
  http://${second}:${appPort}/   ${demo(li)}, her friend, who begins
  http://${third}:${appPort}/   ${demo(zhou)}, who is new

A browser takes the addresses for three phones, so the members can chat. What they apply for waits for the organisation:
you decide it at http://${first}:${appPort}/sandbox/reviews. Ctrl+C ends the server.
`)
