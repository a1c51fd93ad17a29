import { random } from '../../common/text/random'
import { phone } from '../../platform/current'
import { PICKED } from '../../platform/storage/cache'

/** A file that the member picked to send it. `upload` of the page takes it as it is. */
export interface PickedFile {
  path: string
  name: string
  content: File
}

/**
 * Lets the member choose one file of the accepted kinds ("video/*", ".pdf,.doc"), default any; undefined when
 * cancelled.
 */
export async function pickFile(accept?: string): Promise<PickedFile | undefined> {
  const [content] = await phone.pickFiles({ accept })
  if (!content) return
  const { name } = content
  // The server hears the name that the file has, so a folder of its own keeps it apart from others.
  const path = `${PICKED}${random(12)}/${name.replace(/[/\\]/g, '_')}`
  await phone.files.writeForNow(path, content)
  return { path, name, content }
}
