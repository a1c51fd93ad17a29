/** The phone's own folders: private documents, public documents, downloads. */
export const dirs = () => ({ doc: '_doc/', documents: '_documents/', downloads: '_downloads/' })

/** Parts a text at the last mark. One that is missing or stands in front parts nothing. */
function partAtLast(text: string, mark: string) {
  const place = text.lastIndexOf(mark)
  return place > 0 ? [text.slice(0, place), text.slice(place + 1)] : undefined
}

/** b.tar.gz is called b.tar and is a gz. */
export function fileExtInfo(file: string) {
  const [fileName, fileExt] = partAtLast(file, '.') ?? [file, '']
  return { fileName, fileExt }
}

/** The folder of a file and its name, whole and in parts. */
export function fileInfo(whole: string) {
  const [path, file] = partAtLast(whole, '/') ?? ['', whole]
  return { path, file, ...fileExtInfo(file) }
}
