/** Small steps that most forms take: check, ask, tell, go on. */
import { computed, hasInjectionContext, inject, type Ref, ref } from 'vue'
import { type Page, pageKey } from './page'
import type { Asked, Reply } from './server/reply'
import { orTellUnsent } from './server/unsent'
import type { Say } from './words'

/** For outcomes that the member sees anyway. */
export const silent: Say = () => {}

/** After a lost answer nobody knows whether the call arrived: what the member sees is asked for again. */
export async function orLook(asked: Asked, lookAgain: () => unknown): Asked {
  const reply = await asked
  if (reply === undefined) void lookAgain()
  return reply
}

/**
 * The back key does nothing until the promise has settled: who left earlier would never learn what came of it, nor would
 * the page below. A waiting dialog does the same.
 */
export const keepOpen = <T>({ onBack }: Page, sending: Promise<T>) => sending.finally(onBack(() => true))

/** The text of the first check that fails. All tests are reckoned, so none may rest on an earlier one. */
export const firstFailure = (checks: [wrong: unknown, text: string][]) => checks.find(([wrong]) => wrong)?.[1]

/** Checks that nothing stays empty: `allFilled({ 姓名: form.true_name }, (title) => `${title}没有填写`)`. */
export const allFilled = (fields: Record<string, unknown>, say: (title: string) => string) =>
  Object.entries(fields).map(([title, value]): [boolean, string] => [
    value == null || `${value}`.trim() === '',
    say(title),
  ])

/**
 * Tells `msg` and gives the reply if the server said yes, else nothing. Goes on only after a box has been closed; a
 * toast is done at once. `done` where a success is told another way. Where it is told, the member has sent something,
 * and also reads when the server hasn't taken it.
 */
export async function accepted(asked: Asked, refused: Say, done: Say = refused): Promise<Reply | undefined> {
  const reply = await (done === silent ? asked : orTellUnsent(asked))
  if (!reply) return
  await (reply.ok ? done : refused)(reply.msg)
  return reply.ok ? reply : undefined
}

/**
 * `accepted` for what the member changes and a list or another page shows: `lookAgain` has it asked for again after a yes
 * and, as then nobody knows, after a lost answer. The member also reads when the server hasn't taken it.
 */
export async function changed(asked: Asked, lookAgain: () => unknown, refused: Say, done: Say = refused) {
  const answer = await orTellUnsent(orLook(asked, lookAgain))
  const reply = answer && (await accepted(Promise.resolve(answer), refused, done))
  if (reply) void lookAgain()
  return reply
}

/**
 * The action, and whether it is running: `const [send, isSending] = once(async () => ...)`. Until it has ended, however
 * it ends, another call does nothing. While the member reads a box of the page it doesn't count as running, so that no
 * button looks busy behind it.
 */
export function once<A extends unknown[]>(
  action: (...given: A) => unknown,
): [run: (...given: A) => Promise<void>, isRunning: Readonly<Ref<boolean>>] {
  const isRunning = ref(false)
  const page = hasInjectionContext() ? inject(pageKey, undefined) : undefined
  async function run(...given: A) {
    if (isRunning.value) return
    isRunning.value = true
    try {
      await action(...given)
    } finally {
      isRunning.value = false
    }
  }
  return [run, computed(() => isRunning.value && !page?.isAsking())]
}

/** The same fields, each value changed: `eachAs(gbkBase64, typed)`. */
export const eachAs = <K extends string, V, T>(change: (value: V) => T, fields: Record<K, V>) =>
  Object.fromEntries(Object.entries<V>(fields).map(([name, value]) => [name, change(value)])) as Record<K, T>
