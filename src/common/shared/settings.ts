/** `settings.json`: addresses, patterns and other values that change without a new build. Read at every start. */
import type { PhoneSettings } from '../../platform/host'

export interface Settings {
  /** Base addresses of the server's calls, each followed by "/<module>/<Controller>/<action>". */
  sappUrl: string
  sappUrl2: string
  sappUrl3: string
  sappUrl4: string
  common_url: string
  /** The same, but followed by the module without a leading "/". */
  new_lanqi: string
  vbqwDomain: string
  website_url: string
  /** Where pictures lie: the first for stored paths, the second for paths that begin with "/". */
  img_url: string
  img_urls: string
  trub_url: string
  mcshop_url: string
  cfshop_url: string
  /** The coin grab's pages that a web host serves: the calls they make, the host, and the folder of their pictures. */
  rob_api_url: string
  rob_web_url: string
  rob_img_url: string
  /** Folders of the coin pages' pictures, and of the robot assistants' by the robot's name. */
  coin_img_url: string
  robot_img_url: string
  /** Where printed forms and rules lie: followed by "/static/upload/tavo/" and the file's name. */
  document_url: string
  /** The form that a meeting's report is written in. */
  report_template_url: string
  /**
   * The film about the service centre, and the one that brokers learn from, with what stands there before they play.
   */
  intro_video_url: string
  intro_poster_url: string
  learn_video_url: string
  learn_poster_url: string
  /** The picture over the title of the app's own boxes. Default: its icon. */
  pop_title_url?: string
  /** Sockets: main chat, direct chat, customer service, live rooms. */
  new_ws: string
  ws0: string
  ws1: string
  video_socket_url: string
  /** The service that new videos are sent to. */
  video_upload_url: string
  mobileReg: RegExp
  passwordReg: RegExp
  /** Characters that no password and no card number may hold. */
  illegal_string: RegExp
  /** What enterprise pages say when a call took too long, and when it failed in another way. */
  errTips: { timeout: string; sysError: string }
  /** Members who may rate their superior. */
  rating_user_ids: number[]
  /** The company that takes over the rights of preferred stock that becomes an income right. */
  stock_receiver: string
  /** Who receives the printed forms for that. */
  form_contact: { name: string; mobile: string; address: string }
  /** The zone of the times that the server writes. Default: "+08:00". */
  server_zone?: string
  /** What the phone is told about itself. */
  phone: PhoneSettings
}

export type RawSettings = { [K in keyof Settings]?: Settings[K] extends RegExp ? string : Settings[K] }

export const settings = {} as Settings

const PATTERNS = ['mobileReg', 'passwordReg', 'illegal_string'] as const
const SOCKETS = ['new_ws', 'ws0', 'ws1', 'video_socket_url'] as const

/** Takes the values over. Relative addresses belong to the app's own. */
export function fillSettings(raw: RawSettings, appAddress: string) {
  const whole = (value: unknown, key: string) => {
    if (typeof value !== 'string' || !isAddressKey(key)) return value
    const address = value && new URL(value, appAddress).href
    // A base address is followed by "/...": only those that stood there with a slash at the end keep it.
    return value.endsWith('/') ? address : address.replace(/\/$/, '')
  }
  for (const [key, value] of Object.entries(raw)) Object.assign(settings, { [key]: whole(value, key) })
  for (const key of PATTERNS) settings[key] = new RegExp(raw[key] ?? '(?:)')
  for (const key of SOCKETS) settings[key] = (settings[key] ?? '').replace(/^http/, 'ws')
  settings.phone = { ...raw.phone }
}

const isAddressKey = (key: string) => /url|^new_lanqi$|Domain$|^new_ws$|^ws\d$/i.test(key)

const originsOf = (addresses: string[]) =>
  new Set(addresses.filter((address) => URL.canParse(address)).map((address) => new URL(address).origin))

/** Where the server's calls go. */
export const callOrigins = () =>
  originsOf([
    settings.sappUrl,
    settings.sappUrl2,
    settings.sappUrl3,
    settings.sappUrl4,
    settings.common_url,
    settings.new_lanqi,
    settings.vbqwDomain,
    settings.website_url,
    settings.rob_api_url,
    settings.rob_web_url,
  ])

/**
 * Where the server's own pages come from: those are told who the member is. Where members' files lie, any page may be one
 * that a member has uploaded.
 */
export function pageOrigins() {
  const { cfshop_url, img_url, img_urls, mcshop_url, phone, trub_url } = settings
  const own = originsOf([phone.pages ?? ''])
  const files = originsOf([img_url, img_urls, trub_url])
  const others = [...(own.size ? [] : callOrigins()), ...originsOf([mcshop_url, cfshop_url])]
  return new Set([...own, ...others.filter((origin) => !files.has(origin))])
}

/**
 * Whether a web address leads to somebody else's page. Such a page could pass for one of the app's own, even for its
 * sign-in: the member has to see where it comes from.
 */
export const isStrange = (address: string) =>
  URL.canParse(address) && !new Set([...pageOrigins(), ...callOrigins()]).has(new URL(address).origin)

/**
 * Where a web page is drawn from: those at the server's origins, and the app's own, from that of the server's pages.
 * Members' files are refused there, so that none passes for a page of the server.
 */
export function drawnFrom(address: string) {
  const { pages } = settings.phone
  if (!pages || !URL.canParse(address)) return address
  const url = new URL(address)
  url.hostname = url.hostname.replace(/\.$/, '') // with a dot at its end it is the same host
  const { hash, origin, pathname, search } = url
  if (!callOrigins().add(location.origin).has(origin)) return address
  // Joined as text: resolved as an address, a path that begins with "//" would name another host.
  return new URL(pages).origin + pathname + search + hash
}

/** Puts settings into a text that names them: "{img_url}videos/301.mp4". Sample parameters of pages do. */
export const withSettings = (text: string) =>
  text.replace(
    /\{(\w+)\}/g,
    (whole, name) => `${Object.hasOwn(settings, name) ? settings[name as keyof Settings] : whole}`,
  )

/** The JSON text of a value. */
export const json = (value: unknown) => JSON.stringify(value)
