/** A file as text that can be shown or sent in a field: "data:image/jpeg;base64,...". */
export async function dataUrl(file: Blob): Promise<string> {
  const reader = new FileReader()
  reader.readAsDataURL(file)
  await new Promise((read) => reader.addEventListener('loadend', read))
  if (reader.error) throw reader.error
  return `${reader.result}`
}

/** The file behind such a text. */
export function fileIn(dataUrl: string) {
  const [head, base64] = dataUrl.split(',')
  const bytes = Uint8Array.from(atob(base64), (sign) => sign.charCodeAt(0))
  return new Blob([bytes], { type: /^data:([^;]*)/.exec(head)?.[1] })
}
