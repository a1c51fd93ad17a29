/** Rows that come page by page. Knows neither filters nor looks. */
import { type Ref, ref, shallowRef } from 'vue'
import type { Page } from '../../common/page'
import { type Asked, entriesOf, type Reply } from '../../common/server/reply'
import type { Say } from '../../common/words'

/** What many lists say at their end. */
export const noMore = '没有更多数据了'

export interface Answer<R> {
  page: number
  /** All rows that the server has sent so far, those of this answer among them. */
  total: number
  /** What this answer brought. */
  rows: readonly R[]
  refused: boolean
  msg: string
  /** It ended the list. */
  last: boolean
}

/** Tells what the server says when it refuses a page: `says: refusals`. */
export const refusals = ({ refused, msg }: Pick<Answer<unknown>, 'refused' | 'msg'>) => refused && msg

/** In place of rows: why the server refused them or, when it didn't, that there are none. `empty: refusalOr('暂无订单')`. */
export const refusalOr = (none: string) => (refusal?: string) => refusal || none

export interface ListSource<R> {
  /** Asks for page 1, 2, 3...; reads filters and extras itself. `sent` are the rows so far, repeats among them. */
  ask: (page: number, sent: readonly R[]) => Asked
  /** The rows of a reply; undefined for a refusal. Default: `data` when `err_code` is 0. */
  rows?: (reply: Reply) => readonly R[] | undefined
  /**
   * How many rows a full page of the server's has; one with fewer is the last. It asks for nothing: the server decides.
   * Infinity: all come at once. Default 10.
   */
  fullPage?: number
  /** Whether an answer ends the list. Default: a refusal, or fewer than `fullPage` rows. */
  ends?: (answer: Omit<Answer<R>, 'last'>) => boolean
  /** Tells the server's refusal where a toast, `says: refusals`, isn't enough: `refused: showAlert`. Default: none. */
  refused?: Say
  /** The toast after an answer, often `noMore`. Default: none. */
  says?: (answer: Answer<R>) => string | false | undefined
}

export interface List<R> {
  /** Replace them to change one: `rows.value = rows.value.map(...)`. */
  rows: Ref<readonly R[]>
  /** The server has answered: who has no rows then has none. */
  isKnown: Ref<boolean>
  /** No answer yet, but one is under way. */
  isStarting: Ref<boolean>
  isLoading: Ref<boolean>
  /** Nothing more comes. Set it to false to let the member pull again. */
  hasEnded: Ref<boolean>
  /** The first call brought no answer. */
  isMissed: Ref<boolean>
  /** Newer rows were asked for and didn't come: those that stand there may be out of date. */
  isOld: Ref<boolean>
  /** What the server said when it refused the last page. */
  refusal: Ref<string | undefined>
  /** Asks for the next page, unless it is loading or has ended. */
  more: () => Promise<Answer<R> | undefined>
  /** For another filter: empties the list and asks for page 1. An answer to the older filter is dropped. */
  restart: () => Promise<Answer<R> | undefined>
  /** Asks for page 1; the rows stay until new ones come. */
  askFirstPage: () => Promise<Answer<R> | undefined>
  /** Asks for all pages that have been asked for; the rows stay until new ones come, and so does the member's place. */
  askAgain: () => Promise<Answer<R> | undefined>
  /** For a tab that comes into view: asks for page 1 if there are no rows. */
  open: () => Promise<Answer<R> | undefined>
}

export function useList<R>(page: Page, source: ListSource<R>) {
  const list = listOf(page, source)
  page.onAskAgain(list.askAgain)
  return list
}

/** The same, for lists that a page begins later: it has them ask again itself. */
export const listOf = <R>({ quietly, toast }: Page, source: ListSource<R>) => createList(source, toast, quietly)

/** The only list of a page: asks for page 1 at once, and anew after page events. */
export function useOpenedList<R>(page: Page, source: ListSource<R> & { reloadsOn?: string[] }) {
  const list = useList(page, source)
  for (const event of source.reloadsOn ?? []) page.on(event, () => list.askFirstPage())
  void list.more()
  return list
}

const idIn = (row: unknown) => (row as { id?: unknown } | undefined)?.id

/**
 * What entries that came in meanwhile have pushed onto the next page comes a second time, and would look as if it had
 * happened twice. Only an id tells that from what is merely alike.
 */
function withoutRepeats<R>(shown: readonly R[], brought: readonly R[]) {
  if (!shown.length) return brought
  const ids = new Set(brought.map(idIn).filter(Boolean))
  const known = new Set(shown.filter((row) => ids.has(idIn(row))).map((row) => JSON.stringify(row)))
  return known.size ? brought.filter((row) => !idIn(row) || !known.has(JSON.stringify(row))) : brought
}

export function createList<R>(source: ListSource<R>, say: Say, quietly: Page['quietly'] = (ask) => ask()): List<R> {
  const { fullPage = 10, rows: read = (reply) => (reply.ok ? (reply.data ?? []) : undefined) } = source
  const { ends = ({ refused, rows }) => refused || rows.length < fullPage } = source

  const rows = shallowRef<readonly R[]>([])
  const [isKnown, isStarting, isLoading] = [ref(false), ref(false), ref(false)]
  const [hasEnded, isMissed, isOld] = [ref(false), ref(false), ref(false)]
  const refusal = ref<string>()
  /** Pages that have come. One that was refused or lost is asked for again, so that no rows are left out. */
  let received = 0
  /** The rows as the server sent them, and what was made of them. */
  let latest: { sent: readonly R[]; shown: readonly R[] } = { sent: [], shown: [] }
  /** The page may have changed the rows since. */
  const soFar = () => (latest.shown === rows.value ? latest : { sent: rows.value, shown: rows.value })
  const joined = ({ sent, shown }: typeof latest, brought: readonly R[]) => ({
    sent: [...sent, ...brought],
    shown: [...shown, ...withoutRepeats(shown, brought)],
  })

  /** The call that counts; what others bring is dropped. */
  let current: object | undefined

  /** Asks for one page after the other. Gives the last one, with the rows before it. */
  async function askUpTo(last: number, page: number, before: typeof latest) {
    const call = current
    const ask = () => source.ask(page, before.sent)
    // Else a skeleton tells that something comes, or older rows stand there meanwhile.
    const isPulled = before.shown.length > 0 && before.shown === rows.value
    const reply = await (isPulled ? ask() : quietly(ask))
    const found = page < last && current === call && reply ? read(reply) : undefined
    if (!found) return { page, before, reply }
    const brought = entriesOf<R>(found)
    const total = before.sent.length + brought.length
    if (ends({ page, rows: brought, total, refused: false, msg: '' })) return { page, before, reply }
    return askUpTo(last, page + 1, joined(before, brought))
  }

  async function load(first: number, last = first): Promise<Answer<R> | undefined> {
    const call = {}
    current = call
    isLoading.value = true
    isStarting.value = !received
    isMissed.value = false
    const known = first > 1 ? soFar() : { sent: [], shown: [] }
    const { page, before, reply } = await askUpTo(last, first, known).finally(() => {
      if (current !== call) return
      isLoading.value = false
      isStarting.value = false
    })
    if (current !== call) return

    if (!reply) {
      isMissed.value = !received
      if (first === 1) isOld.value = !isMissed.value
      return
    }

    isKnown.value = true
    if (first === 1) isOld.value = false
    const found = read(reply)
    const refused = found === undefined
    const brought = entriesOf<R>(found)
    refusal.value = refused ? reply.msg : undefined
    if (refused) source.refused?.(reply.msg)
    // A refused page 1 empties the list: some servers tell so that there are none.
    received = refused ? page - 1 : page
    latest = joined(before, brought)
    rows.value = latest.shown
    const answer = { page, rows: brought, total: soFar().sent.length, refused, msg: reply.msg }
    hasEnded.value = ends(answer)
    const told = { ...answer, last: hasEnded.value }
    const words = source.says?.(told)
    if (words) say(words)
    return told
  }

  function restart() {
    received = 0
    rows.value = []
    refusal.value = undefined
    hasEnded.value = false
    isOld.value = false
    return load(1)
  }

  return {
    rows,
    isKnown,
    isStarting,
    isLoading,
    hasEnded,
    isMissed,
    isOld,
    refusal,
    more: async () => (isLoading.value || hasEnded.value ? undefined : load(received + 1)),
    restart,
    askFirstPage: () => load(1),
    askAgain: async () => (current ? load(1, received) : undefined),
    open: async () => (isLoading.value || rows.value.length ? undefined : restart()),
  }
}
