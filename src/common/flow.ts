/** Small steps that most forms take: check, ask, tell, go on. */
import { computed, hasInjectionContext, inject, type Ref, ref } from 'vue'
import { pageKey } from './page'
import type { Asked, Reply } from './server/reply'
import type { Say } from './words'

/** The text of the first check that fails. All tests are reckoned, so none may rest on an earlier one. */
export const firstFailure = (checks: [wrong: unknown, text: string][]) => checks.find(([wrong]) => wrong)?.[1]

/** Checks that nothing stays empty: `allFilled({ 姓名: form.true_name }, (title) => `${title}没有填写`)`. */
export const allFilled = (fields: Record<string, unknown>, say: (title: string) => string) =>
  Object.entries(fields).map(([title, value]): [boolean, string] => [
    value == null || `${value}`.trim() === '',
    say(title),
  ])

/** For what only reads: gives the reply if the server said yes, else tells why not. */
export async function orTell(asked: Asked, tell: Say): Promise<Reply | undefined> {
  const reply = await asked
  if (reply && !reply.ok) await tell(reply.msg)
  return reply?.ok ? reply : undefined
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

/**
 * For a question that may be asked anew before its answer is there, such as a corrected search: only the last one gives
 * its answer, whatever order they come in. The others give undefined.
 */
export function lastOnly<A extends unknown[], T>(ask: (...given: A) => Promise<T>) {
  let last: object | undefined
  return async (...given: A): Promise<T | undefined> => {
    const mine = {}
    last = mine
    const answer = await ask(...given)
    return last === mine ? answer : undefined
  }
}

/** The same fields, each value changed: `eachAs(gbkBase64, typed)`. */
export const eachAs = <K extends string, V, T>(change: (value: V) => T, fields: Record<K, V>) =>
  Object.fromEntries(Object.entries<V>(fields).map(([name, value]) => [name, change(value)])) as Record<K, T>
