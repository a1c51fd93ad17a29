type Side = 'environment' | 'user'

/** The first kind that the browser can write. All but the last one play everywhere. */
const KINDS = ['video/mp4;codecs=avc1.42E01E,mp4a.40.2', 'video/mp4', 'video/webm;codecs=vp9,opus', 'video/webm']
/** A clip never runs longer than it may: the recorder needs a moment to stop. */
const STOPPING = 200

/** Runs when a call or another app has taken it, once the member is back: sooner it can't be had again. */
export function whenTaken(camera: MediaStream, act: () => unknown) {
  function lose() {
    for (const track of camera.getTracks()) track.onended = null // the sound may go with it
    if (document.hidden) document.addEventListener('visibilitychange', () => act(), { once: true })
    else act()
  }
  for (const track of camera.getTracks()) track.onended = lose
}

/** The browser's camera, until `end`. With `sound` it films, else it takes photos. */
export function createCamera({ sound }: { sound: boolean }) {
  let stream: MediaStream | undefined
  let side: Side = 'environment'
  let isOver = false

  function close() {
    for (const track of stream?.getTracks() ?? []) track.stop()
  }

  async function open() {
    close()
    const video = { facingMode: side, width: { ideal: sound ? 1280 : 2560 }, height: { ideal: sound ? 720 : 1440 } }
    const ask = (audio: boolean) => navigator.mediaDevices.getUserMedia({ video, audio })
    stream = await ask(sound).catch((error) => {
      // A film without a sound is better than none.
      if (sound && error.name === 'NotFoundError') return ask(false)
      throw error
    })
    if (isOver) close()
    return stream
  }

  return {
    open,
    turn() {
      side = side === 'user' ? 'environment' : 'user'
      return open()
    },
    /** Whether it looks at the member, who expects a mirror then. */
    isMirror: () => stream?.getVideoTracks()[0]?.getSettings().facingMode === 'user',
    canTurn: async () =>
      (await navigator.mediaDevices.enumerateDevices()).filter(({ kind }) => kind === 'videoinput').length > 1,

    /** Films for so many seconds, or until `stop`. In one piece: else the file wouldn't know how long it is. */
    film(seconds: number, done: (film: Blob) => void) {
      const recorder = new MediaRecorder(stream!, {
        mimeType: KINDS.find((kind) => MediaRecorder.isTypeSupported(kind)),
      })
      recorder.ondataavailable = ({ data }) => {
        if (!isOver) done(new Blob([data], { type: recorder.mimeType.split(';')[0] }))
      }
      recorder.start()
      const timer = setTimeout(() => recorder.stop(), seconds * 1000 - STOPPING)
      return () => {
        clearTimeout(timer)
        if (recorder.state !== 'inactive') recorder.stop()
      }
    },
    end() {
      isOver = true
      close()
    },
  }
}
