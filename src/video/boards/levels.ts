import { shorten } from '../../common/text/signs'

/** The levels of planners, by the server's number. */
const LEVELS = ['实习理财师', '初级理财师', '中级理财师', '高级理财师']

/** "程以宁，高级理财师"; a longer name is cut off after so many characters. */
export const titled = (name: string | null | undefined, level: number | string, most = Number.POSITIVE_INFINITY) =>
  `${shorten(`${name ?? ''}`, most, '')}，${LEVELS[Number(level)] ?? ''}`
