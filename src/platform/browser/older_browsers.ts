/** Functions that the app uses and older browsers lack: Safari has them from 17.4 on. */

URL.canParse ??= (address, base) => {
  try {
    return !!new URL(address, base)
  } catch {
    return false
  }
}

AbortSignal.any ??= (signals) => {
  const any = new AbortController()
  for (const one of signals) {
    const abort = () => any.abort(one.reason)
    if (one.aborted) abort()
    else one.addEventListener('abort', abort, { signal: any.signal })
  }
  return any.signal
}
