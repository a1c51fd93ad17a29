/** The pictures that a group can have. They come with the app; the server knows them by name. */

const FOLDER = 'static/img/headimg/'

/** "1.png" to "24.png"; there is no eleventh. */
export const groupPictures = Array.from({ length: 24 }, (_, i) => `${i + 1}.png`).filter((name) => name !== '11.png')

/** The name in what pages and the server hand over, which may be a path. */
export const pictureName = (path?: string) => `${path ?? ''}`.split('/').at(-1) ?? ''

export const groupPicture = (path?: string) => (pictureName(path) ? FOLDER + pictureName(path) : '')
