/** Films and documents that records can name: `img_url` followed by "videos/dogs.webm"... */
import { pdf } from './pdf'
import { send } from './sending'
import type { Subsystem } from './subsystem'

const inlined = import.meta.glob<string>('../pictures/films/*', { query: '?inline', import: 'default', eager: true })
const films = Object.fromEntries(
  Object.entries(inlined).map(([path, text]) => [path.split('/').at(-1), Buffer.from(text.split(',')[1], 'base64')]),
)

const titleOf = (path: string) => path.slice(path.lastIndexOf('/') + 1).replace(/\.\w+$/, '')

export const routes: Subsystem['routes'] = {
  /**
   * Eight seconds, upright, by the name of the photograph: "dogs.webm", with stills: "dogs-1.webp". Any other name has
   * twelve seconds across.
   */
  'img_url/videos/': (request, response, below) => send(request, response, below, films[below] ?? films['wide.mp4']),
  /** A sheet with the file's name as its title. */
  'img_url/documents/': (request, response, below) => send(request, response, below, pdf(titleOf(below))),
  'img_url/static/upload/': (request, response, below) => send(request, response, below, pdf(titleOf(below))),
}
