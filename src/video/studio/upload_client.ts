/**
 * Sends a film to the service that keeps them. A film goes in pieces: "begin", each "piece", then "join". Every step
 * names the place that the film has there and is signed with keys that hold for a while only.
 *
 * Another service needs another function of the type `SendFilm`, and nothing else.
 */
import { hmac } from '@noble/hashes/hmac.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'
import type { Page } from '../../common/page'
import { hasCode, readReply } from '../../common/server/reply'
import { settings } from '../../common/shared/settings'
import { now } from '../../common/text/server_time'
import { phone } from '../../platform/current'

/** What the server hands out for one upload. */
export interface Grant {
  vod_i: {
    access_key_id: string
    secret_access_key: string
    security_token: string
    project_id: string
    vod_server: string
  }
  vod_c: { bucket: string; location: string; object: string; asset_id: string }
}

/** Hears how much has arrived, as a whole percentage. */
type Progress = (percent: number) => void

type SendFilm = (
  grant: Grant,
  film: Blob,
  progress: Progress,
  page: Pick<Page, 'after' | 'ended'>,
) => Promise<'sent' | 'expired' | 'failed'>

const PIECE = 512 * 1024
const PATIENCE = 60_000
/** So often a piece is sent, and so many ms lie between: a phone's line breaks for moments. */
const [TRIES, PAUSE] = [4, 3000]
const EXPIRED = 401

export const sendFilm: SendFilm = async ({ vod_i, vod_c }, film, progress, { after, ended }) => {
  const { secret_access_key, ...keys } = vod_i

  /** The reply, or nothing when there is none. */
  async function step(name: string, number?: number, piece?: Blob) {
    const time = now()
    const digest = piece ? bytesToHex(sha256(new Uint8Array(await piece.arrayBuffer()))) : ''
    const signed = [name, vod_c.asset_id, vod_c.object, number ?? '', time, keys.security_token, digest].join('\n')
    const signature = bytesToHex(hmac(sha256, utf8ToBytes(secret_access_key), utf8ToBytes(signed)))
    const body = new FormData()
    for (const [field, value] of Object.entries({ ...keys, ...vod_c, number: number ?? '', time, signature }))
      body.append(field, `${value}`)
    if (piece) body.append('piece', piece, 'piece')
    const url = `${settings.video_upload_url}/${name}`
    const answer = await phone
      .call({ url, method: 'POST', body, timeout: PATIENCE, signal: ended, isChange: true })
      .catch(() => undefined)
    return readReply((await answer?.text().catch(() => '')) ?? '')
  }

  async function sendPiece(i: number) {
    for (let tries = 1; ; tries++) {
      const reply = await step('piece', i, film.slice(i * PIECE, (i + 1) * PIECE))
      if (reply || tries === TRIES || ended.aborted) return reply
      await new Promise<void>((done) => after(PAUSE, done))
    }
  }

  const count = Math.ceil(film.size / PIECE)
  const steps = [
    () => step('begin'),
    ...Array.from({ length: count }, (_, i) => () => sendPiece(i)),
    () => step('join', count),
  ]
  for (const [done, take] of steps.entries()) {
    const reply = await take()
    if (!reply?.ok) return reply && hasCode(reply, EXPIRED) ? 'expired' : 'failed'
    progress(Math.floor((100 * (done + 1)) / steps.length))
  }
  return 'sent'
}
