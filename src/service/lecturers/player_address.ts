/**
 * Where an embedded player lies. Its markup comes from outside and is never drawn: only this address is used, in a frame
 * that reaches nothing of the app. Nothing for what isn't on the web.
 */
export function playerAddress(markup: string): string | undefined {
  const player = new DOMParser().parseFromString(markup ?? '', 'text/html').querySelector('[src]')
  const source = (player?.getAttribute('src') ?? markup ?? '').trim().replace(/^\/\//, 'https://')
  return /^https?:\/\//i.test(source) && URL.canParse(source) ? source : undefined
}
