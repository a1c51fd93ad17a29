/** A file as text that can be shown or sent in a field: "data:image/jpeg;base64,...". */
export async function dataUrl(file: Blob): Promise<string> {
  const reader = new FileReader()
  reader.readAsDataURL(file)
  await new Promise((read) => reader.addEventListener('loadend', read))
  if (reader.error) throw reader.error
  return `${reader.result}`
}
