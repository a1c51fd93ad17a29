/**
 * When a connection breaks before an answer has begun, browsers send the same call again by themselves, and a sum leaves
 * twice. A body that is read while it goes out can't be sent a second time. Browsers take one over HTTP/2 only.
 */

/** In ms: the start of the app has no time for it, and sends nothing that matters. */
const LATER = 1500

/** How the app's own server was last reached, such as "h2" or "http/1.1". */
function watchProtocol() {
  let last = ''
  const { origin } = location
  const watching = new PerformanceObserver((list) => {
    // What comes out of the browser's own store tells of an earlier day.
    for (const { name, transferSize, nextHopProtocol } of list.getEntries() as PerformanceResourceTiming[])
      if (transferSize && nextHopProtocol && name.startsWith(`${origin}/`)) last = nextHopProtocol
  })
  setTimeout(() => watching.observe({ type: 'resource', buffered: true }), LATER)
  return () => last
}

/** Some browsers take a stream for a text, "[object ReadableStream]". */
function takesStreams() {
  let isAsked = false
  const request = new Request(location.href, {
    method: 'POST',
    body: new ReadableStream(),
    get duplex() {
      isAsked = true
      return 'half'
    },
  } as RequestInit)
  return isAsked && !request.headers.has('content-type')
}

/** Gives what `fetch` takes for a body that goes out once, where this browser and the server allow it. */
export function sendingOnce() {
  const protocol = watchProtocol()
  let isAble: boolean | undefined

  return (url: string, body: BodyInit, headers?: Record<string, string>): RequestInit => {
    const canStream = /^h[23]/.test(protocol()) && new URL(url, location.href).origin === location.origin
    isAble ??= takesStreams()
    if (!canStream || !isAble) return { body, headers }
    const whole = new Response(body)
    const type = whole.headers.get('content-type')
    return {
      body: whole.body,
      headers: { ...(type && { 'content-type': type }), ...headers },
      duplex: 'half',
    } as RequestInit
  }
}
