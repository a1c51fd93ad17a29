/** The device that tests run on: a few lines of memory. */
import { type Call, CallFailure, type Device, type NetworkType, type Socket, type Waking } from './host'

export interface MemoryDevice extends Device {
  /** Files on the phone, by path. */
  readonly contents: Map<string, Blob>
  /** Secrets in the credential store. */
  readonly secrets: Map<string, string>
  /** The open sockets, oldest first: a test speaks for the server. */
  readonly sockets: (Socket & { address: string; sent: string[]; pieces: Blob[] })[]
  /** What the gallery and the camera give next. A file counts as a picture when its type says so. */
  pictures: Blob[]
  /** What the camera films next. */
  videos: Blob[]
  /** What the member chooses next among the files. */
  documents: File[]
  /** What was saved for the member, and what was opened, by name. */
  readonly gallery: Map<string, Blob>
  readonly opened: Map<string, Blob>
  behind?: number
  /** The member is back after so many ms; default: a minute. */
  wake(away?: number): void
}

/** So long the lines of a phone that has slept still hand on what had arrived, in ms. */
const ARRIVING = 100

/** A sound plays for so many ms. */
export const SOUND = 3000

/** `answer` plays the server. */
export function memoryDevice(answer: (call: Call) => Promise<{ status: number; body: string | Blob }>): MemoryDevice {
  const listeners = new Set<(type: NetworkType) => void>()
  const sleepers = new Set<Waking>()
  const contents = new Map<string, Blob>()
  const secrets = new Map<string, string>()
  const sockets: MemoryDevice['sockets'] = []
  const gallery = new Map<string, Blob>()
  const opened = new Map<string, Blob>()
  let network: NetworkType = 'wifi'
  let databases: Promise<Device['sql']> | undefined

  return {
    contents,
    secrets,
    sockets,
    pictures: [],
    videos: [],
    documents: [],
    gallery,
    opened,
    system: 'android',
    version: '1.0.0',
    badge: 0,
    behind: 0,
    get network() {
      return network
    },
    set network(type) {
      network = type
      if (type === 'none') for (const socket of [...sockets]) socket.close()
      for (const act of listeners) act(type)
    },
    onNetworkChange(act, signal) {
      listeners.add(act)
      signal?.addEventListener('abort', () => listeners.delete(act))
    },
    onWaking(act, signal) {
      sleepers.add(act)
      signal?.addEventListener('abort', () => sleepers.delete(act))
    },
    wake(away = 60_000) {
      const old = [...sockets]
      const over = new Promise<void>((done) => {
        setTimeout(() => {
          for (const socket of old) socket.close()
          setTimeout(done)
        }, ARRIVING)
      })
      for (const socket of old) socket.send = () => {}
      for (const act of [...sleepers]) act(over, away)
    },
    vault: {
      read: async (name) => secrets.get(name),
      write: async (name, secret) => void secrets.set(name, secret),
      delete: async (name) => void secrets.delete(name),
    },
    files: {
      read: async (path) => contents.get(path),
      write: async (path, content) => void contents.set(path, content),
      writeForNow: async (path, content) => void contents.set(path, content),
      delete: async (path) => void contents.delete(path),
      list: async (start) => [...contents.keys()].filter((path) => path.startsWith(start)),
    },
    async sql(...question) {
      databases ??= import('./storage/memory_sql').then(({ memorySql }) => memorySql())
      return (await databases)(...question)
    },
    call(call) {
      return new Promise((done, fail) => {
        call.signal?.addEventListener('abort', () => fail(new CallFailure('abort')))
        if (call.timeout) setTimeout(() => fail(new CallFailure('timeout')), call.timeout)
        answer(call).then(
          ({ status, body }) =>
            done({
              status,
              text: async () => (typeof body === 'string' ? body : body.text()),
              blob: async () => new Blob([body]),
            }),
          fail,
        )
      })
    },
    socket(address) {
      const socket: MemoryDevice['sockets'][number] = {
        address,
        sent: [],
        pieces: [],
        send: (content) => void (typeof content === 'string' ? socket.sent.push(content) : socket.pieces.push(content)),
        close: () => {
          const place = sockets.indexOf(socket)
          if (place >= 0) sockets.splice(place, 1)
          if (place >= 0 || network === 'none') queueMicrotask(() => socket.onClose?.())
        },
      }
      if (network === 'none') socket.close()
      else sockets.push(socket)
      return socket
    },
    facts: async () => ({ vendor: 'memory', model: 'test', uuid: 'test-device' }),
    async pickPictures(several) {
      return this.pictures.splice(0, several ? this.pictures.length : 1)
    },
    async takePhoto() {
      return this.pictures.shift()
    },
    async pickFiles({ several = false } = {}) {
      return this.documents.splice(0, several ? this.documents.length : 1)
    },
    async takeVideo() {
      return this.videos.shift()
    },
    saveToGallery: async (name, content) => void gallery.set(name, content),
    async toJpeg(picture) {
      if (!picture.type.startsWith('image/')) throw new Error('This is no picture.')
      return new Blob([picture], { type: 'image/jpeg' })
    },
    async recordVoice() {
      const began = Date.now()
      return {
        stop: async () => ({
          content: new Blob(['#!AMR\n'], { type: 'audio/amr' }),
          seconds: (Date.now() - began) / 1000,
        }),
        drop: () => {},
      }
    },
    async playSound(sound, stop) {
      await sound
      await new Promise<void>((ended) => {
        setTimeout(ended, SOUND)
        stop.addEventListener('abort', () => ended())
      })
    },
    readySound: () => {},
    openFile: async (name, content) => void opened.set(name, content),
    openAddress: () => {},
    reaches: async () => network !== 'none',
    position: async () => ({ latitude: 30.25, longitude: 120.15 }),
    install: async () => {},
    paymentServices: async () => ['wxpay'],
    pay: async () => {},
    signInServices: async () => ['weixin'],
    authorize: async (_service, { state }) => ({
      code: 'code-1',
      state,
      userInfo: { openid: 'o-1', nickname: '小林' },
    }),
    signOut: async () => {},
    cacheSize: async () => 0,
    clearCache: async () => {},
    restart: () => {},
    quit: () => {},
  }
}
