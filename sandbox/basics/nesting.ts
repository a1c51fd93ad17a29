import { refuse } from './refusal'

/** Whether it is nested deeper than anything honest. Other phones couldn't store it, nor what comes with it. */
export const isTooDeep = (sent: unknown, levels = 100): boolean =>
  typeof sent === 'object' &&
  sent !== null &&
  (!levels || Object.values(sent).some((part) => isTooDeep(part, levels - 1)))

/** Passes on what a phone sends, unless it is nested too deep. */
export function flatEnough<T>(sent: T): T {
  if (isTooDeep(sent)) refuse('内容无效')
  return sent
}
