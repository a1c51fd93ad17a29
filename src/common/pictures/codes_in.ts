import { lateWords } from '../../platform/late_code/late_code'
import type { Page } from '../page'

/** The codes in a picture; none when there are none, or it is no picture. Nothing when the member was told why not. */
export async function codesIn({ toast }: Pick<Page, 'toast'>, picture: Blob, types?: number[]) {
  try {
    const { readCodes } = await import('./codes')
    return await readCodes(picture, types)
  } catch (error) {
    const why = lateWords(error)
    if (!why) return []
    toast(why)
    return undefined
  }
}
