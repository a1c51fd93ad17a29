/** Pictures and voice clips go to the server as files first; the message only has their name. */
import { computed, ref } from 'vue'
import { orTell } from '../../common/flow'
import type { Page } from '../../common/page'
import { scaleBySize, shrink } from '../../common/pictures/shrink'
import { throughRenewal } from '../../common/server/unsent'
import { phone } from '../../platform/current'

const PICTURE = '2'
const CLIP = '3'

/** `address` is the call that keeps a file and answers its `file_name`. Each function gives that name, or nothing. */
export function useUploads({ ask, ended, showAlert, toast }: Page, address: () => string) {
  const running = ref(0)
  // The call ends with the page.
  ended.addEventListener('abort', () => running.value && phone.dialogs.toast('图片或语音还没有发完，没有发出'))

  async function sending(work: () => Promise<string | undefined>) {
    running.value++
    try {
      return await work()
    } finally {
      running.value--
    }
  }

  async function up(content_type: string, file?: Blob): Promise<string | undefined> {
    const content = await dataUrl(file).catch(({ message }) => void toast(`读写出现异常: ${message}`))
    if (!content) return
    return (
      await orTell(
        throughRenewal(() => ask(address(), { content_type, content })),
        toast,
      )
    )?.file_name
  }

  /** Scales a picture down by its size; a photo was made smaller before. */
  async function picture(file: Blob) {
    try {
      return await sending(async () => up(PICTURE, await shrink(file, { scale: scaleBySize(file.size) })))
    } catch (error) {
      await showAlert((error as Error).message)
    }
  }

  return {
    /** Something is on its way. */
    isSending: computed(() => running.value > 0),
    async fromGallery() {
      const files = await phone.pickPictures(true).catch(() => [])
      if (files.length > 1) return void showAlert('最多只能选择1张图片')
      return files[0] && picture(files[0])
    },
    /** `isLarge`: not made smaller first. */
    async fromCamera(isLarge = false) {
      const photo = await phone.takePhoto().catch(() => undefined)
      if (!photo) return
      if (isLarge) return picture(photo)
      const small = await shrink(photo, { quality: 0.25 }).catch(() => undefined)
      if (!small) await showAlert('此图压缩失败，图片过大可能导致上传失败！')
      return picture(small ?? photo)
    },
    clip: (path: string) => sending(async () => up(CLIP, await phone.files.read(path))),
  }
}

function dataUrl(file?: Blob): Promise<string> {
  const reader = new FileReader()
  return new Promise((done, fail) => {
    if (!file) throw new Error('文件不存在')
    reader.onload = () => done(`${reader.result}`)
    reader.onerror = () => fail(reader.error)
    reader.readAsDataURL(file)
  })
}
