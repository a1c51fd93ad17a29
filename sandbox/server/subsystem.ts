/** What a file of a subsystem may export, to be found by the local server. */
import type { IncomingMessage, ServerResponse } from 'node:http'
import type { WebSocket } from 'ws'
import type { Calls, Changes } from './calls'
import type { ServerPages } from './page_template'

export interface Subsystem {
  /** Answers to the app's calls. */
  calls: Calls
  /** Which of them change something. */
  changes: Changes
  /** Pages that the server draws itself. */
  pages: ServerPages
  /** Sockets, by the setting that names their address. */
  sockets: Record<string, (socket: WebSocket, request: IncomingMessage) => void>
  /**
   * Files and streams, named like calls. One whose name ends in "/" has all that lies below, and is told which:
   * `'img_url/sounds/': (request, response, name) => send(request, response, sounds[name], 'audio/mpeg')`.
   */
  routes: Record<string, (request: IncomingMessage, response: ServerResponse, below: string) => unknown>
}

/** Joins what the files export. Two that answer the same call, or draw the same page, are a mistake. */
export function join(files: Record<string, Partial<Subsystem>>): Subsystem {
  const joined: Subsystem = { calls: {}, changes: {}, pages: {}, sockets: {}, routes: {} }
  const owners = new Map<string, string>()
  for (const [file, found] of Object.entries(files)) {
    for (const kind of Object.keys(joined) as (keyof Subsystem)[]) {
      for (const name of Object.keys(found[kind] ?? {})) {
        // A call and a file are told apart by nothing but their name.
        const place = `${kind === 'routes' ? 'calls' : kind} ${name}`
        const owner = owners.get(place)
        if (owner) throw new Error(`${owner} and ${file} both have ${name}`)
        owners.set(place, file)
      }
      Object.assign(joined[kind], found[kind])
    }
  }
  return joined
}
