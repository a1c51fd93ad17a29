import { phone } from '../current'
import { type Device, type PhoneSettings, ServiceFailure } from '../host'
import { browserNetwork } from '../network/browser_network'
import { isRunning, useSpeaker } from '../sound/speaker'
import { cacheSize, clearCache } from '../storage/cache'
import { createFiles } from '../storage/files'
import { createVault } from '../storage/vault'
import { chooseFiles, saveFile } from './browser_files'
import { showClosed } from './closed_screen'
import { toJpeg } from './jpeg'
import { noServices, simulatedServices } from './simulated_services'

/** A phone's chooser of files takes photos, too, and better ones than a page can. */
const hasOwnCamera = 'capture' in HTMLInputElement.prototype

/** The device that a browser window plays. */
export function browserDevice({
  system = 'android',
  version = '1.0.0',
  network: type,
  services,
}: PhoneSettings): Device {
  const network = browserNetwork(type)
  const files = createFiles()
  let badge = 0
  let databases: Promise<Device['sql']> | undefined

  const device: Omit<Device, keyof typeof network> = {
    system,
    version,
    vault: createVault(),
    files,
    ...(services ? simulatedServices(services, network.call) : noServices),

    async facts() {
      if (system === 'other') throw new ServiceFailure('浏览器没有设备标识')
      return { vendor: navigator.vendor, model: await model(), uuid: identifier() }
    },
    pickPictures: (several) => chooseFiles({ accept: 'image/*', several }),
    pickFiles: chooseFiles,
    // Databases, camera and sound load with their first use. What a browser does only within the tap can't wait for that.
    async sql(...question) {
      databases ??= import('../storage/sql').then(({ openSql }) => openSql())
      return (await databases)(...question)
    },
    async takePhoto() {
      if (!hasOwnCamera) return (await import('./camera_screen')).takePhoto()
      const [photo] = await chooseFiles({ accept: 'image/*', camera: true })
      return photo
    },
    takeVideo: async (seconds) => (await import('./camera_screen')).takeVideo(seconds),
    saveToGallery: async (name, content) => saveFile(name, content),
    toJpeg,
    recordVoice: async () => (await import('../sound/record_voice')).recordVoice(),
    readySound: () => void useSpeaker(isRunning),
    playSound: (sound, stop) =>
      useSpeaker(async (speaker) => {
        const [{ playSound }, content] = await Promise.all([import('../sound/play_sound'), sound])
        return playSound(speaker, content, stop)
      }),
    openFile: async (name, content) => saveFile(name, content),
    openAddress(address) {
      if (!URL.canParse(address) || /^(javascript|data|blob):/i.test(address)) return
      if (!/^http/i.test(address)) window.open(address, '_self')
      else if (!openWindow(address)) void askToOpen(address)
    },
    reaches: (address, signal) =>
      fetch(address, {
        method: 'HEAD',
        mode: 'no-cors',
        credentials: 'omit',
        referrerPolicy: 'no-referrer',
        signal,
      }).then(
        () => true,
        () => false,
      ),
    position,
    install: async () => {
      throw new ServiceFailure('浏览器不能安装应用')
    },
    cacheSize: () => cacheSize(files),
    clearCache: () => clearCache(files),

    get badge() {
      return badge
    },
    set badge(count) {
      badge = count
      // Only an installed app has an icon.
      navigator.setAppBadge?.(count).catch(() => {})
    },
    restart,
    quit() {
      for (const page of phone.pages.all().reverse()) phone.pages.close(page)
      showClosed(restart)
    },
  }
  return Object.defineProperties(device as Device, Object.getOwnPropertyDescriptors(network))
}

/** False when the browser wants a tap for it. The new page never reaches this one. */
function openWindow(address: string) {
  const opened = window.open(address, '_blank')
  if (opened) opened.opener = null
  return !!opened
}

/** After a slow reply the tap is too old for a browser. */
async function askToOpen(address: string) {
  if (await phone.dialogs.confirm({ text: '内容已准备好', yes: '打开' })) openWindow(address)
}

/** How long the last changes may take to reach the disk. */
const LAST_WRITES = 3000

const restart = () =>
  void Promise.race([phone.store.saved(), new Promise((late) => setTimeout(late, LAST_WRITES))])
    .catch(() => {}) // the member has been told
    .then(() => location.reload())

/** Browsers on phones tell the model, others at least the system. */
async function model() {
  const { userAgentData } = navigator as {
    userAgentData?: { getHighEntropyValues: (names: string[]) => Promise<{ model?: string }> }
  }
  const told = await userAgentData?.getHighEntropyValues(['model']).catch(() => undefined)
  return told?.model || navigator.platform
}

/** A browser has no identifier of its own: the phone draws one for it, which lasts longer than the app's store. */
function identifier() {
  const drawn = () =>
    Array.from(crypto.getRandomValues(new Uint8Array(16)), (byte) => byte.toString(16).padStart(2, '0')).join('')
  const uuid = localStorage.getItem('device') ?? drawn()
  localStorage.setItem('device', uuid)
  return uuid
}

const POSITION_FAILURES = ['', '没有定位权限', '无法获取位置', '定位超时']

const position = () =>
  new Promise<{ latitude: number; longitude: number }>((done, fail) => {
    navigator.geolocation.getCurrentPosition(
      ({ coords: { latitude, longitude } }) => done({ latitude, longitude }),
      ({ code }) => fail(new ServiceFailure(POSITION_FAILURES[code], code)),
      { timeout: 15_000 },
    )
  })
