/** What a page does with the phone. It says what went wrong in its own toasts, and calls back only while it is open. */
import { phone } from '../../platform/current'
import type { Stay } from '../../platform/host'
import { PICKED } from '../../platform/storage/cache'
import { fillScreen } from '../full_screen'
import { openScanner, type Scanner } from '../pictures/scanner'
import { shrink } from '../pictures/shrink'
import { dataUrl } from '../text/data_url'
import { dirs, fileInfo } from '../text/file_names'
import { random } from '../text/random'
import { whileOpen } from '../while_open'
import type { Words } from '../words'
import { type DownloadOptions, type DownloadTask, STATE, startDownload } from './downloads'

/** A file or folder of the phone. */
interface FileEntry {
  fullPath: string
  name: string
  isFile: boolean
}

const entryOf = (fullPath: string): FileEntry => ({
  fullPath,
  name: fileInfo(fullPath).file,
  isFile: !fullPath.endsWith('/'),
})

/** The text of a failure, whatever was thrown. */
const textOf = (error: unknown) => (error instanceof Error ? error.message : `${error}`)

type Marked = (type: number, code: string, picture?: string) => void

export function pageDevice(life: Stay, { toast }: Pick<Words, 'toast'>) {
  const { element } = life.view
  const byId = (id: string) => element.querySelector(`#${CSS.escape(id)}`)

  /** Does something for this page and tells it how that went. */
  const run = <T>(
    work: () => Promise<T>,
    done: ((result: T) => unknown) | undefined,
    failed?: (error: unknown) => unknown,
  ) => void whileOpen(life, work).then(done, failed ?? (() => {}))

  async function existing(path: string) {
    const content = await phone.files.read(path)
    if (!content) throw new Error(`没有这个文件：${path}`)
    return content
  }

  /** Pictures of the gallery, copied under paths of the phone. None when the member cancels, who is told so. */
  async function pick(several: boolean) {
    const pictures = await phone.pickPictures(several).catch(() => [])
    if (!pictures.length) toast('取消选择图片')
    return Promise.all(
      pictures.map(async (picture) => {
        const path = `${PICKED}${random(12)}.${picture.type.split('/')[1]?.replace('jpeg', 'jpg') || 'jpg'}`
        await phone.files.writeForNow(path, picture)
        return path
      }),
    )
  }

  const foreign = (address: string) => new URL(address, document.baseURI).origin !== location.origin

  return {
    gallery: (callback: (paths: string[]) => void, multiple = false) =>
      run(
        () => pick(multiple),
        (paths) => paths.length && callback(paths),
        () => toast('取消选择图片'),
      ),

    /** Scans with the camera in an element of the page. `type` is 0 for QR codes, 1 for EAN-13. */
    barcode(id: string, type = 0, onmarked?: Marked): Scanner | undefined {
      const place = byId(id)
      if (!place) return void toast({ code: 0, message: `没有${id}` }, true)
      const hearers = {
        marked: (code: { type: number; text: string }) => onmarked?.(code.type, code.text),
        failed: (failure: object) => toast(failure, true),
      }
      return openScanner(place, [type], hearers, life.ended)
    },

    /** Reads the code in a picture of the gallery. */
    scanImg: (successCB: Marked, errorCB?: (error: { code: number; message: string }) => void, types?: number[]) =>
      run(
        async () => {
          const [path] = await pick(false)
          if (!path) return undefined
          const { readCodes } = await import('../pictures/codes')
          const [code] = await readCodes(await existing(path), types)
          if (!code) throw new Error('There is no code in it.')
          return { ...code, path }
        },
        (code) => code && successCB(code.type, code.text, code.path),
        () => errorCB?.({ code: 8, message: '无法识别' }),
      ),

    /**
     * Shrinks a picture into another file. A width such as "50%" is a share of its own; any other leaves its size
     * alone.
     */
    imgZip: (
      src: string,
      dst: string,
      options: { width?: string } = {},
      ok?: (result: { target: string; size: number }) => void,
      fail?: (error: unknown) => void,
    ) =>
      run(
        async () => {
          const small = await shrink(await existing(src), {
            quality: 0.5,
            scale: Number(/^([\d.]+)%$/.exec(`${options.width}`)?.[1]) || 100,
          })
          await phone.files.writeForNow(dst, small)
          return { target: dst, size: small.size }
        },
        ok,
        fail,
      ),

    base64: (path: string, callback: (text: string) => void) =>
      run(async () => dataUrl(await existing(path)), callback),

    downLoad: (
      url: string,
      options: DownloadOptions = {},
      listener: (task: DownloadTask, status: number) => void = () => {},
    ) => startDownload(url, options, listener, life.ended),

    /** Says that a transfer has gone well. */
    onStateChanged(task: Pick<DownloadTask, 'state' | 'filename'>, status: number) {
      if (task.state === STATE.finished && status === 200) toast(`上传成功: ${fileInfo(task.filename).file}`)
    },

    openDir: (callback: (fileSystem: { name: string; root: FileEntry }) => void) =>
      callback({ name: 'downloads', root: entryOf(dirs().downloads) }),
    openFile: (path: string, ok: (entry: FileEntry) => void, fail?: (error: unknown) => void) =>
      run(
        () => existing(path),
        () => ok(entryOf(path)),
        fail,
      ),
    /** Opens a file in a folder, an empty one when it is new. */
    writeFile: (folder: FileEntry, path: string, ok: (entry: FileEntry) => void) =>
      run(
        async () => {
          const whole = `${folder.fullPath.replace(/\/$/, '')}/${path}`
          if (!(await phone.files.read(whole))) await phone.files.write(whole, new Blob())
          return entryOf(whole)
        },
        ok,
        (error) => toast(`文件创建失败: ${textOf(error)}`),
      ),
    /** Packs a file, or a folder with all that lies in it. */
    fileZip: (source: string, target: string, ok?: () => void) =>
      run(
        async () => {
          const folder = source.replace(/\/?$/, '/')
          const isFile = source !== folder && (await phone.files.read(source))
          const paths = isFile ? [source] : await phone.files.list(folder)
          if (!paths.length) throw new Error('There is nothing to pack.')
          const { zip } = await import('./zip')
          const files = await Promise.all(
            paths.map(async (path) => ({
              name: path === source ? fileInfo(path).file : path.slice(folder.length),
              content: await existing(path),
            })),
          )
          await phone.files.write(target, await zip(files))
        },
        ok,
        () => toast('文件压缩失败'),
      ),

    install: (path: string) =>
      run(
        async () => {
          await phone.install(await existing(path))
          toast('安装成功')
          await phone.files.delete(path)
          phone.restart()
        },
        undefined,
        () => toast('安装失败，请重试'),
      ),

    /** Other systems than iOS have a second way to find it. */
    pos_location: (callback: (coordinates: { latitude: number; longitude: number }) => void) =>
      run(
        () => phone.position().catch((error) => (phone.system === 'ios' ? Promise.reject(error) : phone.position())),
        callback,
        (error) => toast(textOf(error)),
      ),

    /** The map would come as a script from elsewhere: none runs in this app. */
    localMap: (_key: string, _id: string, _callback?: (map: unknown) => void) => void toast('地图加载失败'),
    /** Runs a script of the app's own. */
    loadJs(address: string, callback?: () => void) {
      if (foreign(address)) return void toast('脚本加载失败')
      const script = document.createElement('script')
      script.src = address
      if (callback) script.onload = callback
      element.append(script)
    },

    /** Plays a video over the page, and on the whole screen once it runs. */
    video(source: string) {
      const player = document.createElement('video')
      player.id = 'videoplayer'
      player.src = source
      player.controls = true
      player.style.cssText =
        'position: absolute; top: 100px; left: 0; width: 100%; height: 200px; background: var(--ink)'
      player.onplay = () => void fillScreen(player).catch(() => {})
      element.append(player)
      return player
    },
  }
}
