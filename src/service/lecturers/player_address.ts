/**
 * Where an embedded player lies. Its markup comes from outside and is never drawn: only this address is used, in a frame
 * that reaches nothing of the app. Nothing for what isn't on the web.
 */
export function playerAddress(markup?: string | null): string | undefined {
  const text = `${markup ?? ''}`
  const player = new DOMParser().parseFromString(text, 'text/html').querySelector('[src]')
  const source = (player?.getAttribute('src') ?? text).trim().replace(/^\/\//, 'https://')
  return /^https?:\/\//i.test(source) && URL.canParse(source) ? source : undefined
}
