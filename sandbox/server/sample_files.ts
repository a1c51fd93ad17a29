/** Films and documents that records can name: `img_url` followed by "videos/301.mp4"... */
import { pdf } from './pdf'
import { send } from './sending'
import type { Subsystem } from './subsystem'

const films = import.meta.glob<string>('../pictures/films/*.mp4', { query: '?inline', import: 'default', eager: true })
const film = (name: string) => Buffer.from(films[`../pictures/films/${name}.mp4`].split(',')[1], 'base64')
const [tall, wide] = [film('tall'), film('wide')]

const titleOf = (path: string) => path.slice(path.lastIndexOf('/') + 1).replace(/\.\w+$/, '')

export const routes: Subsystem['routes'] = {
  /** Twelve seconds, upright; below "wide/" across. */
  'img_url/videos/': (request, response, below) =>
    send(request, response, below, below.startsWith('wide/') ? wide : tall),
  /** A sheet with the file's name as its title. */
  'img_url/documents/': (request, response, below) => send(request, response, below, pdf(titleOf(below))),
  'img_url/static/upload/': (request, response, below) => send(request, response, below, pdf(titleOf(below))),
}
