/** The named fields of a form as one record, ready to be sent. */

const TEXT_TYPES =
  'color date datetime datetime-local email hidden month number password range search tel text time url week'

type Value = string | null | string[]
interface FormRecord {
  [name: string]: Value | FormRecord
}

/** Fields in the order of their kinds: of two with one name the later kind counts. */
export function serializeIn(form: ParentNode): FormRecord {
  const all = <T extends Element>(selector: string) => [...form.querySelectorAll<T>(selector)]
  const entry = (field: HTMLInputElement | HTMLTextAreaElement | HTMLSelectElement): [string, Value] => [
    field.name,
    field.value,
  ]
  const checked = (type: string) => all<HTMLInputElement>(`input[type="${type}"]`).filter((box) => box.checked)
  const selects = all<HTMLSelectElement>('select')
  const boxes = checked('checkbox')
  const groups = new Set(boxes.map((box) => box.name))

  const entries: [string, Value][] = [
    ...TEXT_TYPES.split(' ').flatMap((type) => all<HTMLInputElement>(`input[type="${type}"]`).map(entry)),
    ...checked('radio').map(entry),
    ...all<HTMLTextAreaElement>('textarea').map(entry),
    ...selects.map(entry),
    ...[...groups].map((name): [string, Value] => [
      name,
      boxes.filter((box) => box.name === name).map((box) => box.value),
    ]),
    // Once more: an option without a value of its own has none, where the browser gives its text.
    ...selects.map((select): [string, Value] => [
      select.name,
      select.selectedOptions[0]?.getAttribute('value') ?? null,
    ]),
  ]

  const record = emptyRecord()
  for (const [name, value] of entries) if (name) put(record, name, value || null)
  return record
}

/** Without a prototype: a field may be called anything. */
const emptyRecord = (): FormRecord => Object.create(null)

const isRecord = (value: unknown) => typeof value === 'object' && value !== null && !Array.isArray(value)

/** `a[b]` is the b of a; empty brackets take the next number. */
function put(record: FormRecord, name: string, value: Value) {
  const parts = name.split('[').map((part) => part.replaceAll(']', '').trim())
  const last = parts.pop()
  let place = record
  const keyOf = (part = '') => part || `${Object.keys(place).length}`
  for (const part of parts) {
    const key = keyOf(part)
    if (!isRecord(place[key])) place[key] = emptyRecord()
    place = place[key] as FormRecord
  }
  place[keyOf(last)] = value
}
