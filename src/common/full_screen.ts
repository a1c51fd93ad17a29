/** A video on the whole screen, in a box with its own buttons where the browser can do that. iPhones bring theirs. */
export async function fillScreen(video: HTMLVideoElement, box: HTMLElement = video) {
  const { webkitEnterFullscreen } = video as { webkitEnterFullscreen?: () => void }
  if (box.requestFullscreen) await box.requestFullscreen()
  else webkitEnterFullscreen?.call(video)
}
