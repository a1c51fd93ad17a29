import type { PictureOptions } from '../../ui/media/pictures'

/** A single picture comes from the camera or the gallery. One that can't be used leaves the former in its place. */
export const PHOTO: PictureOptions = {
  sheet: '选择照片',
  gallery: '从相册选择',
  none: '取消选择图片',
  tells: true,
  failed: 'reason',
}
