import type { PictureOptions } from '../../ui/media/pictures'

/** A single picture comes from the camera or the gallery. */
export const PHOTO: PictureOptions = { sheet: '选择照片', gallery: '从相册选择', tells: true }
