import { type Ref, ref, shallowRef } from 'vue'
import type { Page } from '../../common/page'
import { recordIn } from '../../common/server/reply'
import type { RecordPage } from './record_page'

/** Loads one record. What is shown stays until a new one has come. */
export function useRecord<R>(
  { onAskAgain, quietly, toast }: Page,
  {
    load,
    read = ({ data }) => recordIn<R>(data),
    refused,
    blank,
  }: Pick<RecordPage<R>, 'load' | 'read' | 'refused' | 'blank'>,
) {
  const record = shallowRef() as Ref<R | undefined>
  const isLoading = ref(false)
  /** The connection failed, so that the page has nothing to show. */
  const isMissed = ref(false)

  /** The call that counts: an older one tells how it was before. */
  let current: ReturnType<typeof load>

  async function show(loaded: ReturnType<typeof load>) {
    current = loaded
    if (!(loaded instanceof Promise)) {
      record.value = loaded
      return
    }
    isLoading.value = true
    isMissed.value = false
    const reply = await loaded.finally(() => {
      if (current === loaded) isLoading.value = false
    })
    if (current !== loaded) return
    isMissed.value = !reply && record.value === undefined
    if (reply?.ok) record.value = read(reply) ?? blank
    else if (reply) {
      record.value ??= blank
      ;(refused ?? toast)(reply.msg)
    }
  }

  /** What can't even be asked for, because the opener handed nothing over, keeps the page from opening. */
  const askAgain = () => show(quietly(load))

  void askAgain()
  if (isLoading.value) onAskAgain(askAgain) // what the opener handed over stays as it is
  return { record, isLoading, isMissed, askAgain }
}
