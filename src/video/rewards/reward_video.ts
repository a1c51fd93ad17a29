/** What pays for watching a video: the server puts a question that only a phone can answer which has its token. */
import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'

export interface RewardVideo {
  id: number | string
  title: string
  thumb_url: string
  video_url: string
}

export interface Question {
  a: string
  /** Places in `a`: a digit at each says how often the text is changed in one way. */
  b: number | string
  c: number | string
}

const toBase64 = (text: string) => btoa(String.fromCharCode(...utf8ToBytes(text)))
const toMd5 = (text: string) => bytesToHex(md5(utf8ToBytes(text)))

/** First Base64 so many times, then MD5. Nothing when the question makes no sense. */
export function answerOf({ a, b, c }: Question): string | undefined {
  const [n, m] = [b, c].map((place) => `${a}`[Number(place)] ?? '')
  if (!/^\d$/.test(n) || !/^\d$/.test(m)) return undefined
  let answer = `${a}`
  for (let i = 0; i < Number(n); i++) answer = toBase64(answer)
  for (let i = 0; i < Number(m); i++) answer = toMd5(answer)
  return answer
}
