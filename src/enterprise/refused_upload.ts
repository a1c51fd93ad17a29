import type { Page } from '../common/page'

/** For an upload that the server or the line breaks off, which some pages tell in words of their own. */
export const refusedAs =
  ({ toast }: Pick<Page, 'toast'>, text: string) =>
  (told: string) =>
    toast(/^上传失败：\d/.test(told) ? text : told)
