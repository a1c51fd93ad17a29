/** A picture as JPEG: upright, on white, at a share of its size in percent. Fails when the file is no picture. */
export async function shrink(file: Blob, { quality = 0.8, scale = 100 } = {}): Promise<Blob> {
  const picture = await createImageBitmap(file) // turned as its EXIF says
  const width = Math.max(1, Math.round((picture.width * scale) / 100))
  const height = Math.max(1, Math.round((picture.height * scale) / 100))
  const canvas = new OffscreenCanvas(width, height)
  const pen = canvas.getContext('2d')!
  pen.fillStyle = '#fff'
  pen.fillRect(0, 0, width, height)
  pen.imageSmoothingQuality = 'high'
  pen.drawImage(picture, 0, 0, width, height)
  picture.close()
  return canvas.convertToBlob({ type: 'image/jpeg', quality })
}
