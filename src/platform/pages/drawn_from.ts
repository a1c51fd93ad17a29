export interface Origins {
  /** The origin that the server-rendered pages come from, in place of the one that answers the calls. */
  pageOrigin?: string
  /** The origins of the server's calls, and the app's own: no page is ever drawn from these when another is named. */
  callOrigins?: Set<string>
}

/**
 * Where a web page is drawn from. Members' files lie at the calls' origins, too; at that of the pages they are refused,
 * so that none passes for a page of the server.
 */
export function drawnFrom(address: string, { pageOrigin, callOrigins }: Origins) {
  const { hash, href, origin, pathname, search } = new URL(address)
  const host = origin.replace(/\.(?=(:\d+)?$)/, '') // with a dot at its end it is the same
  if (!pageOrigin || !callOrigins?.has(host)) return href
  // Joined as text, for as an address of its own a path that begins with "//" would name another host.
  return new URL(pageOrigin).origin + pathname + search + hash
}
