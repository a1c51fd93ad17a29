import type { Asked } from '../common/reply'

/** After a lost answer nobody knows whether the call arrived: what the member sees is asked for again. */
export async function orLook(asked: Asked, lookAgain: () => unknown): Asked {
  const reply = await asked
  if (reply === undefined) void lookAgain()
  return reply
}
