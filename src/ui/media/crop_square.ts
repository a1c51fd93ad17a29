import { h } from 'vue'
import type { Page } from '../../common/page'
import { askInSheet } from '../forms/sheet'

/** Lets the member cut a square out of a picture, over the page. Gives it as JPEG; undefined when cancelled. */
export async function cropSquare(page: Page, picture: Blob): Promise<Blob | undefined> {
  // The cropper is too heavy to come with every page.
  const { default: SquareCropper } = await import('./SquareCropper.vue')
  return askInSheet<Blob>(
    page,
    '裁剪图片',
    (answer) => h(SquareCropper, { picture, onDone: answer, onCancel: () => answer() }),
    'whole',
  )
}
