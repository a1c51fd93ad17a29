/** What the member and the assistant have said to each other. It stays on the phone, apart for each member. */
import { shallowRef } from 'vue'
import { member } from '../../common/server/session'
import { getStorage } from '../../common/shared/storage'
import { phone } from '../../platform/current'

export interface Said {
  /** 1 the member's question, 0 an answer. */
  is_self: number
  content: string
  /** 1: text. There is no other kind. */
  c_type: number
  /** Of an answer that has just come: the sound of it, as "data:" text. It isn't kept. */
  yy?: string
}

/** So many are drawn at first, and with each pull. */
const SOME = 40

export function useConversation() {
  const id = getStorage('is_login') ? member()?.id : undefined
  const history = id === undefined ? undefined : phone.store.list<Said>(`lingguo_data_${id}`)
  let first = Math.max(0, (history?.length ?? 0) - SOME)
  const said = shallowRef<Said[]>(history?.slice(first) ?? [])

  function add(entry: Said) {
    said.value = [...said.value, entry]
    history?.push(entry.is_self ? entry : { ...entry, yy: '' })
    return entry
  }

  return {
    said,
    older() {
      const from = Math.max(0, first - SOME)
      said.value = [...(history?.slice(from, first) ?? []), ...said.value]
      first = from
    },
    addQuestion: (content: string) => add({ is_self: 1, content, c_type: 1 }),
    addAnswer: (content: string, yy: string) => add({ is_self: 0, content, c_type: 1, yy }),
  }
}
