import { ref, shallowRef } from 'vue'
import type { Asked, Reply } from '../common/server/reply'

/** Said in place of a figure's details while nobody knows the figure. */
export const NOT_RECEIVED = '没有收到数据，请重试'

/** What a page asks for once. Unknown until an answer comes; what the server refuses is empty. */
export function useAnswer<T extends object>(
  ask: () => Asked,
  read: (reply: Reply) => T | false | null | undefined = (reply) => reply.ok && (reply as Reply & T),
) {
  const answer = shallowRef<Partial<T>>()
  /** No answer came: the member can ask again. */
  const isMissed = ref(false)
  async function load() {
    isMissed.value = false
    const reply = await ask()
    isMissed.value = !reply
    if (reply) answer.value = read(reply) || {}
  }
  void load()
  return { answer, isMissed, load }
}
