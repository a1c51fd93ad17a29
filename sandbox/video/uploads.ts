/**
 * New videos. The organisation's server hands out keys and a place; the film goes to a service of its own, in pieces,
 * each signed with the keys; then the organisation looks at it.
 */
import { createHash, createHmac, randomBytes } from 'node:crypto'
import { type Call, type Calls, type Changes, refuse } from '../server/calls'
import { keepUpload } from '../server/uploads'
import type { Member } from '../world/members'
import { publish } from '../world/videos'

/**
 * One upload, from the handing out of its keys until it is published. The film is missing until
 * the join step has succeeded, and uploaded relies on that.
 */
interface Asset {
  member: Member
  title: string
  file: string
  secret: string
  token: string
  /** Until when the keys hold. */
  until: number
  /**
   * Stands by piece number, counted from 0, so it can have holes while pieces arrive out of order.
   */
  pieces: Buffer[]
  film?: string
}

const assets = new Map<string, Asset>()
/**
 * Milliseconds, 900,000 in all, counted from the handing out of the keys; the steps of an upload
 * don't extend them.
 */
const KEYS_HOLD = 15 * 60_000
/** So long the organisation takes to look at a video. */
const REVIEW = 4000
/**
 * Differs from the 403 of a wrong signature, so that a client can tell stale keys from wrong ones.
 */
const EXPIRED = 401

/**
 * A missing id becomes the text "undefined", which is no key of the map, and so ends in the
 * refusal.
 */
const assetBy = (id: unknown) => assets.get(`${id}`) ?? refuse('媒资不存在')

/** The asset that a step of an upload is for, if it was signed with the asset's keys. */
function signed(step: string, { fields, files }: Call) {
  const asset = assetBy(fields.asset_id)
  // Only the first file is covered by the digest, and it is also the one that the piece step
  // stores.
  const [piece] = files
  const digest = piece ? createHash('sha256').update(piece.content).digest('hex') : ''
  // The signer has to join the same values in the same order with line breaks. A step without a
  // number or a file still keeps its place in the text, as an empty part.
  const text = [step, fields.asset_id, fields.object, fields.number ?? '', fields.time, fields.security_token, digest]
  const signature = createHmac('sha256', asset.secret).update(text.join('\n')).digest('hex')
  if (signature !== fields.signature || asset.token !== fields.security_token) refuse('签名不正确', 403)
  // Comes after the signature, so that only a correctly signed request learns that its keys have
  // expired.
  if (Date.now() > asset.until) refuse('密钥已过期', EXPIRED)
  return asset
}

export const calls: Calls = {
  'new_lanqi/video/GZS/video_asset'({ fields, member, origin }) {
    const asset_id = randomBytes(16).toString('hex')
    // Random bytes written as hex, so the three texts have 20, 40 and 60 characters.
    const [access_key_id, secret, token] = [10, 20, 30].map((length) => randomBytes(length).toString('hex'))
    const { title, video_name } = fields
    // Has to come before the asset is stored, so that a refused request leaves nothing in the map.
    if (!title || !video_name) refuse('请输入视频名称')
    assets.set(asset_id, { member, title, file: video_name, secret, token, until: Date.now() + KEYS_HOLD, pieces: [] })
    return {
      vod_i: {
        access_key_id,
        secret_access_key: secret,
        security_token: token,
        project_id: 'member-videos',
        vod_server: new URL(origin).host,
      },
      vod_c: { bucket: 'member-videos', location: 'local', object: `${asset_id}/film`, asset_id },
    }
  },

  'video_upload_url/begin'(call) {
    // Beginning again drops the pieces of an earlier attempt.
    signed('begin', call).pieces = []
  },
  'video_upload_url/piece'(call) {
    const { pieces } = signed('piece', call)
    // A piece that is sent twice replaces the first one instead of being appended.
    pieces[Number(call.fields.number)] = call.files[0].content
  },
  'video_upload_url/join'(call) {
    const asset = signed('join', call)
    const count = Number(call.fields.number)
    // The length alone doesn't show a hole: with pieces 0 and 2 it is 3, but there are only 2
    // keys, so a count of 3 is refused.
    if (asset.pieces.length !== count || Object.keys(asset.pieces).length !== count) refuse('文件不完整')
    asset.film = keepUpload('film', asset.file, Buffer.concat(asset.pieces)).path
    // Lets go of the pieces, since the film is now kept under its path.
    asset.pieces = []
  },

  'new_lanqi/video/GZS/uploaded'({ fields, member }) {
    const { film, title, member: owner } = assetBy(fields.asset_id)
    if (owner !== member || !film) return refuse('视频还没有上传完成')
    // Without this, a repeated request would publish the same film twice.
    assets.delete(fields.asset_id)
    const video = publish(member, { title, film })
    // The reply doesn't wait for this. The timer is unref'd, so it doesn't keep the process
    // running by itself.
    setTimeout(() => {
      video.state = 'passed'
    }, REVIEW).unref()
    return { msg: '上传成功，审核通过后即可展示' }
  },
}

const keys = 'access_key_id security_token project_id vod_server'
/**
 * The three signed steps share this list; it has to contain what signed reads from the fields.
 */
const step = `${keys} bucket location object asset_id number time signature`

export const changes: Changes = {
  'new_lanqi/video/GZS/video_asset': 'video_name title',
  'video_upload_url/begin': step,
  'video_upload_url/piece': step,
  'video_upload_url/join': step,
  'new_lanqi/video/GZS/uploaded': 'asset_id',
}
