/**
 * The phone: everything the app needs of the device it runs on, as one typed object. A browser window plays it
 * (`browser_device.ts`), in tests a few lines of memory do (`memory.ts`). Pages, dialogs and the store are the same
 * code in both.
 *
 * What a browser does well by itself (canvas, video, vibration) is not here: screens use it directly.
 */
import type { Toned } from './tone'

// ---------------------------------------------------------------- pages

/** A page of the phone, from `open` until `close`. */
export interface PageView {
  readonly id: string
  /** Path in the page table, or the whole address of a web page; without its query. */
  readonly path: string
  /** A copy of what the opener handed over. The same record for as long as the page is open. */
  readonly extras: Record<string, unknown>
  /** Who opened it, also when that page has closed since. The shell has none. */
  readonly opener?: PageView
  readonly element: HTMLElement
  /** False only for a page that is hidden, not for one that others cover. */
  readonly isShown: boolean
  readonly isOpen: boolean
  /** The shell and its tabs live as long as the app. */
  readonly isLasting: boolean
  /** While the page can't be used: what in it gets the focus afterwards. */
  lastFocus?: HTMLElement
  /** There while the focus is about to come back to the page. Calls that off. */
  endWait?: () => void
}

/** What anything that a page starts has to know: where it stands, and when it ends. */
export type Stay = Pick<Life, 'view' | 'ended'>

/** One run of a page's screen: it begins when the page opens or reloads and ends when it reloads or closes. */
export interface Life {
  readonly view: PageView
  /** Aborted at the end. Calls, timers and sockets of the screen end with it. */
  readonly ended: AbortSignal
  /** Hears a page event. Events that came while the screen was loading are delivered once it has drawn. */
  on(event: string, act: (payload: unknown) => void): void
  /** Hears every page event. */
  onAny(act: (event: string, payload: unknown) => void): void
  /**
   * Takes part in the back key until the function that it gives is called. The last one registered is asked first; true
   * means that it did something.
   */
  onBack(act: () => unknown): () => void
  /** Called whenever the page is shown again or hidden: by a tab switch, or by opening its id once more. */
  onShow(act: () => void): void
  onHide(act: () => void): void
}

export interface Opening {
  /** A path of the page table ("html/common/notice/list") or a web address; either may carry a query. */
  address: string
  id: string
  extras?: object
  opener?: PageView
  /** Shows the phone's waiting indicator until the page has drawn. */
  waits?: boolean
  /**
   * A tab page lies under all stacked pages and leaves `bottom` px free. One is in front at a time, whoever shows it:
   * `onFront` hears of it.
   */
  tab?: { bottom: number; onFront: () => void }
  /** Draws it without showing it. */
  isHidden?: boolean
  /** Comes and goes at once, without the slide. */
  isStill?: boolean
}

export interface Pages {
  /**
   * Opens a page, or shows it again, unchanged, when its id is open already. True when it has drawn; false at once when
   * the address leads nowhere, which the member is told.
   */
  open(opening: Opening): Promise<boolean>
  find(id: string): PageView | undefined
  /** The open pages, lowest first. */
  all(): PageView[]
  close(view: PageView, how?: { isStill?: boolean }): void
  /** Starts the screen anew: same id, opener and extras. The old picture stays until the new one has drawn. */
  reload(view: PageView): void
  show(view: PageView, how?: { fadeIn?: number }): void
  hide(view: PageView): void
  /** Sends a page event. It arrives right after the sender's current step, as a copy; at a closed page it is lost. */
  fire(view: PageView | undefined, event: string, payload?: unknown): void
  /** The back key: asks the page on top, and closes it when nobody there wants the key. */
  back(): void
  /** Fetches the code of a screen that the member is about to open. Runs nothing. */
  preload(address: string): void
}

// ---------------------------------------------------------------- dialogs

/** Plain text, in which "\n" starts a new line; parts of it may be set off in colour. */
export type Wording = string | (string | Toned)[]

export interface Question {
  title?: string
  text: Wording
}

export interface Prompt extends Question {
  placeholder?: string
  /** What stands there at first. */
  value?: string
  /** For numbers. Default: the one for texts. */
  keyboard?: 'numeric' | 'decimal'
  yes?: string
  no?: string
}

/** Native dialogs. They stand over all pages and outlive the page that asked. */
export interface Dialogs {
  toast(text: string, ms?: number): void
  /** Ends when the member has closed it. */
  alert(question: Question & { button?: string }): Promise<void>
  /** True only when the member said yes. Default "确定" and "取消". */
  confirm(question: Question & { yes?: string; no?: string }): Promise<boolean>
  /** What was typed, or undefined. */
  prompt(question: Prompt): Promise<string | undefined>
  /** The index of the chosen entry, or -1. */
  sheet(sheet: { title?: string; entries: string[]; cancel?: string }): Promise<number>
  /** The chosen day as "2026-12-31", month as "2026-12" or minute as "2026-12-31 09:30"; undefined when cancelled. */
  pickDate(picker: DatePicker): Promise<string | undefined>
  /** Covers everything until the function that it gives back is called. The back key doesn't close it. */
  waiting(text?: string): () => void
  /**
   * Pictures on the whole screen, to swipe and zoom. `held` hears of a long press on one; with `save` a button stands
   * there.
   */
  preview(
    addresses: string[],
    start?: number,
    held?: (address: string) => unknown,
    save?: (address: string) => unknown,
  ): void
  /** Anything else that stands over all pages until it is answered, such as the camera; undefined when dismissed. */
  ask<T>(draw: (answer: (given?: T) => void) => HTMLElement): Promise<T | undefined>
  /** Closes the dialog on top that the back key may close. False when there is none. */
  back(): boolean
}

export interface DatePicker {
  title?: string
  /** 'minute' is a day with its time. Default 'day'. */
  kind?: 'month' | 'day' | 'minute'
  /** In the form of the result. */
  start?: string
  min?: string
  max?: string
  /** Default "确认" and "取消". */
  yes?: string
  no?: string
  /** The second button takes a choice back: it gives ''. */
  resets?: boolean
}

// ---------------------------------------------------------------- what is kept

/**
 * The key-value store of the whole app. Reads and writes are synchronous; the disk follows in the order of the writes.
 */
export interface Store {
  get(key: string): string | null
  set(key: string, text: string): void
  delete(key: string): void
  clear(): void
  keys(): string[]
  /** Every write so far is on the disk. Fails when the disk refuses. */
  saved(): Promise<void>
  /** The records of a long list. `get` of the same key gives them all as JSON text. */
  list<T>(key: string): LongList<T>
}

/** A list that grows without end. Adding or changing one record costs the same however many there are. */
export interface LongList<T> {
  /** Of the store. */
  readonly key: string
  readonly length: number
  at(index: number): T | undefined
  slice(from: number, to?: number): T[]
  push(...records: T[]): void
  replace(index: number, record: T): void
  /** The last record that fits, searched from the end. */
  findLastIndex(fits: (record: T) => boolean): number
}

/** Passwords, encrypted with a key that cannot leave the phone. Never in the store. */
export interface Vault {
  read(name: string): Promise<string | undefined>
  write(name: string, secret: string): Promise<void>
  delete(name: string): Promise<void>
}

/** Files under the phone's own paths: "_doc/", "_documents/", "_downloads/". */
export interface Files {
  read(path: string): Promise<Blob | undefined>
  write(path: string, content: Blob): Promise<void>
  /** For what is sent or shown soon: on a full disk it lasts until the app ends. */
  writeForNow(path: string, content: Blob): Promise<void>
  delete(path: string): Promise<void>
  /** Paths that begin so. */
  list(start: string): Promise<string[]>
}

export type SqlValue = string | number | null

/** Each "?" stands for a value. */
export interface SqlStatement {
  sql: string
  values?: readonly SqlValue[]
}

export interface SqlResult {
  /** By the names of the columns. */
  rows: Record<string, SqlValue>[]
  /** The storage's own number of the row that was last inserted. */
  insertId: number
  /** How many rows the statement has changed. */
  rowsAffected: number
}

// ---------------------------------------------------------------- the network

export type NetworkType = 'wifi' | 'ethernet' | '4g' | '3g' | '2g' | 'none'

export interface Call {
  url: string
  method?: 'GET' | 'POST'
  body?: URLSearchParams | FormData | string
  headers?: Record<string, string>
  /** In ms. Default: none. */
  timeout?: number
  signal?: AbortSignal
  /** It changes something at the server, and doesn't only read. */
  isChange?: boolean
  /** Hears whenever some of the reply has come, and how much of it: 0 to 1, always 0 when its size is unknown. */
  onProgress?: (share: number) => void
}

export interface Answer {
  status: number
  /** When the server sent it, in ms by its own clock; nothing where a browser doesn't tell. */
  date?: number
  text(): Promise<string>
  blob(): Promise<Blob>
}

/** Why a call brought no answer. */
export class CallFailure extends Error {
  constructor(
    readonly kind: 'timeout' | 'abort' | 'error',
    message = '',
  ) {
    super(message)
  }
}

export interface Socket {
  /** A text, or a piece of a recording. */
  send(content: string | Blob): void
  close(): void
  onOpen?: () => void
  onText?: (text: string) => void
  onClose?: () => void
}

// ---------------------------------------------------------------- the device

/** A failure that a service of the phone reports. */
export class ServiceFailure extends Error {
  constructor(
    message: string,
    readonly code = -1,
  ) {
    super(message)
  }
}

/** What `settings.json` says about the phone. */
export interface PhoneSettings {
  system?: Device['system']
  network?: NetworkType
  version?: string
  /** The origin of the server-rendered pages. They never share the app's own. */
  pages?: string
  /** Where a browser plays the phone's payment and sign-in services. Without it the phone has none. */
  services?: string
  /** "?open=pages" in the app's address leads to the list of all pages, for those who build the app. */
  lists_pages?: boolean
}

/**
 * `over` ends once the sockets have handed on what had arrived, and are closed. The member was away for so many ms.
 */
export type Waking = (over: Promise<void>, away: number) => void

/** What differs between a browser and a test. */
export interface Device {
  readonly system: 'android' | 'ios' | 'other'
  /** The installed version of the app. */
  readonly version: string
  network: NetworkType
  onNetworkChange(act: (type: NetworkType) => void, signal?: AbortSignal): void
  /**
   * Runs when the member is back after so long that lines may be dead though nobody has said so: all sockets end, and
   * nothing goes out over them any more.
   */
  onWaking(act: Waking, signal?: AbortSignal): void

  readonly vault: Vault
  readonly files: Files

  /**
   * Runs statements of SQLite's dialect in one transaction, and gives the result of each. A database is made when it is
   * first named. Fails with a `ServiceFailure`: then nothing has changed.
   */
  sql(database: string, ...statements: SqlStatement[]): Promise<SqlResult[]>

  /** So much, in ms, the phone's clock is behind the server's; nothing until an answer has told. */
  readonly behind?: number

  /** Fails with a `CallFailure` when no answer comes. */
  call(call: Call): Promise<Answer>
  socket(address: string): Socket

  /** Who made it and its identifier. Fails when the phone doesn't tell. */
  facts(): Promise<{ vendor: string; model: string; uuid: string }>
  /** Pictures of the gallery; an empty list when the member cancels. */
  pickPictures(several: boolean): Promise<Blob[]>
  /**
   * Files of the kinds that `accept` names ("video/*", ".pdf,.doc"), default all; an empty list when the member
   * cancels.
   */
  pickFiles(wanted?: { accept?: string; several?: boolean }): Promise<File[]>
  /** A new photo; undefined when the member cancels. */
  takePhoto(): Promise<Blob | undefined>
  /** A new video of at most so many seconds; undefined when the member cancels. */
  takeVideo(seconds: number): Promise<Blob | undefined>
  /** Saves a picture or a video where the member finds it again. */
  saveToGallery(name: string, content: Blob): Promise<void>
  /** A picture as JPEG: upright, on white. Fails when the file is no picture. */
  toJpeg(picture: Blob, how?: JpegOptions): Promise<Blob>
  /** Begins to record speech. Fails with code 1 when there is no microphone, 2 when the member doesn't allow it. */
  recordVoice(): Promise<Recording>
  /**
   * Plays speech or music until its end or until it is stopped. Fails when the file is no sound. A browser does it only
   * within the tap: what has to be fetched before comes as a promise.
   */
  playSound(sound: Blob | Promise<Blob>, stop: AbortSignal): Promise<void>
  /** Within a tap: a sound that follows later, without one, can be heard. */
  readySound(): void
  /** Opens a file with whatever the phone has for it. */
  openFile(name: string, content: Blob): Promise<void>
  /** Opens an address outside the app. */
  openAddress(address: string): void
  /** Whether anything answers at a web address. */
  reaches(address: string, signal?: AbortSignal): Promise<boolean>
  position(): Promise<{ latitude: number; longitude: number }>
  /** Installs an update. Fails where the phone can't. */
  install(update: Blob): Promise<void>
  /** The identifiers of the payment services, such as "wxpay". */
  paymentServices(): Promise<string[]>
  /** Pays an order made by the server. Fails with the service's code: -2 when the member cancels. */
  pay(service: string, order: string): Promise<void>
  /** The identifiers of the sign-in services, such as "weixin". */
  signInServices(): Promise<string[]>
  authorize(service: string, request: Record<string, string>): Promise<Authorization>
  signOut(service: string): Promise<void>
  /** Bytes that can be fetched again, and their removal. */
  cacheSize(): Promise<number>
  clearCache(): Promise<void>

  /** The number on the app icon. */
  badge: number
  restart(): void
  quit(): void
}

export interface JpegOptions {
  /** From 0 to 1. Default 0.8. */
  quality?: number
  /** Percent of its width and height. Default 100. */
  scale?: number
  /**
   * Draws a square with a side of so many px out of this part, given in the picture's own pixels. Default: its middle.
   */
  square?: { side: number; part?: { x: number; y: number; width: number; height: number } }
}

/** A voice clip while it is being recorded. End it with one of the two. */
export interface Recording {
  stop(): Promise<VoiceClip>
  drop(): void
}

export interface VoiceClip {
  /** As AMR. */
  content: Blob
  seconds: number
}

export interface Authorization {
  code?: string
  /** As it came back. Whoever asked compares it with what was sent. */
  state?: string
  userInfo?: Record<string, unknown>
}

export interface Phone extends Device {
  readonly pages: Pages
  readonly dialogs: Dialogs
  readonly store: Store
  /** The back key: closes the dialog on top, else it is for the page on top. */
  back(): void
  /** True after the app has quit. */
  readonly closed: boolean
}
