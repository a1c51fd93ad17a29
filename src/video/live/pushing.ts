/** Sends the camera's film to where it goes on air. The address decides how. */
import type { Page } from '../../common/page'
import { phone } from '../../platform/current'
import { CallFailure, type Socket } from '../../platform/host'

export interface Pushing {
  stop: () => void
}

/** Ends once the film is on its way; fails when it can't be. `broken` hears when that ends by itself. */
type Push = (page: Page, address: string, film: MediaStream, broken: () => void) => Promise<Pushing>

/** A page can't send over any other kind of line. */
export const push: Push = async (page, address, film, broken) => {
  if (/^https?:/.test(address)) return pushByPeer(page, address, film, broken)
  if (/^wss?:/.test(address)) return pushPieces(page, address, film, broken)
  throw new CallFailure('error', `Nothing here can send to ${address.split(':')[0]}.`)
}

/** Browser to server, as WHIP has it: one call exchanges what both can do. */
const pushByPeer: Push = async ({ ended }, url, film, broken) => {
  const peer = new RTCPeerConnection()
  const stop = () => peer.close()
  ended.addEventListener('abort', stop)
  for (const track of film.getTracks()) peer.addTrack(track, film)
  try {
    await peer.setLocalDescription()
    await gathered(peer)
    const headers = { 'content-type': 'application/sdp' }
    const body = peer.localDescription?.sdp
    const answer = await phone.call({ url, method: 'POST', headers, body, timeout: 20_000, signal: ended })
    if (answer.status >= 300) throw new CallFailure('error', `${answer.status}`)
    await peer.setRemoteDescription({ type: 'answer', sdp: await answer.text() })
  } catch (error) {
    stop()
    throw error
  }
  peer.onconnectionstatechange = () => {
    if (peer.connectionState === 'failed') broken()
  }
  return { stop }
}

/** One call has to say all the ways in which this phone can be reached. */
const gathered = (peer: RTCPeerConnection) =>
  new Promise<void>((done) => {
    const look = () => peer.iceGatheringState === 'complete' && done()
    peer.addEventListener('icegatheringstatechange', look)
    look()
  })

const KINDS = ['video/webm;codecs=vp8,opus', 'video/webm']
/** In ms. */
const PIECE = 250
/** Viewers who come later begin with a whole picture. */
const WHOLE_PICTURE = 2000
const BITS = 1_800_000

/** The pieces of a recording, one after another over a socket. */
const pushPieces: Push = ({ ended, socket: openSocket }, address, film, broken) =>
  new Promise((begun, failed) => {
    const socket: Socket = openSocket(address)
    let recorder: MediaRecorder | undefined
    function stop() {
      if (recorder && recorder.state !== 'inactive') recorder.stop()
      recorder = undefined
      socket.onClose = undefined
      socket.close()
    }
    ended.addEventListener('abort', stop)

    socket.onOpen = () => {
      const mimeType = KINDS.find((kind) => MediaRecorder.isTypeSupported(kind))
      const options = { mimeType, videoBitsPerSecond: BITS, videoKeyFrameIntervalDuration: WHOLE_PICTURE }
      try {
        recorder = new MediaRecorder(film, options)
        recorder.ondataavailable = ({ data }) => recorder && data.size && socket.send(data)
        recorder.start(PIECE)
        begun({ stop })
      } catch (error) {
        // The film has ended.
        stop()
        failed(error)
      }
    }
    socket.onClose = () => {
      if (recorder) broken()
      else failed(new CallFailure('error'))
      stop()
    }
  })
