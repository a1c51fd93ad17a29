/** Finds out which base address of the settings a request went to. */

const BASES = [
  'sappUrl',
  'sappUrl2',
  'sappUrl3',
  'sappUrl4',
  'common_url',
  'new_lanqi',
  'vbqwDomain',
  'mcshop_url',
  'cfshop_url',
  'rob_web_url',
  'img_url',
  'video_upload_url',
]

/**
 * "sappUrl/tavoapp/NewLogin/doLogin" for what was sent to `sappUrl` followed by "/tavoapp/NewLogin/doLogin"; nothing
 * for an address that no setting names.
 */
export function nameOf({ pathname, searchParams }: URL, settings: Record<string, string>): string | undefined {
  if (/^\/(services|sandbox)\/./.test(pathname)) return pathname.slice(1) // this server's own
  const baseOf = (key: string) => new URL(settings[key], 'http://sandbox/').pathname.replace(/\/$/, '')
  if (pathname === baseOf('website_url')) return `website_url/${action(searchParams)}`
  const key = BASES.find((key) => `${pathname}/`.startsWith(`${baseOf(key)}/`))
  // Some pictures are asked for with one slash too many.
  return key && key + decodeURIComponent(pathname.slice(baseOf(key).length)).replace(/^\/+/, '/')
}

/** The website takes its calls as "?m=home&c=Controller&a=action" or "?m=home/Controller/action". */
function action(query: URLSearchParams) {
  return query.has('c') ? `${query.get('c')}/${query.get('a')}` : `${query.get('m')}`.replace(/^home\//, '')
}
