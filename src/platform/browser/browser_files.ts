/** How files come into a browser and leave it again. */
import { ServiceFailure } from '../host'
import { make } from '../make'

interface Wanted {
  /** Kinds and endings: "image/*", ".pdf,.doc". */
  accept?: string
  several?: boolean
  /** Takes a new picture, where the browser has a way to it. */
  camera?: boolean
}

/** Lets the member choose files. None when cancelled. */
export function chooseFiles({ accept = '', several = false, camera = false }: Wanted = {}): Promise<File[]> {
  // Browsers open the chooser only right after a tap, and say nothing when they don't.
  if (navigator.userActivation?.isActive === false) return Promise.reject(new ServiceFailure('请再点一次'))
  return new Promise((done) => {
    const end = () => {
      chooser.remove()
      done([...(chooser.files ?? [])])
    }
    const chooser = make('input', { type: 'file', accept, hidden: '', cancel: end, change: end })
    chooser.multiple = several
    if (camera) chooser.setAttribute('capture', 'environment')
    document.body.append(chooser) // Safari may forget one that stands nowhere
    chooser.click()
  })
}

/** Puts a file into the browser's downloads. It is never opened here: it would run with the rights of the app. */
export function saveFile(name: string, content: Blob) {
  const href = URL.createObjectURL(content)
  make('a', { href, download: name.slice(name.lastIndexOf('/') + 1) }).click()
  setTimeout(() => URL.revokeObjectURL(href), 60_000)
}
