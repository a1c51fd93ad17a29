import { nextTick, onMounted, type Ref, watch } from 'vue'
import { usePage } from '../common/page'

type Field = HTMLInputElement | HTMLTextAreaElement

/** So long, in ms, a browser may take to end a word. */
const PATIENCE = 300

/**
 * For a field into which a text can come back while the member types. It takes the place of `v-model`, which hears of a
 * word only when it has been chosen out of its letters, as with pinyin, and then forgets what came meanwhile.
 *
 *     const { endWord } = useComposed(useTemplateRef('field'), text)
 *
 * `text` has all of it at any time: what came back since a word was begun, then what is in the field, with the letters of
 * that word. Whatever is written into the field would break the word, so it comes there afterwards.
 */
export function useComposed(field: Readonly<Ref<Field | null>>, text: Ref<string>) {
  const { after } = usePage()
  /** Its last events can come when it has gone from the page. */
  let box: Field
  let isComposing = false
  /** What waits for the end of the word. */
  let ahead = ''
  let ending: Promise<void> | undefined
  let hasEnded = () => {}

  function read() {
    text.value = ahead + box.value
  }

  /** The cursor stays where it is in the text, whatever comes before that. */
  function write(next: string) {
    const { selectionStart, selectionEnd, value } = box
    ahead = ''
    if (next === value) return
    box.value = next
    const added = next.length - value.length
    if (next.endsWith(value) && document.activeElement === box)
      box.setSelectionRange(selectionStart! + added, selectionEnd! + added)
  }

  async function show(next: string) {
    if (next === ahead + box.value) return
    if (isComposing && next.endsWith(box.value)) {
      ahead = next.slice(0, next.length - box.value.length)
      return
    }
    if (isComposing) await endWord()
    write(next)
    read()
  }

  function choose() {
    isComposing = false
    write(ahead + box.value)
    read()
    hasEnded()
  }

  async function end() {
    const ended = new Promise<void>((done) => {
      hasEnded = done
      after(PATIENCE, done)
    })
    box.blur()
    box.focus({ preventScroll: true })
    await ended
    if (isComposing) choose()
    await nextTick() // whoever handed in the text has it, too
    ending = undefined
  }
  /**
   * Ends a word that is being composed, as it stands there. The focus stays in the field: WebKit ends the word a moment
   * later, and only there. If the text were taken out of the field before that, the word would come back into it.
   */
  async function endWord() {
    if (isComposing) ending ??= end()
    await ending
  }

  onMounted(() => {
    box = field.value!
    write(text.value)
    box.addEventListener('input', read)
    box.addEventListener('compositionstart', () => {
      isComposing = true
    })
    box.addEventListener('compositionend', choose)
  })
  watch(text, show, { flush: 'post' })

  return {
    endWord,
    /** The keyboard goes away. */
    async leave() {
      if (isComposing) await endWord()
      box.blur()
    },
  }
}
